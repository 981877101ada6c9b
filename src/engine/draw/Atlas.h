#pragma once

#include "engine/draw/Bitmap.h"

#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

// Many bitmaps on few textures, so that a whole frame needs few calls. When it is full it forgets everything:
// what is still seen comes back with the next frame.
class Atlas {
public:
    struct Region {
        SDL_Texture* texture = nullptr;
        float left = 0, top = 0, right = 0, bottom = 0;  // on the texture, as parts of its size
    };

    Atlas(SDL_Renderer* renderer, std::int64_t mostPixels) : _renderer(renderer), _mostPixels(mostPixels) {}
    ~Atlas() { Clear(); }
    Atlas(const Atlas&) = delete;

    // Surrounded by a copy of its edge, so that neighbouring tiles show no line between them.
    Region Insert(const Bitmap& bitmap);

    void Clear();
    int Cleared() const { return _cleared; }  // how often; regions of an earlier time are gone

private:
    struct Shelf {
        int y, height, used;
    };
    struct Page {
        SDL_Texture* texture;
        int width;
        int height;
        std::vector<Shelf> shelves;
    };

    Page& AddPage(int width, int height);
    static bool Place(Page& page, int width, int height, int& x, int& y);

    SDL_Renderer* _renderer;
    std::int64_t _mostPixels;
    std::int64_t _pixels = 0;
    std::vector<Page> _pages;
    int _cleared = 0;
};
