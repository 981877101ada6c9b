#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/stage/Component.h"

#include <string>
#include <string_view>
#include <vector>

class Fields;
class IClipPlayer;

// The moving part of a window: it comes in, goes out and reports its progress. If the object of a modal
// window has clips for this, they move it, see Window.anim. The object is inactive while the window is
// hidden. Callers that wait for a movement always hear of its end: a last report comes at 0, at 1, when the
// window turns back half-way, and when the object is switched off or destroyed.
class WindowView final : public Component {
public:
    enum class State { NotVisible, Showing, Visible, Hiding };
    enum class Style { Pop, Rise, Fade };

    explicit WindowView(bool isModal = false) : modal(isModal) {}

    static constexpr const char* defaultCategory = "General";
    static constexpr const char* defaultName = "Unnamed";

    std::string category = defaultCategory;
    std::string viewName = defaultName;
    Style style = Style::Pop;
    bool modal;         // darkens everything behind it; taps that were on their way there come too late
    float dark = .66f;  // how dark it gets behind the window, from 0 to 1

    void Visit(Fields& f);

    // Done when the window has arrived, or has turned back half-way. `isKnown`: the player had only left it
    // for another one.
    Promise<> Show(bool instant, bool isKnown = false);
    Promise<> Hide(bool instant);

    State GetState() const { return _state; }
    float Progress() const { return _progress; }  // 0 hidden, 1 shown
    Signal<float> progressed;

    // All that share category and name on the same stage, this one included; they are shown and hidden
    // together.
    std::vector<WindowView*> SameViews() const;

private:
    void Created() override;
    void Disabled() override;
    void Destroyed() override;
    void Update(float deltaTime) override;

    void Set(State state, float progress);
    void Pose() const;
    IClipPlayer* FindMoves() const;
    void Play(std::string_view clip) const;

    State _state = State::NotVisible;
    float _progress = 0;
    bool _isKnown = false;
    State _told = State::NotVisible;
    Deferred<> _arrival;  // completed when the current movement ends
};
