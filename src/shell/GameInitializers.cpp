#include "engine/core/Type.h"
#include "shell/IGameInitializer.h"

namespace shell {

class GeneralGameInitializer final : public IGameInitializer {
public:
    void Initialize() override {}
    bool IsInAppsAvailable() const override { return true; }
};

class MarluneGameInitializer final : public IGameInitializer {
public:
    void Initialize() override {}
    bool IsInAppsAvailable() const override { return false; }
};

}  // namespace shell

template<>
Type Describe<shell::GeneralGameInitializer>() {
    return Class<shell::GeneralGameInitializer>("Shell.GeneralGameInitializer").Is<shell::IGameInitializer>();
}

template<>
Type Describe<shell::MarluneGameInitializer>() {
    return Class<shell::MarluneGameInitializer>("Shell.MarluneGameInitializer").Is<shell::IGameInitializer>();
}
