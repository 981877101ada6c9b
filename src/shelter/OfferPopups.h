#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace shell {
class CloseableView;
class IAssetProvider;
}  // namespace shell

namespace ui {
class PaymentButtons;
}

namespace shelter {

class IAdBonus;

// The icon of something offered for a video. It goes away after a while.
class ShelterOfferItemView final : public Component {
public:
    void Visit(Fields& f);

    void SetIcon(std::string_view picture);
    void UpdateLeaveAvailableTime(float part);

    Ref<Button> button;

private:
    void Created() override;

    Ref<Graphic> _icon;
    Ref<Object> _shine;
    Ref<Object> _timeBar;
};

// The bonus that the player has got, for as long as it lasts.
class ActiveOfferBonusView final : public Component {
public:
    void Visit(Fields& f);

    void SetIcon(std::string_view picture);
    void SetTime(double seconds);

private:
    Ref<Graphic> _icon;
    Ref<Label> _timer;
};

// Says what a video brings.
class SimpleOfferPopup : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    virtual void Initialize(const IAdBonus& offer, shell::IAssetProvider& assets);

    Ref<shell::CloseableView> closeable;
    Ref<ui::PaymentButtons> buttons;

private:
    Ref<Graphic> _picture;
    OptionalRef<Label> _factor;
    Ref<Label> _description;
};

// The same for coins, with their number.
class OfflineRewardOfferPopup final : public SimpleOfferPopup {
public:
    void Visit(Fields& f);

    void Initialize(const IAdBonus& offer, shell::IAssetProvider& assets) override;

private:
    Ref<Label> _reward;
};

}  // namespace shelter
