#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/stage/Component.h"

#include <string_view>
#include <utility>

class WindowView;

namespace shell {

enum class UIShowFlags {
    None = 0,
    New = 1,  // to the player: it comes in front of the others, and fewer taps count at first (LateTaps)
    Instant = 2,
};
constexpr UIShowFlags operator|(UIShowFlags a, UIShowFlags b) { return UIShowFlags(int(a) | int(b)); }
constexpr bool operator&(UIShowFlags a, UIShowFlags b) { return int(a) & int(b); }

// A window, or another part of the screen that comes and goes. The view file says what it looks like:
//
//     Frame title=Window/RateUs/Title size=492,400
//       + RateUsView closeableView=self
//       label description rect=30,90,432,120 wrap
//       Button btRate look=green term=Window/RateUs/Rate rect=114,300,264,78
//
// Its class lists the objects that the game writes into and those that can be tapped. Each field finds the
// object of the same name:
//
//     #include "engine/stage/ViewFiller.h"
//     #include "shell/UIWindow.h"
//
//     class RateUsView final : public shell::UIWindow {
//     public:
//         void Visit(Fields& f);  // f("closeableView", closeableView)("btRate", btRate)...
//         bool IsModalWindow() const override { return true; }
//         void SetDescription(std::string_view text) { _description->SetText(text); }
//
//         Ref<shell::CloseableView> closeableView;
//         Ref<Button> btRate;
//
//     private:
//         Ref<Label> _description;
//     };
//
//     template<> Type Describe<RateUsView>() { return Class<RateUsView>("Ui.RateUsView"); }
//
// Others reach it through a ViewContainer<RateUsView>.
class UIWindow : public Component {
public:
    static constexpr std::string_view rootTag = "WindowRoot";  // only objects with it come to the front

    // Whether the window keeps the player from the rest of the game; everything behind it is then dark.
    virtual bool IsModalWindow() const = 0;

    // Done when the window is fully shown, or was hidden half-way.
    Promise<> Show(UIShowFlags flags = UIShowFlags::New);
    Promise<> Show(bool isGoingBack);  // when going back, it isn't new
    Promise<> Hide(bool instant = false);

    // When a notice follows a window, the window closes this many seconds later, behind the notice: so the
    // valley stays dark between the two.
    static constexpr float noticeStands = .4f;

    Signal<> hidden;  // after each Hide, also when there was nothing to see

    bool IsVisible() const;  // fully, not on its way

    // How the window comes and goes. Unless its view file says otherwise, it grows from its middle.
    WindowView& View() const;

protected:
    // Called before the window comes and before it goes; the calls strictly alternate.
    virtual void OnShow() {}
    virtual void OnHide() {}

private:
    template<class F>
    Promise<> MoveAll(const F& move) const;

    mutable Ref<WindowView> _view;
    bool _isShowCalled = false;
};

// A window that is shown with a payload.
template<class Payload>
class PayloadedUIWindow : public UIWindow {
public:
    using UIWindow::Show;
    Promise<> Show(Payload payload) {
        OnShow(std::move(payload));
        return Show();
    }

protected:
    virtual void OnShow(Payload payload) = 0;  // every time, also while it is visible

private:
    void OnShow() final {}
};

}  // namespace shell
