#include "world/EcsRunner.h"

#include "engine/core/FindIn.h"
#include "engine/core/Log.h"

#include <algorithm>

using namespace world;

EcsRunner::EcsRunner(Lifetime& scopeLife, FrameStep& step, Every<System> systems)
    : life(scopeLife), _step(step), _lists(Order(systems)) {}

std::vector<SystemList> EcsRunner::Order(const Every<System>& systems) {
    std::vector<System*> inTable(systems.begin(), systems.end());
    const auto ofModules = std::stable_partition(inTable.begin(), inTable.end(), [](const System* system) {
        return !dynamic_cast<const ModuleSystem*>(system);
    });
    std::vector<SystemList> lists = InOrder(SystemsInOrder(), {inTable.begin(), ofModules});
    SystemList& last = *std::ranges::find(lists, "IgnoredWelcomeBackLogic", &SystemList::Name);
    std::for_each(ofModules, inTable.end(), [&last](System* system) { last.Add(*system); });
    return lists;
}

Promise<> EcsRunner::Initialise() {
    std::vector<Promise<>> started;
    for (const SystemList& list : _lists) {
        for (System* system : list.Systems()) {
            if (auto* delayed = dynamic_cast<IDelayedInitialise*>(system)) {
                started.push_back(Prepare(*delayed, ShortNameOf(typeid(*system))));
            }
        }
    }
    co_await All(started);
    for (SystemList& list : _lists) {
        list.Initialise();
    }
}

Promise<> EcsRunner::Prepare(IDelayedInitialise& system, std::string name) {
    try {
        co_await system.InitialiseLater();
    } catch (const std::exception& failure) {
        LogError("Error initializing " + name + ":\n" + failure.what());
    }
}

SystemList* EcsRunner::GetSystems(std::string_view name) { return FindIn(_lists, name, &SystemList::Name); }

void EcsRunner::OnTick(float seconds) {
    _step.seconds = seconds;
    for (std::size_t i = 0; _available && i < _lists.size(); ++i) {
        _lists[i].Run();
    }
}

void EcsRunner::OnDispose() {
    if (std::exchange(_available, false)) {
        for (SystemList& list : _lists) {
            list.TearDown();
        }
    }
}

template<>
Type Describe<FrameStep>() {
    return Class<FrameStep>("World.FrameStep");
}
template<>
Type Describe<EcsRunner>() {
    return Class<EcsRunner>("World.EcsRunner").Needs<Lifetime, FrameStep, Every<System>>();
}
