#include "engine/stage/Loop.h"

#include "engine/core/Clock.h"
#include "engine/core/Frame.h"
#include "engine/device/DisplayLoss.h"
#include "engine/device/Window.h"
#include "engine/draw/Canvas.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Layout.h"
#include "engine/stage/Stage.h"

#include <algorithm>
#include <chrono>

namespace {

constexpr float designWidth = 540;
constexpr float designHeight = 960;
constexpr float longestFrame = .1f;  // after a stall the game goes on where it was
constexpr int frameMilliseconds = 16;
constexpr int slowMilliseconds = 32;  // when nothing has moved for some frames, or without a graphics card
constexpr int stillAfter = 30;
constexpr int hiddenMilliseconds = 500;

}  // namespace

Loop::Loop(Clock& clock, Stage& stage, Canvas& canvas, Window* window)
    : _clock(clock), _stage(stage), _canvas(canvas), _window(window) {
    _stage.cameras = &cameras;
    SetScreen(window ? window->Pixels()
                     : Vec2i{static_cast<int>(designWidth), static_cast<int>(designHeight)});
}

// The design always fits whole; what a wider or higher screen has beyond it belongs to the interface too.
void Loop::SetScreen(Vec2i pixels) {
    const Vec2 size{static_cast<float>(std::max(pixels.x, 1)), static_cast<float>(std::max(pixels.y, 1))};
    _stage.window = size;
    const float scale = std::min(size.x / designWidth, size.y / designHeight);
    cameras.SetScreen(size / scale);
    _canvas.Resize(pixels, scale);
}

void Loop::Run() {
    using Time = std::chrono::steady_clock;
    const bool fast = _window->HasCard();
    _running = true;
    OnDisplayLoss([this] { closing.Raise(); });
    Time::time_point last = Time::now();
    int wait = 0;
    while (_running) {
        for (const WindowEvent& event : _window->Wait(wait)) {
            Handle(event);
        }
        const Time::time_point now = Time::now();
        const float seconds = std::chrono::duration<float>(now - last).count();
        last = now;
        if (_window->IsHidden()) {
            EndFrame();  // answers still arrive, and saves are finished
            wait = hiddenMilliseconds;
            continue;
        }
        Step(seconds);
        const auto spent = std::chrono::duration_cast<std::chrono::milliseconds>(Time::now() - now).count();
        const int frame = fast && _still < stillAfter ? frameMilliseconds : slowMilliseconds;
        wait = std::max(0, frame - static_cast<int>(spent));
    }
    OnDisplayLoss({});
    closing.Raise();
    EndFrame();
}

void Loop::Handle(const WindowEvent& event) {
    const Vec2 place = event.place * cameras.ui.screen;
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
            focused.Raise(false);
            break;
        case WindowEvent::Kind::Close:
            Quit();
            break;
    }
}

void Loop::Step(float realSeconds) {
    const float gameSeconds = std::min(realSeconds, longestFrame) * timeScale;
    _stage.Update(gameSeconds);
    ticked.Raise(gameSeconds);
    _clock.Step(realSeconds, realSeconds > 0 ? gameSeconds / realSeconds : 1);
    _stage.animators.Step({gameSeconds, realSeconds});
    _stage.tweens.Step({gameSeconds, realSeconds});
    _stage.LateUpdate(gameSeconds);
    lateTicked.Raise(gameSeconds);
    Draw();
    touch.EndFrame(realSeconds);
    _stage.FreeDestroyed();
    EndFrame();  // what this destroys is still in sight, and stays in memory until the next frame is drawn
}

void Loop::Layout() {
    ::Layout layout(safeArea);
    // Windows are made for a phone; on a wider screen they stand in its middle.
    const Vec2 size{std::min(cameras.ui.screen.x, designWidth), cameras.ui.screen.y};
    for (const Scene* scene : _stage.Scenes()) {
        layout.Arrange(scene->world, {});
        layout.Arrange(scene->ui, Rect::Around({}, size));
        layout.Arrange(scene->overlay, Rect::Around({}, size));
    }
    if (layout.ChangedSizes()) {
        _stage.LayoutDone();
    }
    _sight.Look(_stage, cameras);
}

void Loop::Draw() {
    Layout();
    const bool changed = _canvas.Frame(background, [this](Canvas::Brush& brush) {
        const std::vector<Seen>& all = _sight.All();
        for (std::size_t i = 0; i < all.size(); ++i) {
            const Seen& seen = all[i];
            brush.Place(seen.toScreen, seen.clip, seen.alpha, seen.grey, i >= _sight.UiBegins());
            seen.object->GetGraphic()->Show(brush, seen.object->Bounds());
        }
    });
    _still = changed ? 0 : _still + 1;
}

Object* Loop::Find(std::string_view path) const {
    const std::vector<Scene*>& scenes = _stage.Scenes();
    for (std::size_t i = scenes.size(); i-- > 0;) {
        for (const Object* root : {&scenes[i]->overlay, &scenes[i]->ui, &scenes[i]->world}) {
            if (Object* found = root->FindObject(path)) {
                return found;
            }
        }
    }
    return nullptr;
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
    Layout();  // what was in sight last may be gone
    touch.Down(finger, place, _sight);
    Step(1 / 60.f);
    touch.Up(finger, _sight);
    Step(1 / 60.f);
}

Bitmap Loop::Picture() {
    Draw();
    return _canvas.Picture();
}
