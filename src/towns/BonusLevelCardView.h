#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <cstddef>
#include <string_view>
#include <vector>

class Button;
class Graphic;
class Label;

namespace definitions {
enum class SeasonType;
}

namespace ui {
class UIMaterialReplace;
}

namespace towns {

class BonusLevelSignsView;

// The place of one reward on a card.
class CollectionCard final : public Component {
public:
    void Visit(Fields& f);

    Signal<> infoClicked;

    void Clear() { _visibilityContainer->SetActive(false); }
    void Set(std::string_view background, std::string_view picture, bool isCollectionCard, bool hasInfo);

private:
    void Created() override;

    Ref<Graphic> _collectionBgImg;
    Ref<Graphic> _rewardImg;
    Ref<Object> _collectionCardIconImg;
    Ref<Object> _visibilityContainer;
    Ref<Button> _infoBtn;
};

// One bonus level in the list: who asks for help, what for, and the button that fits its progress.
class BonusLevelCardView final : public Component {
public:
    static constexpr std::size_t maxRewardCount = 6;  // rewards that a card of a side town shows

    enum class Way { Start, Continue, Details };  // what its one button does

    void Visit(Fields& f);

    Signal<> taskClicked;
    Signal<std::size_t> rewardInfoClicked;

    Button& StartButton() const { return *_startButton; }
    BonusLevelSignsView& Signs() const { return *_signs; }

    void SetLevelName(std::string_view term);
    void SetNpcSender(std::string_view term);
    void SetLevel(int number);  // of the city that opens it, counted from 1
    void SetSeason(definitions::SeasonType season);
    void ClearRewards();
    void SetReward(std::size_t index, std::string_view background, std::string_view picture, bool hasInfo,
                   bool isCollectionCard);

    void SetUnlocked(bool isUnlocked);
    void SetNewTag(bool isVisible);
    void SetWay(Way way);
    void SetTimerValue(std::string_view time);

private:
    void Created() override;

    std::vector<Ref<Object>> _hiddenItems;  // while it is locked
    std::vector<Ref<CollectionCard>> _collectionCards;
    Ref<Label> _levelName;
    Ref<Label> _level;
    Ref<Label> _requiredLevel;
    Ref<Label> _startText;
    Ref<Label> _resetTime;
    Ref<Label> _npcName;
    Ref<Object> _newTag;
    Ref<Object> _unlocked;
    Ref<Object> _locked;
    Ref<Object> _resetTimer;
    Ref<Button> _startButton;
    Ref<Button> _detailsButton;
    Ref<BonusLevelSignsView> _signs;
    Ref<Graphic> _glow;
    Ref<ui::UIMaterialReplace> _face;
};

}  // namespace towns
