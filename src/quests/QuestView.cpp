#include "quests/QuestView.h"

#include "engine/device/Localisation.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/WindowView.h"
#include "foundation/TimeFormat.h"
#include "quests/Quest.h"
#include "shell/FillProgress.h"

#include <cmath>

namespace quests {

namespace {

constexpr std::size_t mostLetters = 7;  // of "3/10" over the bar; a longer text leaves out the target

}  // namespace

void QuestView::Visit(Fields& f) {
    f("completedObjects", _completedObjects)("activeObjects", _activeObjects)("completedBtn", _completedBtn);
    f("moves", _moves)("questText", _questText)("progressText", _progressText)("progress", _progress);
    f("questIcon", _questIcon)("completedIcon", _completedIcon);
    f("rewardIcon", _rewardIcon)("completedReward", _completedReward);
    f("timer", _timer)("eventScore", _eventScore);
}

void QuestView::Created() {
    _completedBtn->clicked.Subscribe(life, [this] {
        // Otherwise a second tap on "Claim" could hit a quest that the player hasn't seen yet.
        if (_moves->State() != "next") {
            clicked.Raise();
        }
    });
    Owner().OnStage().looks->texts.changed.Subscribe(life, [this] { ShowQuest(); });
    _moves->entered.Subscribe(life, [this](const std::string& clip) {
        if (clip == "none") {
            Hide(true);
        }
    });
    Reset();
}

void QuestView::SetLocalizedQuest(Callback<std::string()> text) {
    _getLocalizedText = std::move(text);
    ShowQuest();
}

void QuestView::ShowQuest() { _questText->SetText(_getLocalizedText ? _getLocalizedText() : ""); }

void QuestView::SetProgress(const QuestProgress& progress) {
    const std::string both = progress.current + "/" + progress.target;
    const std::string text = both.size() > mostLetters ? progress.current : both;
    const bool isNews = text != _progressText->Text();
    _progressText->SetText(text);
    shell::FillProgress(*_progress, progress.fill);
    if (isNews && _moves->State() == "rest") {
        Play("bump");
    }
}

void QuestView::SetCompleted(bool isCompleted) {
    SetActive(_completedObjects, isCompleted);
    SetActive(_activeObjects, !isCompleted);
    ShowEventScore(isCompleted);
    _moves->SetBool("done", isCompleted);
}

void QuestView::SetCompletedState() {
    SetCompleted(true);
    Play("done");
}

void QuestView::SetIncompleteState() { SetCompleted(false); }

void QuestView::Reset() {
    _score.clear();
    SetIncompleteState();
    shell::FillProgress(*_progress, 0, shell::AnimDirection::None);
    _progressText->SetText("");
    _secondsLeft = 0;
    _timer->SetText("");
}

void QuestView::SetSmallIcon(std::string_view picture) {
    _questIcon->SetPicture(picture);
    _completedIcon->SetPicture(picture);
}

void QuestView::SetRewardIcon(std::string_view picture) {
    _rewardIcon->SetPicture(picture);
    _completedReward->SetPicture(picture);
}

void QuestView::SetTimer(float seconds) {
    if (const int whole = static_cast<int>(std::ceil(seconds)); std::exchange(_secondsLeft, whole) == whole) {
        return;
    }
    _timer->SetText(seconds > 0 ? foundation::SecondsToLocalizedTime(seconds, Owner().OnStage().looks->texts)
                                : "");
}

void QuestView::SetEventScore(std::string amount) {
    _score = std::move(amount);
    ShowEventScore(false);
}

void QuestView::ShowEventScore(bool isCompleted) {
    const std::string icon = isCompleted ? "" : "<sprite name=score> ";
    _eventScore->SetText(_score.empty() ? "" : icon + "+" + _score);
}

// The quest comes into an empty place, or after one that has just left it.
void QuestView::Arrive() {
    const bool isShown = View().GetState() == WindowView::State::Visible;
    Play(!isShown ? "rest" : _isExpired ? "late" : _moves->State() == "last" ? "next" : "rest");
    Show();
}

void QuestView::Leave(bool isExpired) {
    _isExpired = isExpired;
    Reset();
    Play(isExpired ? "rest" : "last");
}

// The card of a collected quest hides itself at the end of its clip.
void QuestView::Vacate() {
    if (_moves->State() != "last") {
        Hide();
    }
}

void QuestView::Play(std::string_view clip) {
    if (_moves->HasClips()) {
        _moves->PlayClip(clip);
    }
}

}  // namespace quests

template<>
Type Describe<quests::QuestView>() {
    return Class<quests::QuestView>("Quests.QuestView");
}
