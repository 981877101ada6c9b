#pragma once

#include "chests/ChestVisualView.h"
#include "engine/motion/Tween.h"
#include "shell/UIWindow.h"

#include <array>
#include <vector>

class Button;
class Label;

namespace chests {

// The opening of a chest: it waits closed for a tap, sinks, opens, and deals cards to their places.
class ChestView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> collectClicked;
    Signal<> openChestClicked;  // once for each chest

    Promise<> ShowAsync(bool showAdText);
    void CancelHiding() { _hideTween.Kill(); }
    void HideWithDelay(float delaySec);

    void ResetUI();
    void AddChest(ChestVisualView& chest) { _chest = chest; }
    void RemoveChest();
    void AddGlow(Object& glow);  // which stands in one of GlowContainers
    void RemoveGlow();
    void SetBgImage(std::string_view picture);  // "" for none
    void SetChestName(std::string_view text);

    void SetChestClosedState();
    Promise<> MoveChest();
    void SetChestOpenState();
    void SetCollectButtonState(bool isActive);
    void GiveCard();  // the chest throws one
    void Rest();      // it has thrown the last

    // Where that many cards lie, with centred rows.
    std::vector<Vec2> GetTargetPositions(int count);

    Object& ChestTransform() const { return *_chestTransform; }
    // Behind the closed chest, and behind the lid when it flies up.
    std::array<Object*, 2> GlowContainers() const { return {_glowContainer.Get(), _burst.Get()}; }
    Object& Container() const { return *_container; }
    Object& CardSpawnPoint() const { return *_spawnPoint; }

private:
    void Created() override;
    void MoveTowards(const Object& pin, float seconds);

    Ref<Button> _openChestButton;
    Ref<Button> _collectButton;
    Ref<WindowView> _closedView;
    Ref<WindowView> _openedView;
    Ref<Label> _chestName;
    Ref<Object> _adText;
    Ref<Object> _glowContainer;
    Ref<Object> _burst;
    Ref<Object> _chestTransform;
    Ref<Object> _topChestPin;
    Ref<Object> _chestBottomPin;
    float _duration = .48f;  // seconds in which the chest sinks before it opens
    Ref<Object> _targetPositions;
    Ref<Object> _container;
    Ref<Object> _spawnPoint;
    Ref<Graphic> _bgImage;
    OptionalRef<Figure> _moves;
    int _minCountCardForAlignment = 3;
    int _maxCountCardForAlignment = 6;

    std::vector<Ref<Object>> _targetPositionsList;  // sorted by name
    Tween _hideTween;
    Tween _move;
    std::vector<Ref<Object>> _glows;
    Ref<ChestVisualView> _chest;
};

}  // namespace chests
