#include "towns/MapLevelView.h"

#include "engine/core/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "foundation/ObjectPool.h"
#include "towns/MapTrainPathView.h"

#include <algorithm>

namespace towns {

namespace {

constexpr float propSeconds = .5f;  // between two things that appear around a finished town

constexpr EnumName stateNames[] = {{"Completed", 0}, {"Current", 1}, {"Available", 2}, {"Closed", 3}};

}  // namespace

std::span<const EnumName> NamesOf(MapLevelView::ViewState) { return stateNames; }

void MapLevelView::State::Visit(Fields& f) { f("StateType", stateType)("Objects", objects); }

void MapLevelView::Visit(Fields& f) {
    f("states", _states)("button", _button)("levelNumber", _levelNumber)("buildingImage", _buildingImage);
    f("closed", _closed)("fxPosition", _fxPosition)("customPivot", _customPivot)("movement", _movement);
    f("levelId", _levelId);
}

void MapLevelView::Created() {
    _button->clicked.Subscribe(life, [this] {
        if (_currentState == ViewState::Closed) {
            Play("locked");
        }
        clicked.Raise(_levelId);
    });
}

void MapLevelView::SetPath(MapTrainPathView& path) { _path = path; }

void MapLevelView::SetState(ViewState state) {
    const auto shown = std::ranges::find(_states, state, &State::stateType);
    for (const State& other : _states) {
        for (const Ref<Object>& object : other.objects) {
            object->SetActive(shown != _states.end() &&
                              std::ranges::find(shown->objects, object) != shown->objects.end());
        }
    }
    _currentState = state;
    Play(state == ViewState::Available ? "invite" : "rest");
    if (_path) {
        _path->SetProgress(state == ViewState::Completed ? 1 : 0, false);
    }
    SetActive(_levelProps, state == ViewState::Completed);
}

void MapLevelView::SetLevelIndex(int number) { _levelNumber->SetText(std::to_string(number)); }

void MapLevelView::SetBuildingIcon(std::string_view picture) {
    _buildingImage->SetPicture(picture);
    if (_closed) {
        _closed->SetPicture(picture);
    }
}

void MapLevelView::Play(std::string_view clip) { _movement->PlayClip(clip); }

Promise<> MapLevelView::PlayOpeningAnimation(foundation::ObjectPool& effects) {
    return _path ? _path->PlayOpeningAnimation(effects) : Promise<>();
}

// The things around a finished town on the map appear one after another.
Promise<> MapLevelView::OpenProps(std::string effect, foundation::ObjectPool& effects) {
    for (const Ref<Object>& prop : std::vector(_levelProps)) {
        prop->SetActive(true);
        Tween(PunchScale(*prop, {1.2f, 1.2f}, .2f));
        if (!effect.empty()) {
            Object& burst = effects.Spawn(effect, prop->Parent());
            burst.place = prop->place;  // where it stands in the world is known only after the next layout
            effects.Recycle(&burst, propSeconds);
        }
        co_await Tween::Sequence(Owner()).Wait(propSeconds).Finished();
    }
}

void LevelProps::Visit(Fields& f) { f("mapLevel", _mapLevel); }

void LevelProps::Created() {
    if (_mapLevel) {
        _mapLevel->AddProp(Owner());
        Owner().SetActive(false);
    }
}

}  // namespace towns

template<>
Type Describe<towns::MapLevelView>() {
    return Class<towns::MapLevelView>("Towns.MapLevelView");
}
template<>
Type Describe<towns::LevelProps>() {
    return Class<towns::LevelProps>("Towns.LevelProps");
}
