#include "engine/draw/Card.h"

#include <algorithm>

namespace {

// Colours are already multiplied by their opacity.
SDL_BlendMode BlendMode() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

bool Together(const Quad& a, const Quad& b) {
    return (a.raster ? a.raster->page : nullptr) == (b.raster ? b.raster->page : nullptr) &&
           SDL_RectEquals(&a.clip, &b.clip);
}

}  // namespace

Card::Card(SDL_Renderer& renderer) : _renderer(renderer), _blend(BlendMode()) {}

void Card::Draw(const Quads& quads) {
    SDL_RenderSetClipRect(&_renderer, nullptr);
    SDL_RenderClear(&_renderer);
    SDL_SetRenderDrawBlendMode(&_renderer, _blend);
    for (auto first = quads.begin(); first != quads.end();) {
        const auto end =
            std::find_if(first, quads.end(), [&](const Quad& one) { return !Together(*first, one); });
        _corners.clear();
        for (auto quad = first; quad != end; ++quad) {
            const int corner = static_cast<int>(_corners.size());
            _corners.insert(_corners.end(), std::begin(quad->corners), std::end(quad->corners));
            if (const int known = static_cast<int>(_triangles.size()) / 6 * 4; known <= corner) {
                _triangles.insert(_triangles.end(),
                                  {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3});
            }
        }
        SDL_Texture* page = first->raster ? first->raster->page : nullptr;
        if (page) {
            SDL_SetTextureBlendMode(page, _blend);
        }
        SDL_RenderSetClipRect(&_renderer, &first->clip);
        SDL_RenderGeometry(&_renderer, page, _corners.data(), static_cast<int>(_corners.size()),
                           _triangles.data(), static_cast<int>(_corners.size()) / 4 * 6);
        first = end;
    }
}

Bitmap Card::Picture(Vec2i pixels) const {
    Bitmap bitmap(pixels.x, pixels.y);
    const SDL_Rect all{0, 0, bitmap.width, bitmap.height};
    SDL_RenderSetClipRect(&_renderer, nullptr);
    SDL_RenderReadPixels(&_renderer, &all, SDL_PIXELFORMAT_ARGB8888, bitmap.pixels.data(), bitmap.width * 4);
    for (std::uint32_t& pixel : bitmap.pixels) {
        pixel |= 0xFF000000;
    }
    return bitmap;
}
