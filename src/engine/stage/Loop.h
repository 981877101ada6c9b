#pragma once

#include "engine/core/Color.h"
#include "engine/core/Signal.h"
#include "engine/draw/Bitmap.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Rehearsal.h"
#include "engine/stage/Sight.h"
#include "engine/stage/Touch.h"

#include <deque>
#include <string>
#include <string_view>

class Canvas;
class Clock;
class Stage;
struct Scene;
class Window;
struct WindowEvent;

// Leads everything through a frame, in this order: touch, components, ticks, flows, animators, tweens, late
// ticks, layout, drawing, and finally whatever waited for the end of the frame. With a window it runs by
// itself; tests and pictures step it by hand.
class Loop {
public:
    Loop(Clock& clock, Stage& stage, Canvas& canvas, Window* window);

    void Run();  // until the window is closed or Quit is called
    void Quit() { _running = false; }
    void Step(float realSeconds) { Step(realSeconds, true); }

    float timeScale = 1;                 // how fast the game runs; 0 makes animals and carts stand still
    Color background = "#7FC242"_color;  // behind everything, and on both sides of a wide window
    Insets safeArea;                     // the edges that buttons keep clear of, such as a phone's notch

    Cameras cameras;
    Touch touch;
    const Sight& InSight() const { return _sight; }
    void Layout();  // at once, for callers that need the place of something they have just changed

    // Uses the time that frames leave over to draw what is hidden in the scene, so that no window stalls the
    // game when it is opened for the first time.
    void Rehearse(const Scene& scene);

    Signal<float> ticked;      // for the game's rules; in seconds of the game
    Signal<float> lateTicked;  // after everything that moves: for the camera
    Signal<> back;             // the key that leads back: Escape
    Signal<char> keyReleased;  // any other key, as a lower-case letter; for developers
    Signal<bool> paused;       // the player left, or came back: the window was minimised, the device slept
    Signal<double> slept;      // the device slept for this many seconds while the window was in sight
    Signal<bool> focused;      // the player turned to the window, or to another one
    Signal<> closing;          // the last call before the end

    // To act as a player would, and to find what a player would see.
    void SetScreen(Vec2i pixels);
    struct Tapped {
        bool hit;
        std::string blockedBy;  // the path of what lies over it
    };
    Tapped Tap(std::string_view path);              // levels of the path may be left out
    void TapAt(Vec2 place);                         // in logical units, from the lower left corner
    Object* Find(std::string_view path) const;      // an active one if there are several
    Object& Require(std::string_view path) const;   // the same, but fails when there is none
    std::string Text(std::string_view path) const;  // of a label in sight
    Bitmap Picture();

private:
    float CatchUp(float realSeconds);
    void Step(float realSeconds, bool shown);
    void Handle(std::deque<WindowEvent>& events);
    void Handle(const WindowEvent& event);
    bool Write(const WindowEvent& event);
    void Draw();

    Clock& _clock;
    Stage& _stage;
    Canvas& _canvas;
    Window* _window;
    Sight _sight;
    Rehearsal _rehearsal;
    Matrix _fromWindow;  // from fractions of the window to places on the screen
    bool _running = false;
    int _still = 0;  // frames since something changed on the screen
    Lifetime _life;
};
