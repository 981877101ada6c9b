#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Type.h"

class Scope;

namespace shell {

enum class ModuleScope {
    Static,   // for the whole run
    Dynamic,  // for one level
};

// A feature that brings its own objects and its own part of the start:
//
//     class NetworkInstaller final : public IModuleInstaller {
//     public:
//         static constexpr Traits traits{.scope = ModuleScope::Static, .after = After<SaveInstaller>};
//         void Bind(Scope& scope) override { scope.Add<GameServer>(); }
//     };
class IModule {
public:
    struct Traits {
        ModuleScope scope;
        TypeList (*after)() = nullptr;  // those of the same scope and interface that have to come first
        bool disabled = false;
    };
    template<class... Modules>
    static TypeList After() {
        return TypeList().Add<Modules...>();
    }

    virtual ~IModule() = default;
};

// Fills the scope before it starts. Its own constructor takes nothing.
class IModuleInstaller : public IModule {
public:
    using KnownAs = IModuleInstaller;
    virtual void Bind(Scope& scope) = 0;
};

// An object of the scope with work to do before the player can begin, or when the scope is left.
class IModuleInitializer : public IModule {
public:
    using KnownAs = IModuleInitializer;
    virtual Promise<> Initialize() = 0;
    virtual Promise<> Shutdown() { return {}; }
};

}  // namespace shell
