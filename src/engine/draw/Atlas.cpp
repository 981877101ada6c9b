#include "engine/draw/Atlas.h"

#include <SDL.h>
#include <SDL_opengl.h>

#include <algorithm>

namespace {

constexpr int pageSize = 1024;
constexpr int largest = 300 * 300;  // larger pictures get a texture of their own

Bitmap WithEdge(const Bitmap& bitmap) {
    Bitmap wider(bitmap.width + 2, bitmap.height + 2);
    for (int y = 0; y < wider.height; ++y) {
        const std::uint32_t* from =
            &bitmap.pixels[static_cast<std::size_t>(bitmap.width * std::clamp(y - 1, 0, bitmap.height - 1))];
        std::uint32_t* to = &wider.At(0, y);
        to[0] = from[0];
        std::copy_n(from, bitmap.width, to + 1);
        to[bitmap.width + 1] = from[bitmap.width - 1];
    }
    return wider;
}

// Goes up and down from the middle row, as far as the pixels are opaque.
SDL_Rect OpaqueIn(const Bitmap& bitmap) {
    const auto isOpaque = [](std::uint32_t pixel) { return pixel >> 24 == 255; };
    const int middle = bitmap.height / 2;
    int left = bitmap.width / 2;
    int right = left;
    for (; left > 0 && isOpaque(bitmap.At(left - 1, middle)); --left) {
    }
    for (; right < bitmap.width && isOpaque(bitmap.At(right, middle)); ++right) {
    }
    const auto isRowOpaque = [&](int y) {
        const std::uint32_t* row = &bitmap.pixels[static_cast<std::size_t>(y * bitmap.width)];
        return std::all_of(row + left, row + right, isOpaque);
    };
    int top = middle;
    int bottom = middle;
    for (; top > 0 && isRowOpaque(top - 1); --top) {
    }
    for (; bottom < bitmap.height && isRowOpaque(bottom); ++bottom) {
    }
    return {left, top, right - left, bottom - top};
}

// SDL itself doesn't ask OpenGL whether there was room for a texture.
bool RanOutOfMemory() {
    const auto nextError = reinterpret_cast<GLenum (*)()>(SDL_GL_GetProcAddress("glGetError"));
    constexpr int kinds = 8;  // OpenGL remembers one error of each
    for (int i = 0; nextError && i < kinds; ++i) {
        if (nextError() == GL_OUT_OF_MEMORY) {
            return true;
        }
    }
    return false;
}

std::int64_t Count(const Raster& raster) { return static_cast<std::int64_t>(raster.size.x) * raster.size.y; }

}  // namespace

Atlas::~Atlas() {
    for (const Page& page : _pages) {
        SDL_DestroyTexture(page.texture);
    }
}

std::shared_ptr<Raster> Atlas::Insert(const Bitmap& bitmap) {
    auto raster = std::make_shared<Raster>();
    raster->number = ++_numbers;
    raster->size = {bitmap.width, bitmap.height};
    while (_pixels + Count(*raster) > _mostPixels && ForgetOldest()) {
    }
    _pixels += Count(*raster);
    Bitmap edged = WithEdge(bitmap);
    Vec2i place;
    Vec2 unit{1, 1};
    if (_renderer) {
        const Page& page = PutOnPage(*raster, {edged.width, edged.height}, place);
        const SDL_Rect room{place.x, place.y, edged.width, edged.height};
        SDL_UpdateTexture(page.texture, &room, edged.pixels.data(), edged.width * 4);
        raster->page = page.texture;
        unit = {1 / static_cast<float>(page.size.x), 1 / static_cast<float>(page.size.y)};
    } else {
        raster->opaque = OpaqueIn(edged);
        raster->pixels = std::move(edged);
    }
    raster->left = static_cast<float>(place.x + 1) * unit.x;
    raster->top = static_cast<float>(place.y + 1) * unit.y;
    raster->right = static_cast<float>(place.x + 1 + bitmap.width) * unit.x;
    raster->bottom = static_cast<float>(place.y + 1 + bitmap.height) * unit.y;
    raster->seen = _frame;
    _rasters.push_back(raster);
    return raster;
}

const Atlas::Page& Atlas::PutOnPage(const Raster& raster, Vec2i size, Vec2i& place) {
    const bool alone = size.x * size.y > largest;
    for (Page& page : _pages) {
        if (!alone && Put(page, raster, size, place)) {
            return page;
        }
    }
    const Vec2i room = alone ? size : Vec2i{std::max(pageSize, size.x), std::max(pageSize, size.y)};
    Page& page = AddPage(room);
    Put(page, raster, size, place);
    return page;
}

Atlas::Page& Atlas::AddPage(Vec2i size) {
    SDL_Texture* texture =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, size.x, size.y);
    _cardIsFull = _cardIsFull || !texture || RanOutOfMemory();
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return _pages.emplace_back(Page{texture, size, {}});
}

// Puts the raster on the first shelf that has room and isn't much too high, or else on a new one.
bool Atlas::Put(Page& page, const Raster& raster, Vec2i size, Vec2i& place) {
    int top = 0;
    for (Shelf& shelf : page.shelves) {
        top = shelf.y + shelf.height;
        if (size.y > shelf.height || shelf.height > size.y * 5 / 4 + 4) {
            continue;
        }
        int x = 0;
        auto next = shelf.places.begin();
        for (; next != shelf.places.end() && next->x - x < size.x; ++next) {
            x = next->x + next->width;
        }
        if (next != shelf.places.end() || x + size.x <= page.size.x) {
            shelf.places.insert(next, {x, size.x, &raster});
            place = {x, shelf.y};
            return true;
        }
    }
    if (top + size.y > page.size.y || size.x > page.size.x) {
        return false;
    }
    page.shelves.push_back({top, size.y, {{0, size.x, &raster}}});
    place = {0, top};
    return true;
}

// Forgets an eighth of the pictures at once: each call looks through all of them, and all texts are checked
// after it.
bool Atlas::ForgetOldest() {
    const auto newer = _rasters.begin() + (std::ssize(_rasters) + 7) / 8;
    std::ranges::nth_element(_rasters, newer, {}, &Raster::seen);
    const auto isShown = [this](const std::shared_ptr<Raster>& raster) { return raster->seen == _frame; };
    const auto oldest = std::partition(_rasters.begin(), newer, isShown);
    if (oldest == newer) {
        return false;
    }
    for (auto raster = oldest; raster != newer; ++raster) {
        if ((*raster)->page) {
            TakeFromPage(**raster);
        }
        Forget(**raster);
    }
    _rasters.erase(oldest, newer);
    return true;
}

void Atlas::Forget(Raster& raster) {
    _pixels -= Count(raster);
    raster.page = nullptr;
    raster.pixels = {};
    ++_forgotten;
}

void Atlas::LeaveCard() {
    for (const std::shared_ptr<Raster>& raster : _rasters) {
        Forget(*raster);
    }
    _rasters.clear();
    for (const Page& page : _pages) {
        SDL_DestroyTexture(page.texture);
    }
    _pages.clear();
    _renderer = nullptr;
    _cardIsFull = false;
}

void Atlas::TakeFromPage(const Raster& raster) {
    const auto page = std::ranges::find(_pages, raster.page, &Page::texture);
    for (Shelf& shelf : page->shelves) {
        std::erase_if(shelf.places, [&](const Place& place) { return place.raster == &raster; });
    }
    while (!page->shelves.empty() && page->shelves.back().places.empty()) {
        page->shelves.pop_back();
    }
    if (page->shelves.empty()) {
        SDL_DestroyTexture(page->texture);
        _pages.erase(page);
    }
}
