#include "towns/MapTravel.h"

#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"
#include "foundation/ObjectPool.h"
#include "towns/MapCloudsView.h"
#include "towns/MapView.h"
#include "towns/MapViewMediator.h"

namespace towns {

using enum ShowOptions;

namespace {

constexpr float fadeSeconds = .3f;    // in which the marker of the player's town fades on the map
constexpr double beforeEffect = .5;   // seconds until the new town on the map sparkles
constexpr double stampSeconds = .75;  // in which a finished town on the map gets its stamp

}  // namespace

Promise<> MapTravel::MoveTo(int nextLevelIndex) {
    _progress.ShowLevelProgress(nextLevelIndex - 1, IsAvailableNextLevel | FocusOnLevel | InstantUpdate);
    co_await HideClouds(nextLevelIndex);
    co_await MoveFrom(nextLevelIndex - 1);
    _progress.ShowLevelProgress(nextLevelIndex, None);
    _progress.UpdateCloudsMarker(nextLevelIndex);
    _map->LevelView(nextLevelIndex - 1).Play("complete");
    co_await _clock.Real(stampSeconds);
}

Promise<> MapTravel::HideClouds(int nextLevelIndex) {
    for (const MapView::CloudInfo& clouds : _map->Clouds()) {
        if (clouds.view->Owner().ActiveSelf() && clouds.levelNumber <= nextLevelIndex) {
            _map->SetCloudsMarkerVisible(false);
            co_await clouds.view->PlayHideAnimation();
        }
    }
}

Promise<> MapTravel::MoveFrom(int levelIndex) {
    MapLevelView& level = _map->LevelView(levelIndex);
    co_await level.OpenProps(_map->OpenPropsFx(), _effects);
    _map->PlayTravel();
    co_await level.PlayOpeningAnimation(_effects);
    _map->PlayMarker("leave");
    co_await Tween(FadeTo(_map->CurrentCityMarker(), 0, fadeSeconds, Ease::InCubic)).Finished();
    co_await MoveMarkerTo(levelIndex + 1);
    co_await PlayOpeningEffect(_map->LevelView(levelIndex + 1));
}

Promise<> MapTravel::MoveMarkerTo(int levelIndex) {
    _progress.PutCurrentCityMarker(levelIndex);
    Object& marker = _map->CurrentCityMarker();
    marker.alpha = 0;
    _map->PlayMarker("land");
    return Tween(FadeTo(marker, 1, fadeSeconds, Ease::OutCubic)).Finished();
}

Promise<> MapTravel::PlayOpeningEffect(MapLevelView& level) {
    level.Play("open");
    _map->PlayMarker("ride");
    co_await _clock.Real(beforeEffect);
    Object& effect = _map->OpenLevelFx();
    effect.SetParent(level.FxRoot());
    effect.place.position = {};
    effect.rotation = 0;
    effect.SetActive(true);
    co_await _clock.Real(_map->FxDuration());
    effect.SetActive(false);
}

}  // namespace towns

template<>
Type Describe<towns::MapTravel>() {
    using namespace towns;
    return Class<MapTravel>("Towns.MapTravel")
        .Needs<Lifetime, shell::ViewContainer<MapView>, MapViewMediator, Clock, foundation::ObjectPool>();
}
