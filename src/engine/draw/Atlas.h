#pragma once

#include "engine/core/Geometry.h"
#include "engine/draw/Bitmap.h"

#include <SDL_rect.h>

#include <list>
#include <memory>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

// A picture that is ready to be shown: on a texture of the graphics card (a page), or without a card in a
// bitmap of its own.
struct Raster {
    int number = 0;  // never given to another raster
    Vec2i size;
    SDL_Texture* page = nullptr;
    Bitmap pixels;                                   // wider by one pixel on each side
    float left = 0, top = 0, right = 0, bottom = 0;  // fractions of the page, or places in `pixels`
    SDL_Rect opaque{};                               // the fully opaque pixels around its middle
    int seen = 0;                                    // the last frame that showed it

    bool Gone() const { return !page && pixels.pixels.empty(); }
};

// All rasters, on a few textures of the card, so that a whole frame needs few calls. When there are too many,
// the atlas forgets those that weren't seen for the longest time. Code that still holds one can ask whether
// it is Gone.
class Atlas {
public:
    Atlas(SDL_Renderer* renderer, std::int64_t mostPixels) : _renderer(renderer), _mostPixels(mostPixels) {}
    ~Atlas();
    Atlas(const Atlas&) = delete;

    void BeginFrame() { ++_frame; }

    // Surrounds the bitmap with a copy of its edge, so that neighbouring tiles show no line between them.
    std::shared_ptr<Raster> Insert(const Bitmap& bitmap);
    void Seen(Raster& raster) const { raster.seen = _frame; }

    int Forgotten() const { return _forgotten; }  // how many so far

    // Once the card has no room for another page, new rasters show nothing, until LeaveCard forgets all of
    // them and keeps the next ones in memory.
    bool CardIsFull() const { return _cardIsFull; }
    void LeaveCard();

private:
    struct Place {
        int x, width;
        const Raster* raster;
    };
    struct Shelf {
        int y, height;
        std::vector<Place> places;  // from left to right
    };
    struct Page {
        SDL_Texture* texture;
        Vec2i size;
        std::vector<Shelf> shelves;
    };

    Page& AddPage(Vec2i size);
    const Page& PutOnPage(const Raster& raster, Vec2i size, Vec2i& place);
    static bool Put(Page& page, const Raster& raster, Vec2i size, Vec2i& place);
    bool ForgetOldest();  // false when all are on the screen
    void Forget(Raster& raster);
    void TakeFromPage(const Raster& raster);

    SDL_Renderer* _renderer;
    std::int64_t _mostPixels;
    std::int64_t _pixels = 0;
    std::list<Page> _pages;
    std::vector<std::shared_ptr<Raster>> _rasters;
    int _frame = 0;
    int _numbers = 0;
    int _forgotten = 0;
    bool _cardIsFull = false;
};
