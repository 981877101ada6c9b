#include "managers/ManagerDetailedView.h"

#include "definitions/Managers.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "shell/CloseableView.h"
#include "shell/FillProgress.h"
#include "shell/TitleView.h"
#include "ui/TweenExtensions.h"

namespace managers {

using definitions::ManagerCardType;

namespace {

void ShowOnly(const std::vector<Ref<Object>>& kinds, ManagerCardType type) {
    for (std::size_t i = 0; i < kinds.size(); ++i) {
        kinds[i]->SetActive(i == static_cast<std::size_t>(type));
    }
}

}  // namespace

void ManagerDetailedView::Visit(Fields& f) {
    f("closeableView", _closeableView)("titleView", _titleView)("levelText", _levelText);
    f("managerIcon", _managerIcon)("deviceAnimalIcon", _deviceAnimalIcon)("farmIcon", _farmIcon);
    f("cardTypeIcons", _cardTypeIcons)("cardBackgrounds", _cardBackgrounds)("upgradeBtn", _upgradeBtn);
    f("upgradeBtnPriceText", _upgradeBtnPriceText)("currentMultiplierText", _currentMultiplierText);
    f("nextMultiplierText", _nextMultiplierText)("nextIncome", _nextIncome);
    f("countCardsText", _countCardsText)("farmText", _farmText);
    f("fill", _fill)("particleOnAvailableUpgrade", _particleOnAvailableUpgrade)("raised", _raised);
}

void ManagerDetailedView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _upgradeBtn->clicked.Subscribe(life, [this] { upgradeClicked.Raise(); });
}

void ManagerDetailedView::OnShow() { _raised->SetActive(false); }

void ManagerDetailedView::Celebrate() {
    _raised->SetActive(false);
    _raised->SetActive(true);
    for (const Ref<Label>& number : {_levelText, _currentMultiplierText}) {
        ui::Bump(number->Owner());
    }
}

void ManagerDetailedView::SetManagerName(std::string_view name) { _titleView->SetText(name); }

void ManagerDetailedView::SetManagerType(ManagerCardType type) {
    ShowOnly(_cardTypeIcons, type);
    ShowOnly(_cardBackgrounds, type);
}

void ManagerDetailedView::SetManagerIcon(std::string_view picture, ManagerCardType type) {
    const bool isPerson = type == ManagerCardType::Manager;
    _managerIcon->Owner().SetActive(isPerson);
    _deviceAnimalIcon->Owner().SetActive(!isPerson);
    (isPerson ? _managerIcon : _deviceAnimalIcon)->SetPicture(picture);
}

void ManagerDetailedView::SetBuildingType(std::string_view text) { _farmText->SetText(text); }
void ManagerDetailedView::SetFarmIcon(std::string_view picture) { _farmIcon->SetPicture(picture); }
void ManagerDetailedView::SetLevel(int level) { _levelText->SetText(std::to_string(level)); }

void ManagerDetailedView::SetMultipliers(float current, float next) {
    _currentMultiplierText->SetText("x" + ToText(current));
    _nextMultiplierText->SetText("x" + ToText(next));
    _nextIncome->SetActive(next != current);  // the first level adds nothing
}

void ManagerDetailedView::SetCountCards(int current, int required) {
    const std::string cards = std::to_string(current) + "/" + std::to_string(required);
    _countCardsText->SetText(current >= required ? "<style=good>" + cards + "</style>" : cards);
    shell::FillProgress(*_fill,
                        required > 0 ? static_cast<float>(current) / static_cast<float>(required) : 1);
    if (_particleOnAvailableUpgrade) {
        _particleOnAvailableUpgrade->SetActive(current >= required);
    }
}

void ManagerDetailedView::SetMaxLevel() {
    _countCardsText->SetTerm("Status/Max");
    _nextIncome->SetActive(false);
    shell::FillProgress(*_fill, 1);
    if (_particleOnAvailableUpgrade) {
        _particleOnAvailableUpgrade->SetActive(false);
    }
}

void ManagerDetailedView::SetPriceLabel(std::string_view text) {
    _price.Drop();
    _upgradeBtnPriceText->SetText(text);
}

void ManagerDetailedView::AwaitPriceLabel(const Promise<std::string>& text) {
    const std::string upgrade = Owner().OnStage().looks->texts.Translate("Shop/upgrade");
    _price.Await(text, [this, upgrade](const std::string& price) {
        _upgradeBtnPriceText->SetText(upgrade + " " + price);
    });
}

void ManagerDetailedView::SetVisibleUpgradeBtn(bool isVisible) { _upgradeBtn->Owner().SetActive(isVisible); }
void ManagerDetailedView::SetAffordable(bool isAffordable) { _upgradeBtn->Owner().grey = !isAffordable; }

}  // namespace managers

template<>
Type Describe<managers::ManagerDetailedView>() {
    return Class<managers::ManagerDetailedView>("Managers.ManagerDetailedView");
}
