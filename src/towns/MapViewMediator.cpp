#include "towns/MapViewMediator.h"

#include "definitions/Levels.h"
#include "engine/device/Localisation.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Loop.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "towns/AvailableNextLevelCampaignGameState.h"
#include "towns/CampaignService.h"
#include "towns/ChangeLevelController.h"
#include "towns/MapCloudsView.h"
#include "towns/MapUIView.h"
#include "towns/MapView.h"

#include <algorithm>

namespace towns {

using enum ShowOptions;
using definitions::LevelModel;
using ViewState = MapLevelView::ViewState;

MapViewMediator::MapViewMediator(Lifetime& scopeLife, shell::ViewContainer<MapView> map,
                                 shell::ViewContainer<MapUIView> controls, const CampaignService& campaign,
                                 shell::IAssetProvider& assets, Later<states::GameStateMachine> screens,
                                 Later<ChangeLevelController> ways, Localisation& texts, Loop& loop)
    : life(scopeLife),
      _map(map),
      _controls(controls),
      _campaign(campaign),
      _assets(assets),
      _screens(screens),
      _ways(ways),
      _texts(texts),
      _loop(loop) {}

void MapViewMediator::Init(Lifetime& visit, ShowOptions options, Callback<void()> goBack) {
    if (goBack) {
        BindButtons(visit, std::move(goBack));
    }
    _texts.changed.Subscribe(visit, [this] {
        if (_completeMarkerLevel != noLevel) {
            UpdateCloudsMarker(_completeMarkerLevel);
        }
    });
    SetLevelIcons();
    ShowLevelProgress(_campaign.CampaignLevelIndex(), options);
}

void MapViewMediator::BindButtons(Lifetime& visit, Callback<void()> goBack) {
    _controls->backClicked.Subscribe(visit, std::move(goBack));
    _controls->nextLevelClicked.Subscribe(visit,
                                          [this] { _screens->Enter<AvailableNextLevelCampaignGameState>(); });
    for (const Ref<MapLevelView>& level : _map->LevelViews()) {
        level->clicked.Subscribe(visit, [this](int id) { OnClickCampaignLevel(id); });
    }
}

void MapViewMediator::ShowWindow(bool isGoingBack) {
    _map->Show(isGoingBack);
    _controls->Show(isGoingBack);
    _controls->SetBackVisible(true);
}

void MapViewMediator::CloseWindow() {
    _map->Hide();
    _controls->Hide();
}

void MapViewMediator::HideAllUI() {
    _map->SetCloudsMarkerVisible(false);
    _controls->HideAllUI();
}

void MapViewMediator::SetLevelIcons() {
    for (const LevelModel* model : _campaign.CampaignLevels()) {
        const auto& views = _map->LevelViews();
        const auto view =
            std::ranges::find(views, model->id, [](const auto& level) { return level->LevelId(); });
        if (view != views.end()) {
            (*view)->SetBuildingIcon(_assets.Picture(model->cityMapIcon));
        }
    }
}

void MapViewMediator::ShowLevelProgress(int currentLevelIndex, ShowOptions options) {
    const bool isAvailable = options & IsAvailableNextLevel;
    _controls->SetCompleteAllQuestNotificationVisible(!isAvailable && options & EnableCompleteQuestsText);
    _controls->SetGoToNextLevelVisible(isAvailable && options & EnableNextLevelButtons);
    UpdateCampaignLevels(currentLevelIndex, isAvailable);
    _loop.Layout();
    if (options & FocusOnLevel) {
        _map->FocusOnLevel(currentLevelIndex);
    }
    if (options & InstantUpdate) {
        _map->SetCloudsVisible(currentLevelIndex);
        UpdateCloudsMarker(currentLevelIndex + (isAvailable ? 1 : 0));
        PutCurrentCityMarker(currentLevelIndex);
    }
}

// Which towns of the map are finished, open or locked.
void MapViewMediator::UpdateCampaignLevels(int currentLevelIndex, bool isAvailableNextLevel) {
    const auto& views = _map->LevelViews();
    for (int i = 0; i < std::ssize(views); ++i) {
        const bool isNext = i == currentLevelIndex + 1 && isAvailableNextLevel;
        views[static_cast<std::size_t>(i)]->SetState(i < currentLevelIndex    ? ViewState::Completed
                                                     : i == currentLevelIndex ? ViewState::Current
                                                     : isNext                 ? ViewState::Available
                                                                              : ViewState::Closed);
    }
}

// A city that can't be reached yet only rattles its lock.
void MapViewMediator::OnClickCampaignLevel(int levelId) {
    const LevelModel* next = _campaign.GetNextLevel();
    const int nextIndex = _campaign.CampaignLevelIndex() + 1;
    if (levelId == _campaign.CampaignLevel().id) {
        _screens->GoBack();
        _ways->SwitchToCampaign(false);
    } else if (next && levelId == next->id &&
               _map->LevelView(nextIndex).CurrentState() == ViewState::Available) {
        _screens->Enter<AvailableNextLevelCampaignGameState>();
    }
}

// The sign below the clouds: which town has to be finished before they leave.
void MapViewMediator::UpdateCloudsMarker(int currentLevelIndex) {
    const auto& clouds = _map->Clouds();
    const auto next = std::ranges::find_if(clouds, [currentLevelIndex](const MapView::CloudInfo& one) {
        return one.levelNumber > currentLevelIndex;
    });
    const bool isThere = next != clouds.end();
    _completeMarkerLevel = isThere ? currentLevelIndex : noLevel;
    _map->SetCloudsMarkerVisible(isThere);
    if (isThere) {
        _map->SetCompleteLevelText(next->levelNumber);
        _loop.Layout();
        _map->SetCloudsMarkerHeight(*next->view);
    }
}

// The pin over the town in which the player is.
void MapViewMediator::PutCurrentCityMarker(int levelIndex) {
    Object& marker = _map->CurrentCityMarker();
    KillTweens(marker);
    marker.SetActive(true);
    marker.alpha = 1;
    marker.SetWorldPosition(_map->LevelView(levelIndex).MarkerPlace().WorldPosition());
}

}  // namespace towns

template<>
Type Describe<towns::MapViewMediator>() {
    using namespace towns;
    return Class<MapViewMediator>("Towns.MapViewMediator")
        .Needs<Lifetime, shell::ViewContainer<MapView>, shell::ViewContainer<MapUIView>, CampaignService,
               shell::IAssetProvider, Later<states::GameStateMachine>, Later<ChangeLevelController>,
               Localisation, Loop>();
}
