#include "engine/stage/Loop.h"

#include "engine/core/Clock.h"
#include "engine/core/Expect.h"
#include "engine/core/Frame.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/DisplayLoss.h"
#include "engine/device/Window.h"
#include "engine/draw/Canvas.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Layout.h"
#include "engine/stage/Stage.h"
#include "engine/stage/TextField.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <utility>

namespace {

constexpr float longestFrame = .1f;    // after a stall the game goes on where it was
constexpr int frameMilliseconds = 16;  // the frame rate (FPS) is limited to 60 per second
constexpr int slowMilliseconds = 40;   // saves battery and processor when nothing has moved for some frames
constexpr int stillAfter = 30;         // frames without any movement
constexpr float watchedFor = 3;  // seconds after a touch; without a graphics card, frames are slow after that
constexpr int hiddenMilliseconds = 1000;  // while nobody sees the window

class SleepWatch {
public:
    double Seconds() {  // that the device slept since the last call
        const Duration now = _clock.SinceBoot();
        const double passed = (now - std::exchange(_last, now)).TotalSeconds();
        constexpr double longestStall = 30;  // no frame takes that long
        return passed > longestStall ? passed : 0;
    }

private:
    DeviceClock _clock;
    Duration _last = _clock.SinceBoot();
};

bool BesideScreen(const Seen& seen) {
    constexpr float reach = 100;  // letters stick out of their room, and so does anything that turns
    const Rect room = Bounds(seen.toScreen, seen.object->Bounds());
    const Rect& clip = seen.clip;
    return room.Right() < clip.x - reach || room.x > clip.Right() + reach || room.Top() < clip.y - reach ||
           room.y > clip.Top() + reach;
}

// The borders of a wide window show only the background, and the shade that lies over everything.
Rect ClipOf(const Seen& seen, const Graphic& graphic) {
    Rect clip = seen.clip;
    if (graphic.Plain() && clip.x <= 0 && clip.width >= designSize.x) {
        constexpr float widest = 4000;
        clip.x -= widest;
        clip.width += 2 * widest;
    }
    return clip;
}

void DrawAll(const Sight& sight, Canvas::Brush& brush) {
    const std::vector<Seen>& all = sight.All();
    for (std::size_t i = 0; i < all.size(); ++i) {
        const Seen& seen = all[i];
        Graphic& graphic = *seen.object->GetGraphic();
        // Everything is drawn once, so that its art is ready when the camera gets there.
        if (std::exchange(graphic.drawn, true) && !graphic.Roams() && BesideScreen(seen)) {
            continue;
        }
        const bool ui = i >= sight.UiBegins();
        brush.Place(seen.toScreen, ui ? ClipOf(seen, graphic) : seen.clip, seen.alpha, seen.grey, ui);
        graphic.Show(brush, seen.object->Bounds());
    }
}

}  // namespace

Loop::Loop(Clock& clock, Stage& stage, Canvas& canvas, Window* window)
    : _clock(clock), _stage(stage), _canvas(canvas), _window(window) {
    _stage.cameras = &cameras;
    _stage.frontChanges.Subscribe(_life, [this](bool isNew) { touch.FrontChanges(isNew); });
    back.Subscribe(_life, [this] {
        Layout();
        touch.PressBack(_sight);
    });
    SetScreen(window ? window->Pixels()
                     : Vec2i{static_cast<int>(designSize.x), static_cast<int>(designSize.y)});
}

// The whole design always fits, and a taller screen shows more. A wider one doesn't: the game keeps the shape
// of a phone, with nothing but the background on both sides.
void Loop::SetScreen(Vec2i pixels) {
    const Vec2 size{static_cast<float>(std::max(pixels.x, 1)), static_cast<float>(std::max(pixels.y, 1))};
    _stage.window = size;
    const float scale = std::min(size.x / designSize.x, size.y / designSize.y);
    const float border = std::floor((size.x - designSize.x * scale) / 2);
    cameras.SetScreen({designSize.x, size.y / scale});
    _fromWindow = Matrix::Move({-border / scale, 0}) * Matrix::Scale(size / scale);
    _canvas.Resize(pixels, scale, static_cast<int>(border));
}

