#include "events/RankProgress.h"

#include "engine/stage/Label.h"

#include <fmt/format.h>

namespace events {

void RankProgress::Visit(Fields& f) { f("barFill", _barFill)("percent", _percent); }

void RankProgress::SetRankPercent(float percent) { _percent->SetText(fmt::format("{:.2f}%", percent)); }

void RankProgress::SetFillPosition(float part) {
    _barFill->place.part.y = part;
    _percent->Owner().place.position.y = part * Owner().place.size.y;
}

void RankProgress::SetBarFillActive(bool isActive) {
    _barFill->SetActive(isActive);
    _percent->Owner().SetActive(isActive);
}

}  // namespace events

template<>
Type Describe<events::RankProgress>() {
    return Class<events::RankProgress>("Events.RankProgress");
}
