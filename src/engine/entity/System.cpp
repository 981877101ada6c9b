#include "engine/entity/System.h"

#include "engine/core/Expect.h"
#include "engine/core/Failure.h"
#include "engine/core/Type.h"

#include <map>
#include <typeinfo>
#include <utility>

namespace {

std::string ClassOf(const System& system) { return ShortNameOf(typeid(system)); }

}  // namespace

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

void SystemList::Add(System& system) { _systems.push_back({&system}); }

std::vector<System*> SystemList::Systems() const {
    std::vector<System*> systems;
    for (const Member& member : _systems) {
        systems.push_back(member.system);
    }
    return systems;
}

template<class F>
void SystemList::Each(const F& call) {
    for (Member& member : _systems) {
        try {
            call(*member.system);
        } catch (...) {
            if (!std::exchange(member.failed, true)) {
                ReportFailure(FailureKind::Call, std::current_exception(), ClassOf(*member.system));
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

std::vector<SystemList> InOrder(std::span<const SystemOrder> table, std::span<System* const> systems) {
    std::map<std::string, System*, std::less<>> left;
    for (System* system : systems) {
        if (!left.emplace(ClassOf(*system), system).second) {
            Fail("Two systems are called " + ClassOf(*system) + ".");
        }
    }
    std::vector<SystemList> lists;
    for (const SystemOrder& order : table) {
        SystemList& list = lists.emplace_back(order.list);
        for (const std::string_view name : order.systems) {
            if (const auto found = left.find(name); found != left.end()) {
                list.Add(*found->second);
                left.erase(found);
            }
        }
    }
    if (!left.empty()) {
        Fail(left.begin()->first + " stands in no list of systems.");
    }
    return lists;
}
