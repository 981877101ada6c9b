#pragma once

#include "engine/core/Type.h"
#include "shell/IModule.h"

// What of this room the others put together.
namespace persistence {

// The classes of all records, for the storage format.
TypeList SavedTypes();

// What saves a level, for its scope. SerializationService::Resolve makes it take part.
TypeList LevelSerializers();

// Wants the form and the place of the files (FileStorageOptions) and the levels' worlds to be given.
class SerializationModuleInstaller final : public shell::IModuleInstaller {
public:
    static constexpr Traits traits{.scope = shell::ModuleScope::Static};
    void Bind(Scope& scope) override;
};

}  // namespace persistence
