#include "engine/entity/System.h"

#include "engine/core/Failure.h"

#include <utility>

void ReactiveSystem::Execute() {
    if (changes.Empty()) {
        return;
    }
    _left.clear();
    for (const Entity entity : changes.Take()) {
        if (Filter(entity)) {
            _left.push_back(entity);
        }
    }
    if (!_left.empty()) {
        React(_left);
    }
}

template<class F>
void SystemList::Each(const F& call) {
    for (Member& member : _systems) {
        try {
            call(*member.system);
        } catch (...) {
            if (!std::exchange(member.failed, true)) {
                ReportFailure(FailureKind::Call, std::current_exception(), member.name);
            }
        }
    }
}

void SystemList::Initialise() {
    for (const Member& member : _systems) {
        member.system->Initialise();
    }
}

void SystemList::Run() {
    Each([](System& system) { system.Execute(); });
    Each([](System& system) { system.CleanUp(); });
}

void SystemList::TearDown() {
    Each([](System& system) { system.Deactivate(); });
    Each([](System& system) { system.TearDown(); });
}
