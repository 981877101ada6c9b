#include "engine/draw/Canvas.h"

#include "engine/device/Window.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Card.h"
#include "engine/draw/FrameFiller.h"

#include <chrono>
#include <cstring>
#include <optional>

namespace {

bool Equal(const Quads& a, const Quads& b) {
    return a.size() == b.size() && std::memcmp(a.data(), b.data(), a.size() * sizeof(Quad)) == 0;
}

}  // namespace

struct Canvas::Output {
    Window* window;
    std::optional<Card> card;
    FrameFiller filler;
    Vec2i pixels;
    bool lost = true;  // nothing of the last frame is on the screen
    float held = 0;
};

Canvas::Canvas(Window* window, const Kit& kit, const Letters& letters) : _output(std::make_unique<Output>()) {
    SDL_Renderer* renderer = window ? window->Renderer() : nullptr;
    _output->window = window;
    if (renderer) {
        _output->card.emplace(*renderer);
    }
    _batch = std::make_unique<Batch>(renderer, kit, letters);
    Resize({540, 960}, 1);
}

Canvas::~Canvas() = default;

void Canvas::Resize(Vec2i pixels, float pixelsPerUnit, int border) {
    _output->pixels = pixels;
    _output->filler.Resize(pixels);
    _batch->Resize(pixels, pixelsPerUnit, border);
    Lost();
}

Vec2i Canvas::Pixels() const { return _output->pixels; }

Matrix Canvas::FromPixels() const { return _batch->screen.Inverse(); }

void Canvas::Lost() { _output->lost = true; }

void Canvas::FrameAside(Color background, const Callback<void(Brush&)>& draw) {
    _batch->Begin(background);
    draw(*_batch);
    if (drawOnTop) {
        drawOnTop(*_batch);
    }
    Lost();
    if (_output->card && _batch->CardIsFull()) {
        _batch->LeaveCard();
        _output->card.reset();
        _output->window->LeaveCard();
        FrameAside(background, draw);
    }
}

bool Canvas::Frame(Color background, const Callback<void(Brush&)>& draw) {
    const bool lost = _output->lost;
    FrameAside(background, draw);
    _output->lost = false;
    _output->held = 0;
    if (!lost && Equal(_batch->quads, _batch->last)) {
        return false;
    }
    Show(lost);
    return true;
}

void Canvas::Show(bool all) {
    using Time = std::chrono::steady_clock;
    Time::time_point drawn;
    if (_output->card) {
        _output->card->Draw(_batch->quads);
        drawn = Time::now();
        _output->card->Show();
    } else if (_output->window) {  // a picture in memory is filled when somebody looks at it
        const std::vector<SDL_Rect>& changed = _output->filler.Fill(_batch->quads);
        const SDL_Rect screen[] = {{0, 0, _output->pixels.x, _output->pixels.y}};
        drawn = Time::now();
        _output->window->Show(_output->filler.Picture().pixels.data(), _output->pixels,
                              all ? std::span(screen) : std::span<const SDL_Rect>(changed));
    } else {
        return;
    }
    _output->held = std::chrono::duration<float>(Time::now() - drawn).count();
}

float Canvas::Held() const { return _output->held; }

void Canvas::Rehearse(const Callback<void(Brush&)>& draw) {
    const std::size_t shown = _batch->quads.size();
    draw(*_batch);
    _batch->quads.resize(shown);
}

Bitmap Canvas::Picture() {
    if (_output->card) {
        _output->card->Draw(_batch->quads);  // once more: a card hands the pixels over to the screen
        return _output->card->Picture(_output->pixels);
    }
    _output->filler.Fill(_batch->quads);
    return _output->filler.Picture();
}
