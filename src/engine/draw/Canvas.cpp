#include "engine/draw/Canvas.h"

#include "engine/device/Window.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Card.h"
#include "engine/draw/FrameFiller.h"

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
}

bool Canvas::Frame(Color background, const Callback<void(Brush&)>& draw) {
    const bool lost = _output->lost;
    FrameAside(background, draw);
    _output->lost = false;
    if (!lost && Equal(_batch->quads, _batch->last)) {
        return false;
    }
    if (_output->card) {
        _output->card->Draw(_batch->quads);
        _output->card->Show();
    } else if (_output->window) {  // a picture in memory is filled when somebody looks at it
        const std::vector<SDL_Rect>& changed = _output->filler.Fill(_batch->quads);
        const SDL_Rect all[] = {{0, 0, _output->pixels.x, _output->pixels.y}};
        _output->window->Show(_output->filler.Picture().pixels.data(), _output->pixels,
                              lost ? std::span(all) : std::span<const SDL_Rect>(changed));
    }
    return true;
}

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
