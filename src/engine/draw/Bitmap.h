#pragma once

#include "engine/core/Color.h"

#include <cstdint>
#include <string>
#include <vector>

// Pixels in memory, row by row from the top. Each is 0xAARRGGBB, its colour multiplied by its opacity.
struct Bitmap {
    Bitmap() = default;
    Bitmap(int w, int h)
        : width(w), height(h), pixels(static_cast<std::size_t>(w) * static_cast<std::size_t>(h)) {}

    std::uint32_t& At(int x, int y) { return pixels[static_cast<std::size_t>(y * width + x)]; }
    std::uint32_t At(int x, int y) const { return pixels[static_cast<std::size_t>(y * width + x)]; }

    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> pixels;
};

void MakeGrey(Bitmap& bitmap);  // the look of what is closed, not owned or already taken
Color Greyed(Color color);
void MakeMask(Bitmap& bitmap);  // white, only its shape is left
Bitmap Blurred(const Bitmap& bitmap, int radius);
bool WritePng(const Bitmap& bitmap, const std::string& path);
