#include "events/EventColors.h"

#include "engine/stage/Graphic.h"
#include "ui/UIGradient.h"

#include <algorithm>

Color events::ColorOf(std::string_view code) { return Color::Parse(code).value_or(Color()); }

void events::ShowEventColors(Graphic& ground, Color color, const std::vector<Ref<ui::UIGradientWorld>>& mist,
                             Color mistColor, std::span<const MistAlpha> alphas) {
    ground.color = color;
    const std::size_t count = std::min(mist.size(), alphas.size());
    for (std::size_t i = 0; i < count; ++i) {
        mist[i]->topColor = mistColor.WithAlpha(alphas[i].top);
        mist[i]->botColor = mistColor.WithAlpha(alphas[i].bottom);
    }
}
