#pragma once

#include "engine/entity/Collector.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// One rule of the game. It holds no state of the game: what must survive a save is a component.
class System {
public:
    using KnownAs = System;  // in scopes

    virtual ~System() = default;

    virtual void Initialise() {}
    virtual void Execute() {}
    virtual void CleanUp() {}  // after all systems of the list have been executed
    virtual void TearDown() {}

    virtual void Deactivate() {}  // hears of no more changes
};

// A rule that runs only when something has happened. Its own changes reach it in its next run.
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
    explicit SystemList(std::string_view name) : _name(name) {}

    void Add(System& system);

    void Initialise();  // a failure goes on to the caller
    void Run();         // all execute, then all clean up
    void TearDown();    // they hear of no more changes, then all tear down

    const std::string& Name() const { return _name; }
    std::vector<System*> Systems() const;

private:
    struct Member {
        System* system;
        bool failed = false;
    };

    template<class F>
    void Each(const F& call);

    std::string _name;
    std::vector<Member> _systems;
};

// One list of systems in a frame, by the names of their classes.
struct SystemOrder {
    std::string_view list;
    std::vector<std::string_view> systems;
};

// Puts systems that were made elsewhere into their order. A name without a system is skipped, so that one
// table also serves when only some of them exist. A system that the table doesn't name is a mistake.
std::vector<SystemList> InOrder(std::span<const SystemOrder> table, std::span<System* const> systems);
