#pragma once

#include "engine/core/NewestAnswer.h"
#include "engine/core/Signal.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>
#include <vector>

class Button;
class Graphic;
class Label;

namespace definitions {
enum class ManagerCardType;
}

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace managers {

// All there is to know about one manager, and the button for the next level.
class ManagerDetailedView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;
    Signal<> upgradeClicked;

    void SetManagerName(std::string_view name);
    void SetManagerType(definitions::ManagerCardType type);
    void SetManagerIcon(std::string_view picture, definitions::ManagerCardType type);
    void SetBuildingType(std::string_view text);
    void SetFarmIcon(std::string_view picture);
    void SetLevel(int level);
    void SetMultipliers(float current, float next);
    void SetCountCards(int current, int required);
    void SetMaxLevel();

    void SetPriceLabel(std::string_view text);
    void AwaitPriceLabel(const Promise<std::string>& text);
    void SetVisibleUpgradeBtn(bool isVisible);
    void SetAffordable(bool isAffordable);  // only the look: a tap on a grey button tells what is missing
    void Celebrate();                       // the new level

private:
    void Created() override;
    void OnShow() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<shell::TitleView> _titleView;
    Ref<Label> _levelText;
    Ref<Graphic> _managerIcon;
    Ref<Graphic> _deviceAnimalIcon;
    Ref<Graphic> _farmIcon;
    std::vector<Ref<Object>> _cardTypeIcons;
    std::vector<Ref<Object>> _cardBackgrounds;
    Ref<Button> _upgradeBtn;
    Ref<Label> _upgradeBtnPriceText;
    Ref<Label> _currentMultiplierText;
    Ref<Label> _nextMultiplierText;
    Ref<Object> _nextIncome;  // there is none at the highest level
    Ref<Label> _countCardsText;
    Ref<Label> _farmText;
    Ref<Object> _fill;
    OptionalRef<Object> _particleOnAvailableUpgrade;
    Ref<Object> _raised;
    NewestAnswer _price{life};
};

}  // namespace managers
