#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

class Animator;
class Button;
class Label;

namespace events {

// The player's rank on the main screen of an event's town. It leads to the ranks and what they bring.
class RankMainSimpleRatingEventItem final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    Signal<> rankRewardClicked;

    void SetRankNumber(int rank);  // a higher one than before makes it jump

private:
    void Created() override;

    Ref<Button> _rankRewardButton;
    Ref<Label> _rankNumber;
    Ref<Animator> _moves;
    int _rank = -1;  // none is shown yet
};

}  // namespace events
