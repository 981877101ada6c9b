#include "events/EventColors.h"

#include "engine/stage/Graphic.h"
#include "ui/UIGradient.h"

#include <algorithm>

namespace events {

namespace {

// How each layer of the mist fades, from its upper to its lower edge. Not all windows have all of them.
constexpr struct {
    float top;
    float bottom;
} alphas[] = {{.8f, .8f}, {.8f, 0}, {.5f, .5f}, {0, .5f}, {1, 1}, {0, 1}};

}  // namespace

Color ColorOf(std::string_view code) { return Color::Parse(code).value_or(Color()); }

void ShowEventColors(Graphic& ground, Color color, const std::vector<Ref<ui::UIGradientWorld>>& mist,
                     Color mistColor) {
    ground.color = color;
    for (std::size_t i = 0; i < std::min(mist.size(), std::size(alphas)); ++i) {
        mist[i]->topColor = mistColor.WithAlpha(alphas[i].top);
        mist[i]->botColor = mistColor.WithAlpha(alphas[i].bottom);
    }
}

}  // namespace events
