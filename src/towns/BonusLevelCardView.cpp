#include "towns/BonusLevelCardView.h"

#include "definitions/Levels.h"
#include "engine/core/Color.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/FormattingUtils.h"
#include "towns/BonusLevelSignsView.h"
#include "ui/UIMaterialReplace.h"

#include <fmt/format.h>

#include <stdexcept>

using foundation::RelScale;

namespace towns {

namespace {

// How the card of a side town glows, by its season.
constexpr Color seasons[] = {"#7ff971"_color, "#54ddff"_color, "#ff82f8"_color, "#ffdb4b"_color};

}  // namespace

void CollectionCard::Visit(Fields& f) {
    f("collectionBgImg", _collectionBgImg)("rewardImg", _rewardImg);
    f("collectionCardIconImg", _collectionCardIconImg)("visibilityContainer", _visibilityContainer);
    f("infoBtn", _infoBtn);
}

void CollectionCard::Created() {
    _infoBtn->clicked.Subscribe(life, [this] { infoClicked.Raise(); });
}

void CollectionCard::Set(std::string_view background, std::string_view picture, bool isCollectionCard,
                         bool hasInfo) {
    _collectionBgImg->SetPicture(background);
    _rewardImg->SetPicture(picture);
    _collectionCardIconImg->SetActive(isCollectionCard);
    _infoBtn->Owner().SetActive(hasInfo);
    _visibilityContainer->SetActive(true);
}

void BonusLevelCardView::Visit(Fields& f) {
    f("hiddenItems", _hiddenItems)("collectionCards", _collectionCards)("levelName", _levelName);
    f("level", _level)("requiredLevel", _requiredLevel)("startText", _startText);
    f("resetTime", _resetTime)("npcName", _npcName)("newTag", _newTag)("unlocked", _unlocked);
    f("locked", _locked)("resetTimer", _resetTimer)("startButton", _startButton);
    f("detailsButton", _detailsButton)("signs", _signs);
    f("glow", _glow)("face", _face);
}

void BonusLevelCardView::Created() {
    for (const Ref<Button>& button : {_startButton, _detailsButton}) {
        button->clicked.Subscribe(life, [this] { taskClicked.Raise(); });
    }
    for (std::size_t i = 0; i < _collectionCards.size(); ++i) {
        _collectionCards[i]->infoClicked.Subscribe(life, [this, i] { rewardInfoClicked.Raise(i); });
    }
    ClearRewards();
}

void BonusLevelCardView::ClearRewards() {
    for (const Ref<CollectionCard>& card : _collectionCards) {
        card->Clear();
    }
}

void BonusLevelCardView::SetLevelName(std::string_view term) { _levelName->SetTerm(term); }
void BonusLevelCardView::SetNpcSender(std::string_view term) { _npcName->SetTerm(term); }

void BonusLevelCardView::SetLevel(int number) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _level->SetText(texts.Translate("Window/BonusLevelsView/Lvl") + std::to_string(number));
    _requiredLevel->SetText(texts.Translate("Window/BonusLevelsView/lvl") + std::to_string(number));
}

void BonusLevelCardView::SetSeason(definitions::SeasonType season) {
    const auto index = static_cast<std::size_t>(season);
    if (index < std::size(seasons)) {
        _glow->color = seasons[index];
    }
}

void BonusLevelCardView::SetReward(std::size_t index, std::string_view background, std::string_view picture,
                                   bool hasInfo, bool isCollectionCard) {
    if (index >= _collectionCards.size()) {
        throw std::out_of_range(
            fmt::format("{} is not a valid index. Index must be between 0 and {}", index, maxRewardCount));
    }
    _collectionCards[index]->Set(background, picture, isCollectionCard, hasInfo);
}

void BonusLevelCardView::SetUnlocked(bool isUnlocked) {
    _unlocked->SetActive(isUnlocked);
    _locked->SetActive(!isUnlocked);
    for (const Ref<Object>& item : _hiddenItems) {
        item->SetActive(isUnlocked);
    }
    if (isUnlocked) {
        _face->SetNormal();
    } else if (!_face->IsReplaced()) {
        _face->SetReplaced();
    }
}

void BonusLevelCardView::SetNewTag(bool isVisible) { _newTag->SetActive(isVisible); }

void BonusLevelCardView::SetWay(Way way) {
    _startButton->Owner().SetActive(way == Way::Start || way == Way::Continue);
    _detailsButton->Owner().SetActive(way == Way::Details);
    _startText->SetTerm(way == Way::Continue ? "Window/BonusLevelsView/ContinueTask"
                                             : "Window/BonusLevelsView/StartTask");
}

void BonusLevelCardView::SetTimerValue(std::string_view time) {
    _resetTimer->SetActive(!time.empty());
    if (!time.empty()) {
        const Localisation& texts = Owner().OnStage().looks->texts;
        _resetTime->SetText(texts.Translate("Window/BonusLevelsView/FreeAfter") + "\n" + RelScale(110) +
                            foundation::Style("Title") + std::string(time));
    }
}

}  // namespace towns

template<>
Type Describe<towns::CollectionCard>() {
    return Class<towns::CollectionCard>("Towns.CollectionCard");
}
template<>
Type Describe<towns::BonusLevelCardView>() {
    return Class<towns::BonusLevelCardView>("Towns.BonusLevelCardView");
}
