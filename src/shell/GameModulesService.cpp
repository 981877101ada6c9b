#include "shell/GameModulesService.h"

#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"

#include <fmt/format.h>

#include <algorithm>

namespace shell {

namespace {

using Types = std::vector<const Type*>;

std::string_view ScopeName(ModuleScope scope) { return scope == ModuleScope::Static ? "Static" : "Dynamic"; }
std::string_view ScopeOf(const Type& module) { return ScopeName(module.TraitsAs<IModule>().scope); }

// "[Static/Assets]" for AssetsModuleInstaller.
std::string TextOf(const Type& module) {
    std::string_view name = module.ShortName();
    for (const std::string_view ending : {"ModuleInstaller", "ModuleInitializer"}) {
        if (name.ends_with(ending)) {
            name.remove_suffix(ending.size());
        }
    }
    return fmt::format("[{}/{}]", ScopeOf(module), name);
}

bool Contains(const Types& modules, const Type* one) {
    return std::find(modules.begin(), modules.end(), one) != modules.end();
}

Types EnabledIn(ModuleScope scope, const Types& modules) {
    Types enabled;
    for (const Type* module : modules) {
        const IModule::Traits& traits = module->TraitsAs<IModule>();
        if (traits.scope == scope && traits.disabled) {
            LogWarning(std::string(module->name) + " module disabled!");
        } else if (traits.scope == scope) {
            enabled.push_back(module);
        }
    }
    return enabled;
}

// The modules that have to run before this one. They must be among the others.
Types Before(const Type& module, const Types& others, std::string_view interface) {
    const IModule::Traits& traits = module.TraitsAs<IModule>();
    const TypeList list = traits.after ? traits.after() : TypeList();
    const Types before(list.All().begin(), list.All().end());
    for (const Type* one : before) {
        if (!Contains(others, one)) {
            Fail(fmt::format("Cannot find required module '{}' for {} (must be {} of same scope ({})!)",
                             one->name, TextOf(module), interface, ScopeOf(module)));
        }
    }
    return before;
}

// The next module is always the first in the table that has nothing left to wait for.
TypeList InOrder(const Types& modules, std::string_view interface) {
    TypeList order;
    Types waiting = modules;
    while (!waiting.empty()) {
        const auto next = std::find_if(waiting.begin(), waiting.end(), [&](const Type* module) {
            const Types before = Before(*module, modules, interface);
            return std::none_of(before.begin(), before.end(),
                                [&](const Type* one) { return Contains(waiting, one); });
        });
        if (next == waiting.end()) {
            Fail(fmt::format("Error resolving dependency graph for modules in {}: Cyclic connections found!",
                             ScopeOf(*waiting.front())));
        }
        order.Add(**next);
        waiting.erase(next);
    }
    return order;
}

void CheckConstructor(const Type& installer) {
    if (!installer.make || !installer.needs.empty()) {
        Fail(std::string(installer.name) + " type must have public parameterless constructor");
    }
}

struct Step {
    std::string_view name;
    std::string_view doing;
    Promise<> (IModuleInitializer::*run)() = nullptr;
};
constexpr Step bind{"Bind", "binding installer"};
constexpr Step initialize{"Initialize", "initializing", &IModuleInitializer::Initialize};
constexpr Step shutdown{"Shutdown", "shutting down", &IModuleInitializer::Shutdown};

void LogBegin(const Step& step, const Type& module) {
    LogInfo(fmt::format("[Modules] {} {}", step.name, TextOf(module)));
}

void LogFailure(const Step& step, const Type& module, const std::exception& failure) {
    LogError(fmt::format("[Modules] Error {} {}: {}", step.doing, TextOf(module), failure.what()));
}

Promise<> RunAll(Lifetime&, Scope& scope, TypeList modules, Step step) {
    for (const Type* type : modules.All()) {
        IModuleInitializer& module = scope.Get<IModuleInitializer>(*type);
        LogBegin(step, *type);
        try {
            co_await (module.*step.run)();
        } catch (const std::exception& failure) {
            LogFailure(step, *type, failure);
            throw;
        }
    }
}

}  // namespace

GameModulesService::GameModulesService(const TypeList& table) {
    for (const ModuleScope which : {ModuleScope::Static, ModuleScope::Dynamic}) {
        Modules& modules = Of(which);
        modules.installers = InOrder(EnabledIn(which, table.Of<IModuleInstaller>()), "IModuleInstaller");
        modules.initializers =
            InOrder(EnabledIn(which, table.Of<IModuleInitializer>()), "IModuleInitializer");
        for (const Type* installer : modules.installers.All()) {
            CheckConstructor(*installer);
        }
    }
}

void GameModulesService::Bind(ModuleScope which, Scope& scope) {
    Modules& modules = Of(which);
    modules.scope = &scope;
    scope.Add(modules.initializers);
    for (const Type* type : modules.installers.All()) {
        LogBegin(bind, *type);
        try {
            const std::shared_ptr<void> installer = type->make(nullptr);
            static_cast<IModuleInstaller*>(type->As(IdOf<IModuleInstaller>(), installer.get()))->Bind(scope);
        } catch (const std::exception& failure) {
            LogFailure(bind, *type, failure);
            throw;
        }
    }
}

Promise<> GameModulesService::Initialize(ModuleScope which) {
    const Modules& modules = Of(which);
    Expect(modules.scope, "Modules are initialised in the scope that they were bound to.");
    return RunAll(modules.scope->life, *modules.scope, modules.initializers, initialize);
}

Promise<> GameModulesService::Shutdown(ModuleScope which) {
    const Modules& modules = Of(which);
    Expect(modules.scope, "Modules are shut down in the scope that they were bound to.");
    return RunAll(modules.scope->life, *modules.scope, modules.initializers, shutdown);
}

}  // namespace shell
