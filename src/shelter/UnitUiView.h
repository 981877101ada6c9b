#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

class Button;
class Graphic;
class Label;
class Views;

namespace shelter {

class Unit;
class UnitShopController;
class UnitsController;

// Buys levels of a unit, and goes on while a finger rests on it, faster and faster: see `UnitUi.view`.
class BuyButtonView final : public Component {
public:
    void Visit(Fields& f);

    void Show(const Unit& unit, const UnitShopController& shop);

    Signal<> pressed;  // for each purchase

private:
    void Created() override;
    void Update(float deltaTime) override;
    void BeginRepeating();
    void ShowPurchase(const Unit& unit, int levels);

    Ref<Button> _button;
    Ref<Label> _damageBlock;  // what the levels add
    Ref<Object> _buyBlock;
    Ref<Object> _maxBlock;
    Ref<Label> _price;
    // How fast a held button buys upgrades again and again: the first pause, in seconds, and how it gets
    // shorter.
    float _pressActionsInterval = 0;
    float _pressActionsIntervalDecreaseRatio = 1;
    float _minPressActionsInterval = 0;

    bool _repeats = false;
    float _interval = 0;
    float _sinceLastAction = 0;
};

// How far a unit has come in its present stage, and how far the next purchase would bring it.
class LevelProgressBarView final : public Component {
public:
    void Visit(Fields& f);

    void Show(const Unit& unit, int levelsToBuy);

private:
    Ref<Object> _stageBar;
    Ref<Object> _stageAfterPurchaseBar;
    Ref<Label> _levels;
    Ref<Object> _maxed;
};

// A unit in the shop.
class UnitUiView final : public Component {
public:
    void Visit(Fields& f);

    void AssignUnit(const Unit& unit);
    void Show(const UnitShopController& shop);

    BuyButtonView& BuyButton() const { return *_buyButton; }

private:
    Ref<Graphic> _icon;
    Ref<Label> _name;
    Ref<Label> _damage;
    Ref<Label> _baseDamage;  // of one that isn't bought yet, in the place of the bar
    Ref<BuyButtonView> _buyButton;
    Ref<LevelProgressBarView> _levelProgressBar;
    const Unit* _unit = nullptr;
};

// All units in the shop.
class UnitsUiView final : public Component {
public:
    void Visit(Fields& f) { f("template", _template); }

    void UpdateViews(UnitsController& units, Views& views);
    const std::vector<Ref<UnitUiView>>& Rows() const { return _rows; }  // in the order of the units

private:
    std::string _template;
    std::vector<Ref<UnitUiView>> _rows;
};

}  // namespace shelter
