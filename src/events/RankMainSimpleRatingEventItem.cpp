#include "events/RankMainSimpleRatingEventItem.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

#include <utility>

namespace events {

void RankMainSimpleRatingEventItem::Visit(Fields& f) {
    f("rankRewardButton", _rankRewardButton)("rankNumber", _rankNumber)("moves", _moves);
}

void RankMainSimpleRatingEventItem::Created() {
    _rankRewardButton->clicked.Subscribe(life, [this] { rankRewardClicked.Raise(); });
}

void RankMainSimpleRatingEventItem::SetRankNumber(int rank) {
    const int before = std::exchange(_rank, rank);
    if (rank == before) {
        return;
    }
    _rankNumber->SetText(std::to_string(rank));
    if (before > 0 && rank > before) {
        _moves->PlayClip("rise");
    }
}

}  // namespace events

template<>
Type Describe<events::RankMainSimpleRatingEventItem>() {
    return Class<events::RankMainSimpleRatingEventItem>("Events.RankMainSimpleRatingEventItem");
}
