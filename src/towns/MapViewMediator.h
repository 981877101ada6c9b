#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

class Clock;
class Localisation;
class Loop;

namespace foundation {
class ObjectPool;
}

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
    InstantUpdate = 4,  // clouds and markers too, which otherwise come with their animations
    EnableCompleteQuestsText = 8,
    EnableNextLevelButtons = 16,
};
constexpr ShowOptions operator|(ShowOptions a, ShowOptions b) { return ShowOptions(int(a) | int(b)); }
constexpr bool operator&(ShowOptions a, ShowOptions b) { return int(a) & int(b); }

// Shows on the map how far the player has come, answers his taps, and leads him from city to city. Cities are
// counted from 0 here.
class MapViewMediator {
public:
    MapViewMediator(Lifetime& scopeLife, shell::ViewContainer<MapView> map,
                    shell::ViewContainer<MapUIView> controls, const CampaignService& campaign,
                    shell::IAssetProvider& assets, Later<states::GameStateMachine> screens,
                    Later<ChangeLevelController> ways, Localisation& texts, Loop& loop, Clock& clock,
                    foundation::ObjectPool& effects);

    // The window is there by then. Without a way back the map answers no taps.
    void Init(Lifetime& visit, ShowOptions options, Callback<void()> goBack = {});
    void ShowWindow(bool isGoingBack);
    void CloseWindow();
    void Cleanup() { _completeMarkerLevel = noLevel; }
    void HideAllUI();

    void ShowLevelProgress(int currentLevelIndex, ShowOptions options);

    // Clouds leave, the railway grows, the player's pin moves on, the new city wakes up.
    Promise<> MoveToNextLevelAnimation(int nextLevelIndex);

    Lifetime& life;

private:
    static constexpr int noLevel = -1;

    void BindButtons(Lifetime& visit, Callback<void()> goBack);
    void UpdateCampaignLevels(int currentLevelIndex, bool isAvailableNextLevel);
    void OnClickCampaignLevel(int levelId);
    void UpdateCloudsMarker(int currentLevelIndex);
    void PutCurrentCityMarker(int levelIndex);
    void SetLevelIcons();

    Promise<> HideClouds(int nextLevelIndex);
    Promise<> MoveFrom(int levelIndex);
    Promise<> MoveMarkerTo(int levelIndex);
    Promise<> PlayOpeningEffect(MapLevelView& level);
    MapLevelView& LevelView(int index) const;

    shell::ViewContainer<MapView> _map;
    shell::ViewContainer<MapUIView> _controls;
    const CampaignService& _campaign;
    shell::IAssetProvider& _assets;
    Later<states::GameStateMachine> _screens;
    Later<ChangeLevelController> _ways;
    Localisation& _texts;
    Loop& _loop;
    Clock& _clock;
    foundation::ObjectPool& _effects;
    int _completeMarkerLevel = noLevel;  // for which the sign under the clouds was put up last
};

}  // namespace towns
