#pragma once

#include "shell/IModule.h"

#include <array>

namespace shell {

// Runs the modules of a scope, each when the one before has finished: in the order of the table, except where
// one has to come after another. The first that fails stops the step.
class GameModulesService {
public:
    explicit GameModulesService(const TypeList& table);

    void Bind(ModuleScope which, Scope& scope);

    // In the scope that was bound last, which must still exist.
    Promise<> Initialize(ModuleScope which);
    Promise<> Shutdown(ModuleScope which);

private:
    struct Modules {
        TypeList installers;
        TypeList initializers;
        Scope* scope = nullptr;
    };

    Modules& Of(ModuleScope which) { return _modules[static_cast<std::size_t>(which)]; }

    std::array<Modules, 2> _modules;
};

}  // namespace shell
