#pragma once

#include "engine/entity/Collector.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// One rule of the game. It holds no state of the game: what must survive a save is a component.
class System {
public:
    virtual ~System() = default;

    virtual void Initialise() {}
    virtual void Execute() {}
    virtual void CleanUp() {}  // after all systems of the list have been executed
    virtual void TearDown() {}

    virtual void Deactivate() {}  // hears of no more changes
};

// A rule that runs only when something has happened. What it changes itself comes back in its next run.
class ReactiveSystem : public System {
public:
    void Execute() final;
    void Deactivate() final { changes.Stop(); }

protected:
    virtual bool Filter(Entity) const { return true; }  // entities may have died since
    virtual void React(std::span<const Entity> changed) = 0;

    Collector changes;

private:
    std::vector<Entity> _left;
};

// Systems that run one after another. One that fails is reported once and does not stop the others.
class SystemList {
public:
    explicit SystemList(std::string name) : _name(std::move(name)) {}

    void Add(System& system, std::string_view name) {
        _systems.push_back({&system, std::string(name), false});
    }

    void Initialise();  // a failure goes on to the caller
    void Run();         // all execute, then all clean up
    void TearDown();

    const std::string& Name() const { return _name; }

private:
    struct Member {
        System* system;
        std::string name;
        bool failed;
    };

    template<class F>
    void Each(const F& call);

    std::string _name;
    std::vector<Member> _systems;
};
