#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>
#include <vector>

class Animator;
class Button;
class Graphic;
class Label;

namespace quests {

struct QuestProgress;

// One place on the panel, with the quest that stands there. Fill in the quest first, then let it arrive.
class QuestView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void SetLocalizedQuest(Callback<std::string()> text);  // called again when the language changes
    void SetProgress(const QuestProgress& progress);
    void SetCompletedState();  // the quest is finished: its card jumps and turns into a button
    void SetIncompleteState();
    void Reset();
    void SetSmallIcon(std::string_view picture);
    void SetRewardIcon(std::string_view picture);
    void SetTimer(float seconds);  // that are left to finish the quest
    void SetEventScore(std::string amount);

    // Its movements
    void Arrive();
    void Leave(bool isExpired);
    void Vacate();  // no quest follows the one that left

    Signal<> clicked;

private:
    void Created() override;
    void ShowQuest();
    void ShowEventScore(bool isCompleted);
    void SetCompleted(bool isCompleted);
    void Play(std::string_view clip);

    std::vector<Ref<Object>> _completedObjects;
    std::vector<Ref<Object>> _activeObjects;
    Ref<Button> _completedBtn;
    Ref<Animator> _moves;
    Ref<Label> _questText;
    Ref<Label> _progressText;
    Ref<Object> _progress;
    Ref<Graphic> _questIcon;
    Ref<Graphic> _completedIcon;
    Ref<Graphic> _rewardIcon;
    Ref<Graphic> _completedReward;
    Ref<Label> _timer;
    Ref<Label> _eventScore;

    Callback<std::string()> _getLocalizedText;
    std::string _score;
    int _secondsLeft = 0;     // as the card shows them
    bool _isExpired = false;  // whether the last quest ran out of time
};

}  // namespace quests
