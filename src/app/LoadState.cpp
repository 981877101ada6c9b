#include "app/LoadState.h"

#include "app/LoadSceneState.h"
#include "app/SdkWait.h"
#include "engine/core/Log.h"
#include "persistence/GameDataStorage.h"
#include "persistence/ProfileController.h"
#include "persistence/SerializationService.h"
#include "shell/DefinitionsHolder.h"
#include "shell/GameGlobalConfig.h"
#include "shell/GameModulesService.h"
#include "shell/LoaderController.h"
#include "towns/CampaignService.h"

namespace app {

using persistence::Operation;
using persistence::SerializationTag;

namespace {

// Tables that the game can get anew after it was built: the name there, the address here.
struct RemoteTable {
    std::string_view block;
    std::string_view address;
};
constexpr RemoteTable remoteTables[] = {{"Booster", "Boosters"}, {"DailyBonuses", "DailyBonuses"}};

}  // namespace

LoadState::LoadState(Lifetime& scopeLife, Later<GlobalStateMachine> machine, const Platform& platform,
                     shell::LoaderController& loader, shell::GameModulesService& modules,
                     shell::DefinitionsHolder& definitions, SdkWait& sdk,
                     persistence::ProfileController& profiles, persistence::SerializationService& saves,
                     persistence::GameDataStorage& storage, towns::CampaignService& campaign,
                     shell::IStartFailure& failure)
    : life(scopeLife),
      _machine(machine),
      _platform(platform),
      _loader(loader),
      _modules(modules),
      _definitions(definitions),
      _sdk(sdk),
      _profiles(profiles),
      _saves(saves),
      _storage(storage),
      _campaign(campaign),
      _failure(failure) {}

void LoadState::OnEnter() { Load(); }

Promise<> LoadState::Load() {
    using Me = LoadState;
    static constexpr shell::StartStep<Me> steps[] = {
        {"ProfileProtection", &Me::ProtectProfile},
        {"Loader", &Me::ShowLoader},
        {"Modules", &Me::InitializeModules},
        {"Ads"},
        {"GameData", &Me::LoadModels},
        {"PlatformSDK", &Me::StartSdk},
        {"RemoteTables", &Me::LoadRemoteTables},
        {"ForceUpdate"},

        {"Profile", &Me::LoadProfile},

        {"Town", &Me::FindTown},
        {"Analytics"},
        {"WexaSegmentation"},
        {"FirstSave", &Me::SaveNewUser},
    };
    co_await shell::RunSteps<Me>(life, *this, steps, _failure);
    _machine->Enter<LoadSceneState>();
}

// A half-loaded game must not take the place of the saved one.
Promise<> LoadState::ProtectProfile() {
    _saves.EnableTag(SerializationTag::DisableByGameLoading, Operation::Write, false);
    _saves.EnableTag(SerializationTag::DisableByGameplay, Operation::Write, false);
    _saves.EnableTag(SerializationTag::GameDataStorage, Operation::All, true);
    return {};
}

Promise<> LoadState::ShowLoader() {
    _loader.SetProgressValue(0);
    return _loader.ShowLoader();
}

Promise<> LoadState::InitializeModules() { return _modules.Initialize(shell::ModuleScope::Static); }

Promise<> LoadState::LoadModels() {
    _loader.SetProgressValue(.1f);
    _definitions.Load(_platform.documents);
    return {};
}

Promise<> LoadState::StartSdk() {
    _sdk.Start();
    return _sdk.Configured();
}

Promise<> LoadState::LoadRemoteTables() {
    if (!_sdk.HasTables()) {
        return {};
    }
    for (const RemoteTable& table : remoteTables) {
        if (const std::string text = _sdk.TableOf(table.block); text.empty()) {
            LogError("No block config with name: " + std::string(table.block));
        } else {
            _definitions.Replace(table.address, text);
        }
    }
    return {};
}

Promise<> LoadState::LoadProfile() { return _profiles.LoadAsync(); }

Promise<> LoadState::FindTown() {
    _campaign.Initialize();
    return {};
}

Promise<> LoadState::SaveNewUser() {
    _loader.SetProgressValue(.15f);
    if (_profiles.IsNewUser()) {
        _storage.miniGameRequirePresentation = _platform.config.IsGeneralBuild();
        _saves.Serialize(false);
    }
    return {};
}

}  // namespace app

template<>
Type Describe<app::LoadState>() {
    return Class<app::LoadState>("App.LoadState")
        .Needs<Lifetime, Later<app::GlobalStateMachine>, app::Platform, shell::LoaderController,
               shell::GameModulesService, shell::DefinitionsHolder, app::SdkWait,
               persistence::ProfileController, persistence::SerializationService,
               persistence::GameDataStorage, towns::CampaignService, shell::IStartFailure>();
}
