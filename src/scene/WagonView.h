#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

class Animator;

namespace scene {

class GameEventFX;
class ProductionAccumulateView;

enum class Direction { RightDown, RightUp, LeftUp, LeftDown };

// The donkey and its cart, which face the way they move.
class DonkeyViewController final : public Component, public IProductionAccumulatedView {
public:
    void Visit(Fields& f);

    void SetMovingState(bool isMoving);
    bool IsMoving() const { return _isMoving; }
    void SetCollectingState(bool isCollecting);
    void SetDirection(Direction direction);
    Direction GetDirection() const { return _direction; }

    void UpdateAccumulatedView(double fullness) override;

private:
    void Created() override;
    void LateUpdate(float deltaTime) override;

    Ref<Animator> _down;  // faces right; the other side is mirrored
    Ref<Animator> _up;
    Direction _direction = Direction::RightDown;
    Vec2 _prevPosition;
    bool _isMoving = false;
    bool _isCollecting = false;
};

// The bar above the cart: how full it is. An empty cart has none.
class WagonProductionView final : public Component {
public:
    void Visit(Fields& f);

    void SetLoadingLimitProduction(double fullness);  // from 0 to 1

private:
    void Created() override;

    Ref<Object> _rootProgressBar;
    Ref<Object> _fillRect;
    bool _isLoaded = false;
};

// The cart as a whole, for the rules.
class WagonView final : public Component {
public:
    void Visit(Fields& f);

    DonkeyViewController& Donkey() const { return *_donkeyViewController; }
    WagonProductionView& ProductionView() const { return *_wagonProductionView; }
    ProductionAccumulateView& AccumulateView() const { return *_productionAccumulateView; }
    GameEventFX& EventFx() const { return *_gameEventFx; }

private:
    Ref<DonkeyViewController> _donkeyViewController;
    Ref<WagonProductionView> _wagonProductionView;
    Ref<ProductionAccumulateView> _productionAccumulateView;
    Ref<GameEventFX> _gameEventFx;
};

}  // namespace scene