void Loop::Run() {
    using Time = std::chrono::steady_clock;
    _running = true;
    OnDisplayLoss([this] { closing.Raise(); });
    SleepWatch sleep;
    Time::time_point last = Time::now();
    int wait = 0;
    float untouched = 0;
    std::deque<WindowEvent> events;
    while (_running) {
        const bool wasInSight = !_window->IsHidden();  // if not, the game knows that the player left
        for (const WindowEvent& event : _window->Wait(events.empty() ? wait : 0)) {
            events.push_back(event);
        }
        untouched = events.empty() && touch.Fingers().empty() ? untouched : 0;
        Handle(events);
        const Time::time_point now = Time::now();
        const float seconds = std::chrono::duration<float>(now - last).count();
        last = now;
        const double slumber = sleep.Seconds();
        if (_window->IsHidden()) {
            EndFrame();  // answers still arrive, and saves are finished
            wait = hiddenMilliseconds;
            continue;
        }
        if (wasInSight && slumber > 0) {
            slept.Raise(slumber);
        }
        Step(CatchUp(seconds));
        const auto spent = [now] {
            return static_cast<int>(std::chrono::duration<float, std::milli>(Time::now() - now).count());
        };
        untouched += seconds;
        const bool fast = _still < stillAfter && (_window->Renderer() || untouched < watchedFor);
        const int frame = fast ? frameMilliseconds : slowMilliseconds;
        _rehearsal.Continue(_canvas, static_cast<float>(frame - spent()) / 1000);
        wait = std::max(0, frame - spent());
    }
    OnDisplayLoss({});
    closing.Raise();
    EndFrame();
}

// The player sees what a tap has changed only after the frame, so the next tap waits for that.
void Loop::Handle(std::deque<WindowEvent>& events) {
    bool lifted = false;
    while (!events.empty() && !(lifted && events.front().kind == WindowEvent::Kind::Down)) {
        lifted |= events.front().kind == WindowEvent::Kind::Up;
        Handle(events.front());
        events.pop_front();
    }
}

// The text field being edited takes the keys.
bool Loop::Write(const WindowEvent& event) {
    TextField* const field = _stage.writtenIn.Get();
    if (field && event.kind == WindowEvent::Kind::Text) {
        field->Type(event.text);
    } else if (field && event.kind == WindowEvent::Kind::Back) {
        field->End();
    }
    return field && (event.kind == WindowEvent::Kind::Back || event.kind == WindowEvent::Kind::Key);
}

void Loop::Handle(const WindowEvent& event) {
    if (Write(event)) {
        return;
    }
    const Vec2 place = _fromWindow * event.place;
    switch (event.kind) {
        case WindowEvent::Kind::Down:
            touch.Down(event.finger, place, _sight);
            break;
        case WindowEvent::Kind::Move:
            touch.Move(event.finger, place);
            break;
        case WindowEvent::Kind::Up:
            touch.Up(event.finger, _sight);
            break;
        case WindowEvent::Kind::Wheel:
            touch.Wheel(place, event.steps, _sight);
            break;
        case WindowEvent::Kind::Back:
            back.Raise();
            break;
        case WindowEvent::Kind::Key:
            keyReleased.Raise(event.key);
            break;
        case WindowEvent::Kind::Text:
            break;  // no field is being edited
        case WindowEvent::Kind::Resized:
            SetScreen(_window->Pixels());
            break;
        case WindowEvent::Kind::Uncovered:
            _canvas.Lost();
            break;
        case WindowEvent::Kind::Hidden:
            paused.Raise(true);
            break;
        case WindowEvent::Kind::Shown:
            paused.Raise(false);
            break;
        case WindowEvent::Kind::Focused:
            focused.Raise(true);
            break;
        case WindowEvent::Kind::Unfocused:
            touch.LetGo();
            focused.Raise(false);
            break;
        case WindowEvent::Kind::Close:
            Quit();
            break;
    }
}

// The display doesn't always report that nobody sees the window, as when it is minimised or covered. Instead
// it keeps a picture waiting for up to a second, and the farm has to go on meanwhile. Returns the time that
// is left for the next frame.
float Loop::CatchUp(float realSeconds) {
    constexpr float step = slowMilliseconds / 1000.f;
    if (_canvas.Held() > longestFrame) {
        for (float held = std::min(_canvas.Held(), realSeconds); held > step; held -= step) {
            Step(step, false);
            realSeconds -= step;
        }
    }
    return realSeconds;
}

