#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"
#include "towns/MapLevelView.h"

#include <string>
#include <string_view>
#include <vector>

class Animator;
class ScrollView;

namespace towns {

class MapCloudsView;
class MapTrainPathView;

// The cities of the campaign along their railway. It knows no rules; MapViewMediator tells it how far the
// player has come.
class MapView final : public shell::UIWindow {
public:
    struct CloudInfo {
        void Visit(Fields& f);

        int levelNumber = 0;  // of the city, counted from 1, whose completion clears the clouds
        Ref<MapCloudsView> view;
    };

    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    const std::vector<Ref<MapLevelView>>& LevelViews() const { return _levelViews; }  // sorted by city
    MapLevelView& LevelView(int index) const { return *_levelViews.at(index); }  // throws beyond the last
    const std::vector<CloudInfo>& Clouds() const { return _clouds; }
    Object& CurrentCityMarker() const { return *_currentCityMarker; }
    Object& OpenLevelFx() const { return *_openLevelFx; }
    const std::string& OpenPropsFx() const { return _openPropsFx; }
    float FxDuration() const { return _fxDuration; }  // of the effect round a new city

    void FocusOnLevel(int currentLevelIndex);  // scrolls the map to that city
    void SetCloudsVisible(int currentLevelIndex);

    // The sign that says which city clears the next clouds. It is placed by the last layout.
    void SetCloudsMarkerVisible(bool visible);
    void SetCloudsMarkerHeight(const MapCloudsView& clouds);
    void SetCompleteLevelText(int cloudsLevelNumber);

    void PlayMarker(std::string_view clip);
    void PlayTravel();  // the engine sets off

private:
    void Created() override;

    Ref<ScrollView> _scroll;
    Ref<Object> _levelsRoot;
    Ref<Animator> _travel;
    Ref<Animator> _engine;
    Ref<Object> _steam;
    std::vector<Ref<MapTrainPathView>> _ways;  // from each city to the next
    std::string _openPropsFx;                  // a view file
    Ref<Object> _openLevelFx;
    Ref<Object> _currentCityMarker;
    float _fxDuration = 3;  // in seconds: see `Map.view`
    std::vector<CloudInfo> _clouds;
    Ref<Object> _completeMarker;
    Ref<Label> _txtCompleteLevel;

    std::vector<Ref<MapLevelView>> _levelViews;
};

}  // namespace towns
