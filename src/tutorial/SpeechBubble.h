#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <string>
#include <vector>

class Button;
class Label;

namespace tutorial {

struct Speech {
    std::vector<std::string> terms;  // one after another
    bool tapToContinue = false;      // after each; else it goes on as soon as all is written
    bool tapDelay = false;           // no tap counts in the first two seconds
};

// Where figures of the tutorial speak: the letters come one by one, and a tap brings all of them.
class SpeechBubble : public Component {
public:
    static constexpr float lettersPerSecond = 80;    // how fast a dialogue is typed
    static constexpr float minDelayForAllowTap = 2;  // in seconds, since the bubble appeared

    // Done after the last text, which stays.
    Promise<> Say(Lifetime& speech, Speech what);
    void HideBubble();

    Signal<> ticked;         // every few letters
    Signal<bool> isWriting;  // whether letters are coming

protected:
    void Visit(Fields& f);
    void Created() override;
    void MoveTo(Vec2 center);  // on the screen, from its lower left corner

private:
    void Update(float deltaTime) override { _shownFor += deltaTime; }
    void Appear(const Speech& what);
    Promise<> Write(const std::string& term);
    void Tapped();

    Ref<Label> _bubbleText;
    Ref<Button> _button;
    Ref<Label> _tapToContinue;
    float _shownFor = 0;
    Tween _writing;
    int _ticks = 0;
    Deferred<> _tap;
};

}  // namespace tutorial
