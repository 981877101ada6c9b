#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/System.h"

namespace world {

// How long the present frame is, in seconds, for the systems that let time pass.
struct FrameStep {
    float seconds = 0;
};

// A system that needs time to begin. All of them have ended, well or not, before any other one initialises.
class IDelayedInitialise {
public:
    virtual Promise<> InitialiseLater() = 0;

protected:
    ~IDelayedInitialise() = default;
};

// A rule that a module brings. It runs behind those of the list "IgnoredWelcomeBackLogic", so the table of
// systems doesn't name it.
class ModuleSystem : public System {};

// What happens in a frame of a level: the systems in their lists, and these in their order.
std::span<const SystemOrder> SystemsInOrder();

// Runs the lists once a frame while it is switched on. Whoever lets time pass by himself, such as after an
// absence, runs single lists by hand.
class EcsRunner final : public ITick, public IDispose {
public:
    EcsRunner(Lifetime& life, FrameStep& step, Every<System> systems);

    Promise<> Initialise();
    void SetAvailable(bool available) { _available = available; }
    SystemList* GetSystems(std::string_view name);  // null when there is no such list

    void OnTick(float seconds) override;
    void OnDispose() override;  // also ends a level before its scope does; does nothing while switched off

    Lifetime& life;

private:
    static std::vector<SystemList> Order(const Every<System>& systems);
    Promise<> Prepare(IDelayedInitialise& system, std::string name);

    FrameStep& _step;
    std::vector<SystemList> _lists;
    bool _available = false;
};

}  // namespace world
