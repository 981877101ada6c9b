#pragma once

#include "engine/core/Color.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "persistence/ShelterMiniGameState.h"

#include <vector>

class Button;
class Label;

namespace shelter {

class UnitsController;

// The player's money in the shelter.
class EconomyView final : public Component {
public:
    void Visit(Fields& f);

    void Show(double money);

    Object& Coin() const { return *_coin; }  // new coins fly to it
    void Receive();                          // a coin has arrived

private:
    void Created() override;

    Ref<Label> _money;
    Ref<Object> _coin;
};

// The damage that all units do together per second. While it is multiplied, a flame burns.
class UnitsDamageView final : public Component {
public:
    void Visit(Fields& f);

    void Show(const UnitsController& units);

private:
    void Created() override { _flameScale = _boostEffect->scale; }
    void Flicker();

    Ref<Label> _damage;
    Ref<Object> _boostEffect;
    Vec2 _flameScale;
    Tween _flicker;
};

// How many levels one purchase brings; a tap changes it.
class ShopBuyModeView final : public Component {
public:
    void Visit(Fields& f);

    void Show(persistence::ShopBuyMode mode);

    Ref<Button> switchButton;

private:
    Ref<Label> _mode;
    std::vector<Ref<Object>> _dots;  // one for each mode
    Color _currentColor;
    Color _otherColor;
};

}  // namespace shelter
