#pragma once

#include "engine/core/Color.h"
#include "engine/stage/Ref.h"

#include <string_view>
#include <vector>

class Graphic;

namespace ui {
class UIGradientWorld;
}

namespace events {

Color ColorOf(std::string_view code);  // as the data writes it

// Gives a window's background one colour of the event, and the mist over it the other.
void ShowEventColors(Graphic& ground, Color color, const std::vector<Ref<ui::UIGradientWorld>>& mist,
                     Color mistColor);

}  // namespace events
