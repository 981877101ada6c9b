#include "chests/ChestView.h"

#include "engine/motion/Figure.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/WindowView.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace chests {

void ChestView::Visit(Fields& f) {
    f("openChestButton", _openChestButton)("collectButton", _collectButton);
    f("closedView", _closedView)("openedView", _openedView)("chestName", _chestName)("adText", _adText);
    f("glowContainer", _glowContainer)("burst", _burst)("chestTransform", _chestTransform);
    f("topChestPin", _topChestPin)("chestBottomPin", _chestBottomPin);
    f("duration", _duration)("targetPositions", _targetPositions);
    f("container", _container)("spawnPoint", _spawnPoint)("bgImage", _bgImage)("moves", _moves);
    f("minCountCardForAlignment", _minCountCardForAlignment);
    f("maxCountCardForAlignment", _maxCountCardForAlignment);
}

void ChestView::Created() {
    for (const std::unique_ptr<Object>& place : _targetPositions->Children()) {
        _targetPositionsList.emplace_back(*place);
    }
    std::ranges::sort(_targetPositionsList, {}, [](const Ref<Object>& place) { return place->name; });
    SetBgImage("");
    _openChestButton->clicked.Subscribe(life, [this] {
        _openChestButton->SetInteractable(false);
        openChestClicked.Raise();
    });
    _collectButton->clicked.Subscribe(life, [this] { collectClicked.Raise(); });
}

Promise<> ChestView::ShowAsync(bool showAdText) {
    CancelHiding();
    _adText->SetActive(showAdText);
    const Promise<> shown = Show();
    if (_moves) {
        _moves->Play("arrive", false, 0);
        _moves->Queue("wait", true);
    }
    return shown;
}

void ChestView::HideWithDelay(float delaySec) {
    SetCollectButtonState(false);
    _openChestButton->Owner().SetActive(false);
    _hideTween = Tween::Delay(Owner(), delaySec, [this] { Hide(); }).InRealTime();
}

void ChestView::ResetUI() {
    _move.Kill();
    MoveTowards(*_topChestPin, 0);
    _openChestButton->Owner().SetActive(true);
    _openChestButton->SetInteractable(true);
    _openedView->Hide(true);
    _closedView->Hide(true);
}

void ChestView::RemoveChest() {
    if (_chest) {
        Destroy(_chest->Owner());
    }
    _chest = nullptr;
}

void ChestView::AddGlow(Object& glow) { _glows.emplace_back(glow); }
void ChestView::RemoveGlow() {
    for (const Ref<Object>& glow : std::exchange(_glows, {})) {
        if (glow) {
            Destroy(*glow);
        }
    }
}

void ChestView::SetBgImage(std::string_view picture) {
    _bgImage->SetPicture(picture);
    _bgImage->Owner().SetActive(!picture.empty());
}
void ChestView::SetChestName(std::string_view text) { _chestName->SetText(text); }

void ChestView::SetChestClosedState() {
    _glowContainer->SetActive(true);
    _closedView->Show(false);
    _openedView->Hide(false);
    if (_chest) {
        _chest->SetOpen(false);
        _chest->Play("wait", true);
    }
    SetCollectButtonState(false);
}

Promise<> ChestView::MoveChest() {
    _glowContainer->SetActive(false);
    if (_moves) {
        _moves->Play("open", false, 0);
        _moves->Queue("rest", true);
    }
    if (_chest) {
        _chest->Play("sink", false);
    }
    MoveTowards(*_chestBottomPin, _duration);
    return _move.Finished();
}

// The chest then hangs from the same edge of the window as the pin, and follows it when the window is
// resized.
void ChestView::MoveTowards(const Object& pin, float seconds) {
    const Vec2 distance = _chestTransform->Position() - pin.Position();
    Place& place = _chestTransform->place;
    place.lower = pin.place.lower;
    place.upper = pin.place.upper;
    place.position = pin.place.position;
    if (seconds > 0) {
        place.position = place.position + distance;
        _move = Tween(MoveTo(*_chestTransform, pin.place.position, seconds));
    }
}

void ChestView::SetChestOpenState() {
    _closedView->Hide(false);
    _openedView->Show(false);
    if (_chest) {
        _chest->SetOpen(true);
        _chest->Play("open", false);
    }
}

void ChestView::SetCollectButtonState(bool isActive) { _collectButton->Owner().SetActive(isActive); }

void ChestView::GiveCard() {
    if (_chest) {
        _chest->Play("give", false);
    }
}
void ChestView::Rest() {
    if (_chest) {
        _chest->Play("rest", true);
    }
}

std::vector<Vec2> ChestView::GetTargetPositions(int count) {
    const bool isFew =
        count <= _minCountCardForAlignment && _minCountCardForAlignment <= _maxCountCardForAlignment;
    const int first = isFew ? _minCountCardForAlignment : 0;
    const int all = static_cast<int>(_targetPositionsList.size());
    const auto placeOf = [this](int i) {
        return _targetPositionsList[static_cast<std::size_t>(i)]->WorldPosition();
    };
    std::vector<Vec2> places;
    for (int i = first; i < std::min(first + count, all); ++i) {
        places.push_back(placeOf(i));
    }
    // The last row may be short: then its cards move over to the middle.
    int next = first + static_cast<int>(places.size());
    Vec2 missing;
    for (; !places.empty() && next < all && std::abs(placeOf(next).y - places.back().y) < 1; ++next) {
        missing = placeOf(next) - places.back();
    }
    const float row = places.empty() ? 0 : places.back().y;
    for (Vec2& place : places) {
        if (std::abs(place.y - row) < 1) {
            place.x += missing.x / 2;
        }
    }
    return places;
}

}  // namespace chests

template<>
Type Describe<chests::ChestView>() {
    return Class<chests::ChestView>("Chests.ChestView");
}
