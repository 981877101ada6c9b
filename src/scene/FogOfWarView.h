#pragma once

#include "engine/core/Signal.h"
#include "engine/motion/Tween.h"

namespace scene {

// The fog over the part of the valley that the player hasn't reached: how fast it moves and fades. Its edge
// follows the lowest open building.
class FogOfWarView final : public Component {
public:
    FogOfWarView(Object& edge, float unit, float below) : _edge(edge), _unit(unit), _below(below) {}

    void SetFogOfWarBuildingPos(Vec2 position);  // in the world; jumps to the first one
    void Hide();                                 // when nothing is left to discover

    Signal<float> edgeMoves;  // to this height in the world

private:
    Ref<Object> _edge;
    float _unit;
    float _below;  // how far the fog stays below the building
    Tween _moving;
    bool _firstTime = true;
    bool _hidden = false;
};

}  // namespace scene
