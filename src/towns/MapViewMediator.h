#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

class Localisation;
class Loop;

namespace shell {
class IAssetProvider;
}

namespace states {
class GameStateMachine;
}

namespace towns {

class CampaignService;
class ChangeLevelController;
class MapLevelView;
class MapUIView;
class MapView;

enum class ShowOptions {
    None = 0,
    IsAvailableNextLevel = 1,
    FocusOnLevel = 2,
    InstantUpdate = 4,  // also clouds and markers, which otherwise change with their animations
    EnableCompleteQuestsText = 8,
    EnableNextLevelButtons = 16,
};
constexpr ShowOptions operator|(ShowOptions a, ShowOptions b) { return ShowOptions(int(a) | int(b)); }
constexpr bool operator&(ShowOptions a, ShowOptions b) { return int(a) & int(b); }

// Shows on the map how far the player has come, and answers taps. Cities are counted from 0 here.
class MapViewMediator {
public:
    MapViewMediator(Lifetime& scopeLife, shell::ViewContainer<MapView> map,
                    shell::ViewContainer<MapUIView> controls, const CampaignService& campaign,
                    shell::IAssetProvider& assets, Later<states::GameStateMachine> screens,
                    Later<ChangeLevelController> ways, Localisation& texts, Loop& loop);

    // Called once the window exists. Without `goBack` the map answers no taps.
    void Init(Lifetime& visit, ShowOptions options, Callback<void()> goBack = {});
    void ShowWindow(bool isGoingBack);
    void CloseWindow();
    void Cleanup() { _completeMarkerLevel = noLevel; }
    void HideAllUI();

    void ShowLevelProgress(int currentLevelIndex, ShowOptions options);

    void UpdateCloudsMarker(int currentLevelIndex);
    void PutCurrentCityMarker(int levelIndex);

    Lifetime& life;

private:
    static constexpr int noLevel = -1;

    void BindButtons(Lifetime& visit, Callback<void()> goBack);
    void UpdateCampaignLevels(int currentLevelIndex, bool isAvailableNextLevel);
    void OnClickCampaignLevel(int levelId);
    void SetLevelIcons();

    shell::ViewContainer<MapView> _map;
    shell::ViewContainer<MapUIView> _controls;
    const CampaignService& _campaign;
    shell::IAssetProvider& _assets;
    Later<states::GameStateMachine> _screens;
    Later<ChangeLevelController> _ways;
    Localisation& _texts;
    Loop& _loop;
    int _completeMarkerLevel = noLevel;  // the city that the sign below the clouds was last set for
};

}  // namespace towns
