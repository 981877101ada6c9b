#include "engine/draw/Atlas.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

namespace {

constexpr int pageSize = 2048;

// What is larger gets a texture of its own. It would waste a page's room, and SDL's software renderer reads
// beside the texture when it turns something large that doesn't lie near the texture's corner.
constexpr int largest = 300 * 300;

Bitmap WithEdge(const Bitmap& bitmap) {
    Bitmap wider(bitmap.width + 2, bitmap.height + 2);
    for (int y = 0; y < wider.height; ++y) {
        for (int x = 0; x < wider.width; ++x) {
            wider.At(x, y) =
                bitmap.At(std::clamp(x - 1, 0, bitmap.width - 1), std::clamp(y - 1, 0, bitmap.height - 1));
        }
    }
    return wider;
}

}  // namespace

Atlas::Page& Atlas::AddPage(int width, int height) {
    if (_pixels + static_cast<std::int64_t>(width) * height > _mostPixels) {
        Clear();
    }
    _pixels += static_cast<std::int64_t>(width) * height;
    SDL_Texture* texture =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return _pages.emplace_back(Page{texture, width, height, {}});
}

// On the lowest shelf that isn't much too high, else on a new one above all.
bool Atlas::Place(Page& page, int width, int height, int& x, int& y) {
    int top = 0;
    for (Shelf& shelf : page.shelves) {
        if (height <= shelf.height && shelf.height <= height * 5 / 4 + 4 &&
            shelf.used + width <= page.width) {
            x = std::exchange(shelf.used, shelf.used + width);
            y = shelf.y;
            return true;
        }
        top = shelf.y + shelf.height;
    }
    if (top + height > page.height || width > page.width) {
        return false;
    }
    page.shelves.push_back({top, height, width});
    x = 0;
    y = top;
    return true;
}

Atlas::Region Atlas::Insert(const Bitmap& bitmap) {
    const Bitmap edged = WithEdge(bitmap);
    int x = 0;
    int y = 0;
    const bool alone = edged.width * edged.height > largest;
    auto page = std::find_if(_pages.begin(), _pages.end(), [&](Page& one) {
        return !alone && Place(one, edged.width, edged.height, x, y);
    });
    if (page == _pages.end()) {
        alone ? AddPage(edged.width, edged.height) : AddPage(pageSize, pageSize);
        page = _pages.end() - 1;
        Place(*page, edged.width, edged.height, x, y);
    }
    const SDL_Rect room{x, y, edged.width, edged.height};
    SDL_UpdateTexture(page->texture, &room, edged.pixels.data(), edged.width * 4);
    const auto across = [&](int pixel) {
        return static_cast<float>(pixel) / static_cast<float>(page->width);
    };
    const auto down = [&](int pixel) { return static_cast<float>(pixel) / static_cast<float>(page->height); };
    return {page->texture, across(x + 1), down(y + 1), across(x + 1 + bitmap.width),
            down(y + 1 + bitmap.height)};
}

void Atlas::Clear() {
    for (const Page& page : _pages) {
        SDL_DestroyTexture(page.texture);
    }
    _pages.clear();
    _pixels = 0;
    ++_cleared;
}
