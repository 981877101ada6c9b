#include "towns/DetailedBonusLevelsView.h"

#include "engine/device/Localisation.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ScrollView.h"
#include "engine/stage/Stage.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"
#include "towns/BonusLevelSignsView.h"
#include "ui/OnOffToggle.h"

#include <utility>

namespace towns {

namespace {

constexpr float warningRoom = 56;  // for the warning that another side town has to be finished first
constexpr float atEdge = .1f;      // this part of the list's range counts as its end
constexpr float arrowStep = 224;   // two rewards
constexpr float arrowTime = .25f;  // seconds that such a step takes
constexpr float seesEnd = .6f;     // seconds at the end of the list, while the window arrives
constexpr float glideTime = .9f;   // seconds in which the list then runs back to its start

void SetArrow(Button& arrow, bool leadsOn) {
    arrow.SetInteractable(leadsOn);
    arrow.Owner().Require<ui::OnOffToggle>().SetInitialToggleState(leadsOn);
}

}  // namespace

void DetailedBonusLevelsView::Visit(Fields& f) {
    f("closeableView", _closeableView)("titleView", _titleView)("description", _description);
    f("buttonText", _buttonText)("signs", _signs);
    f("character", _character)("button", _button)("activeLevelWarning", _activeLevelWarning);
    f("resetButton", _resetButton)("resetText", _resetText);
    f("rewardsContainer", _rewardsContainer)("scrollView", _scrollView);
    f("leftArrow", _leftArrow)("rightArrow", _rightArrow);
}

void DetailedBonusLevelsView::Created() {
    _position = Owner().place.position;
    _size = Owner().place.size;
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    for (const Ref<Button>& button : {_button, _resetButton}) {
        button->clicked.Subscribe(life, [this] { buttonClicked.Raise(); });
    }
    _leftArrow->clicked.Subscribe(life, [this] { ScrollTo(_scrollView->Scrolled().x - arrowStep); });
    _rightArrow->clicked.Subscribe(life, [this] { ScrollTo(_scrollView->Scrolled().x + arrowStep); });
}

void DetailedBonusLevelsView::ScrollTo(float target) {
    Object& list = _scrollView->Owner();
    KillTweens(list);
    Tween(ChangeValue(list, _scrollView->Scrolled().x, target, arrowTime, [this](float x) {
        _scrollView->ScrollTo({x, 0});
    }));
}

void DetailedBonusLevelsView::ResetScroll() {
    KillTweens(_scrollView->Owner());
    _startsAtEnd = true;
}

// All rewards glide by, and the best ones stay in view. The player can catch the list on its way.
void DetailedBonusLevelsView::GlideFromEnd(float range) {
    _scrollView->ScrollTo({range, 0});
    const auto glide = [this, last = _scrollView->Scrolled().x](float x) mutable {
        if (_scrollView->Scrolled().x == last) {
            _scrollView->ScrollTo({x, 0});
            last = _scrollView->Scrolled().x;
        }
    };
    Object& list = _scrollView->Owner();
    Tween::Sequence(list).Wait(seesEnd).Then(ChangeValue(list, range, 0, glideTime, glide, Ease::InOutSine));
}

void DetailedBonusLevelsView::Update(float) {
    const float range = _scrollView->Range().x;
    if (range > 0 && std::exchange(_startsAtEnd, false)) {
        GlideFromEnd(range);
    }
    const float part = range > 0 ? _scrollView->Scrolled().x / range : 0;
    SetArrow(*_leftArrow, range > 0 && part > atEdge);
    SetArrow(*_rightArrow, range > 0 && part < 1 - atEdge);
}

void DetailedBonusLevelsView::SetTitleTerm(std::string_view term) { _titleView->SetTerm(term); }
void DetailedBonusLevelsView::SetDescriptionTerm(std::string_view term) { _description->SetTerm(term); }
void DetailedBonusLevelsView::SetBannerImage(std::string_view picture) { _character->SetPicture(picture); }

void DetailedBonusLevelsView::SetButtonState(bool isStarting) {
    _buttonText->SetTerm(isStarting ? "Window/BonusLevelsView/StartTask"
                                    : "Window/BonusLevelsView/ContinueTask");
}

void DetailedBonusLevelsView::SetResetPrice(std::string_view label) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _resetText->SetText(texts.Translate("Window/BonusLevelsView/ResetNow") + " " + std::string(label));
}

void DetailedBonusLevelsView::SetResting(bool isResting) {
    _resetButton->Owner().SetActive(isResting);
    _button->Owner().SetActive(!isResting);
}

void DetailedBonusLevelsView::SetStartAvailable(bool isEnabled) {
    const float more = isEnabled ? 0 : warningRoom;
    Owner().place.size = _size + Vec2{0, more};
    Owner().place.position = _position - Vec2{0, more / 2};
    _activeLevelWarning->SetActive(!isEnabled);
    _button->SetInteractable(isEnabled);
}

}  // namespace towns

template<>
Type Describe<towns::DetailedBonusLevelsView>() {
    return Class<towns::DetailedBonusLevelsView>("Towns.DetailedBonusLevelsView");
}
