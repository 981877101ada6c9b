#include "towns/MapView.h"

#include "engine/device/Localisation.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Label.h"
#include "engine/stage/ScrollView.h"
#include "engine/stage/Stage.h"
#include "engine/stage/UIExtensions.h"
#include "towns/MapCloudsView.h"
#include "towns/MapTrainPathView.h"

#include <algorithm>

namespace towns {

void MapView::CloudInfo::Visit(Fields& f) { f("levelNumber", levelNumber)("view", view); }

void MapView::Visit(Fields& f) {
    f("scroll", _scroll)("levelsRoot", _levelsRoot)("travel", _travel)("engine", _engine);
    f("steam", _steam)("ways", _ways);
    f("openPropsFx", _openPropsFx)("openLevelFx", _openLevelFx)("currentCityMarker", _currentCityMarker);
    f("fxDuration", _fxDuration)("clouds", _clouds);
    f("completeMarker", _completeMarker)("txtCompleteLevel", _txtCompleteLevel);
}

void MapView::Created() {
    for (MapLevelView* level : _levelsRoot->FindAllInChildren<MapLevelView>(Object::Inactive::Include)) {
        _levelViews.emplace_back(level);
    }
    std::ranges::sort(_levelViews, {}, [](const auto& level) { return level->LevelId(); });
    for (std::size_t i = 0; i < _levelViews.size(); ++i) {
        _levelViews[i]->SetLevelIndex(static_cast<int>(i) + 1);
        if (i < _ways.size()) {
            _ways[i]->Share(_engine->Owner(), *_steam);
            _levelViews[i]->SetPath(*_ways[i]);
        }
    }
    _openLevelFx->SetActive(false);
    SetCloudsMarkerVisible(false);
}

void MapView::FocusOnLevel(int currentLevelIndex) {
    ScrollToCenter(*_scroll, GetWorldRect(LevelView(currentLevelIndex).Owner()));
}

void MapView::SetCloudsVisible(int currentLevelIndex) {
    for (const CloudInfo& clouds : _clouds) {
        clouds.view->Owner().SetActive(clouds.levelNumber > currentLevelIndex);
    }
}

void MapView::SetCloudsMarkerVisible(bool visible) { _completeMarker->SetActive(visible); }

void MapView::SetCloudsMarkerHeight(const MapCloudsView& clouds) {
    _completeMarker->SetWorldPosition(
        {_completeMarker->WorldPosition().x, clouds.RefCompleteMarker().WorldPosition().y});
}

void MapView::SetCompleteLevelText(int cloudsLevelNumber) {
    _txtCompleteLevel->SetText(Owner().OnStage().looks->texts.Translate("Window/Map/Status/CompleteLevel",
                                                                        {std::to_string(cloudsLevelNumber)}));
}

void MapView::PlayMarker(std::string_view clip) { _currentCityMarker->Require<Animator>().PlayClip(clip); }

void MapView::PlayTravel() {
    _travel->PlayClip("travel");
    _engine->PlayClip("walk");
}

}  // namespace towns

template<>
Type Describe<towns::MapView>() {
    return Class<towns::MapView>("Towns.MapView");
}
