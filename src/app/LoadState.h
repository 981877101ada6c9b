#pragma once

#include "app/GlobalStateMachine.h"
#include "app/Platform.h"
#include "engine/core/Scope.h"
#include "shell/StartSteps.h"

namespace persistence {
struct GameDataStorage;
class ProfileController;
class SerializationService;
}  // namespace persistence

namespace shell {
class DefinitionsHolder;
class GameModulesService;
class LoaderController;
}  // namespace shell

namespace towns {
class CampaignService;
}

namespace app {

class SdkWait;

// Reads the game's data and the player's profile. It is entered once in a run.
class LoadState final : public IGlobalState, public shell::IEnterState {
public:
    LoadState(Lifetime& life, Later<GlobalStateMachine> machine, const Platform& platform,
              shell::LoaderController& loader, shell::GameModulesService& modules,
              shell::DefinitionsHolder& definitions, SdkWait& sdk, persistence::ProfileController& profiles,
              persistence::SerializationService& saves, persistence::GameDataStorage& storage,
              towns::CampaignService& campaign, shell::IStartFailure& failure);

    void OnEnter() override;

    Lifetime& life;

private:
    Promise<> Load();
    Promise<> ProtectProfile();
    Promise<> ShowLoader();
    Promise<> InitializeModules();
    Promise<> LoadModels();
    Promise<> StartSdk();
    Promise<> LoadRemoteTables();
    Promise<> LoadProfile();
    Promise<> FindTown();
    Promise<> SaveNewUser();

    Later<GlobalStateMachine> _machine;
    const Platform& _platform;
    shell::LoaderController& _loader;
    shell::GameModulesService& _modules;
    shell::DefinitionsHolder& _definitions;
    SdkWait& _sdk;
    persistence::ProfileController& _profiles;
    persistence::SerializationService& _saves;
    persistence::GameDataStorage& _storage;
    towns::CampaignService& _campaign;
    shell::IStartFailure& _failure;
};

}  // namespace app
