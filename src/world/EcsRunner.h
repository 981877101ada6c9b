#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/System.h"

namespace world {

// How long the current frame is, in seconds, for the systems that let time pass.
struct FrameStep {
    float seconds = 0;
};

// A system that needs time to prepare. All of them have finished or failed before any system initialises.
class IDelayedInitialise {
public:
    virtual Promise<> InitialiseLater() = 0;

protected:
    ~IDelayedInitialise() = default;
};

// A rule that a module brings. It runs after those of the list "IgnoredWelcomeBackLogic", so the table of
// systems doesn't name it.
class ModuleSystem : public System {};

// What happens in a frame of a level: the lists of systems, in their order.
std::span<const SystemOrder> SystemsInOrder();

// Runs the lists once a frame while it is switched on. Other code runs single lists by hand, such as to make
// up for an absence.
class EcsRunner final : public ITick, public IDispose {
public:
    EcsRunner(Lifetime& life, FrameStep& step, Every<System> systems);

    Promise<> Initialise();
    void SetAvailable(bool available) { _available = available; }
    SystemList* GetSystems(std::string_view name);  // null when there is no such list

    void OnTick(float seconds) override;
    void OnDispose() override;  // can also end a level before its scope ends; does nothing while switched off

    Lifetime& life;

private:
    static std::vector<SystemList> Order(const Every<System>& systems);
    Promise<> Prepare(IDelayedInitialise& system, std::string name);

    FrameStep& _step;
    std::vector<SystemList> _lists;
    bool _available = false;
};

}  // namespace world