void Loop::Step(float realSeconds, bool shown) {
    const float seconds = std::min(realSeconds, longestFrame);
    const float gameSeconds = seconds * timeScale;
    _stage.Update(gameSeconds);
    ticked.Raise(gameSeconds);
    _clock.Step(realSeconds, realSeconds > 0 ? gameSeconds / realSeconds : 1);
    _stage.animators.Step({gameSeconds, realSeconds});
    _stage.tweens.Step({gameSeconds, realSeconds});
    _stage.LateUpdate(gameSeconds);
    lateTicked.Raise(gameSeconds);
    shown ? Draw() : Layout();
    touch.EndFrame(seconds);  // capped: the player sees the changes of a long frame only after it
    _stage.FreeDestroyed();
    EndFrame();  // what this destroys is still in sight, and stays in memory until the next frame is drawn
}

void Loop::Rehearse(const Scene& scene) {
    _rehearsal.Add(scene.ui, 1);
    _rehearsal.Add(scene.overlay, 1);
    _rehearsal.Add(scene.world, cameras.world.ToScreen().right.x);
}

void Loop::Layout() {
    ::Layout layout(safeArea);
    const Rect screen = Rect::Around({}, cameras.ui.screen);
    for (const Scene* scene : _stage.Scenes()) {
        layout.Arrange(scene->world, {});
        layout.Arrange(scene->ui, screen);
        layout.Arrange(scene->overlay, screen);
    }
    if (layout.ChangedSizes()) {
        _stage.LayoutDone();
    }
    _sight.Look(_stage, cameras);
}

void Loop::Draw() {
    Layout();
    const bool changed = _canvas.Frame(background, [this](Canvas::Brush& brush) { DrawAll(_sight, brush); });
    _still = changed ? 0 : _still + 1;
}

Object* Loop::Find(std::string_view path) const {
    const std::vector<Scene*>& scenes = _stage.Scenes();
    for (const auto inactive : {Object::Inactive::Skip, Object::Inactive::Include}) {
        for (std::size_t i = scenes.size(); i-- > 0;) {
            for (const Object* root : {&scenes[i]->overlay, &scenes[i]->ui, &scenes[i]->world}) {
                if (Object* found = root->FindObject(path, inactive)) {
                    return found;
                }
            }
        }
    }
    return nullptr;
}

Object& Loop::Require(std::string_view path) const {
    if (Object* found = Find(path)) {
        return *found;
    }
    Fail("There is no object " + std::string(path) + ".");
}

std::string Loop::Text(std::string_view path) const {
    const Object* object = Find(path);
    const Label* label = object && object->ActiveInHierarchy() ? object->FindInChildren<Label>() : nullptr;
    return label ? label->Text() : "";
}

Loop::Tapped Loop::Tap(std::string_view path) {
    Layout();
    const Object* wanted = Find(path);
    const auto& all = _sight.All();
    const auto seen =
        std::find_if(all.begin(), all.end(), [&](const Seen& one) { return one.object == wanted; });
    if (seen == all.end()) {
        return {false, wanted ? "it is not in sight" : "there is no such object"};
    }
    const Vec2 place = seen->toScreen * wanted->Bounds().Center();
    const Object* hit = Touch::Hit(_sight, place);
    for (const Object* object = hit; object != wanted; object = object->Parent()) {
        if (!object) {
            return {false, hit ? hit->Path() : "nothing stops a finger there"};
        }
    }
    TapAt(place);
    return {true, ""};
}

void Loop::TapAt(Vec2 place) {
    constexpr int finger = -1;
    Layout();  // what was last in sight may be gone
    touch.Down(finger, place, _sight);
    Step(1 / 60.f);
    touch.Up(finger, _sight);
    Step(1 / 60.f);
}

// The window doesn't show this frame: the caller may have turned a camera off for the picture.
Bitmap Loop::Picture() {
    Layout();
    _canvas.FrameAside(background, [this](Canvas::Brush& brush) { DrawAll(_sight, brush); });
    return _canvas.Picture();
}
