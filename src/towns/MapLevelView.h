#pragma once

#include "engine/core/EnumName.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

class Animator;
class Button;
class Graphic;
class Label;

namespace foundation {
class ObjectPool;
}

namespace towns {

class MapTrainPathView;

// A city on the map.
class MapLevelView final : public Component {
public:
    enum class ViewState { Completed, Current, Available, Closed };

    void Visit(Fields& f);

    Signal<int> clicked;  // the id of its level
    int LevelId() const { return _levelId; }

    ViewState CurrentState() const { return _currentState; }
    void SetState(ViewState state);
    void SetLevelIndex(int number);  // counted from 1
    void SetBuildingIcon(std::string_view picture);

    void SetPath(MapTrainPathView& path);                           // to the next city
    void AddProp(Object& prop) { _levelProps.emplace_back(prop); }  // appears once this city is finished

    Promise<> PlayOpeningAnimation(foundation::ObjectPool& effects);
    Promise<> OpenProps(std::string effect, foundation::ObjectPool& effects);  // one after another
    void Play(std::string_view clip);

    Object& FxRoot() const { return *_fxPosition; }
    const Object& MarkerPlace() const { return _customPivot ? *_customPivot : Owner(); }

private:
    struct State {
        void Visit(Fields& f);

        ViewState stateType{};
        std::vector<Ref<Object>> objects;
    };

    void Created() override;

    std::vector<State> _states;
    Ref<Button> _button;
    Ref<Label> _levelNumber;
    Ref<Graphic> _buildingImage;
    OptionalRef<Graphic> _closed;  // the same picture without colours
    Ref<Object> _fxPosition;
    OptionalRef<Object> _customPivot;
    Ref<Animator> _movement;
    int _levelId = 0;

    ViewState _currentState = ViewState::Closed;
    Ref<MapTrainPathView> _path;
    std::vector<Ref<Object>> _levelProps;
};

std::span<const EnumName> NamesOf(MapLevelView::ViewState);

// Something that stands around a city once the city is finished.
class LevelProps final : public Component {
public:
    void Visit(Fields& f);

private:
    void Created() override;

    OptionalRef<MapLevelView> _mapLevel;
};

}  // namespace towns
