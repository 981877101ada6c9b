#include "engine/draw/Bitmap.h"

#include <cairo.h>

#include <algorithm>

namespace {

int Part(std::uint32_t pixel, int shift) { return static_cast<int>(pixel >> shift & 255); }

// Each pixel becomes the mean of its neighbours in one direction.
void BlurLines(const Bitmap& from, Bitmap& to, int radius, bool across) {
    const int length = across ? from.width : from.height;
    const int lines = across ? from.height : from.width;
    const auto at = [&](int line, int i) {
        i = std::clamp(i, 0, length - 1);
        return across ? from.At(i, line) : from.At(line, i);
    };
    for (int line = 0; line < lines; ++line) {
        int sum[4] = {};
        const auto count = [&](std::uint32_t pixel, int sign) {
            for (int channel = 0; channel < 4; ++channel) {
                sum[channel] += sign * Part(pixel, 8 * channel);
            }
        };
        for (int i = -radius; i < radius; ++i) {
            count(at(line, i), 1);
        }
        for (int i = 0; i < length; ++i) {
            count(at(line, i + radius), 1);
            std::uint32_t mean = 0;
            for (int channel = 0; channel < 4; ++channel) {
                mean |= static_cast<std::uint32_t>(sum[channel] / (2 * radius + 1)) << 8 * channel;
            }
            (across ? to.At(i, line) : to.At(line, i)) = mean;
            count(at(line, i - radius), -1);
        }
    }
}

}  // namespace

// How grey and light a closed button looks: a little of its colour stays.
Color Greyed(Color color) {
    const float grey = .2126f * color.r + .7152f * color.g + .0722f * color.b;
    const auto faded = [grey](float part) { return (grey + .08f * (part - grey)) * .72f + .21f; };
    return {faded(color.r), faded(color.g), faded(color.b), color.a};
}

void MakeGrey(Bitmap& bitmap) {
    for (std::uint32_t& pixel : bitmap.pixels) {
        const std::uint32_t opacity = pixel >> 24;
        if (opacity == 0) {
            continue;
        }
        const auto alpha = static_cast<float>(opacity);
        const auto part = [&](int shift) { return static_cast<float>(Part(pixel, shift)) / alpha; };
        const auto byte = [&](float value) {
            return static_cast<std::uint32_t>(std::min(value, 1.f) * alpha + .5f);
        };
        const Color faded = Greyed(Color{part(16), part(8), part(0), 1});
        pixel = opacity << 24 | byte(faded.r) << 16 | byte(faded.g) << 8 | byte(faded.b);
    }
}

void MakeMask(Bitmap& bitmap) {
    for (std::uint32_t& pixel : bitmap.pixels) {
        pixel = (pixel >> 24) * 0x01010101;
    }
}

// Three passes of a plain mean are as soft as a bell curve.
Bitmap Blurred(const Bitmap& bitmap, int radius) {
    Bitmap blurred = bitmap;
    Bitmap half(bitmap.width, bitmap.height);
    for (int pass = 0; pass < 3 && radius > 0; ++pass) {
        BlurLines(blurred, half, radius, true);
        BlurLines(half, blurred, radius, false);
    }
    return blurred;
}

bool WritePng(const Bitmap& bitmap, const std::string& path) {
    Bitmap copy = bitmap;  // cairo wants pixels that it could change
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(copy.pixels.data()),
                                            CAIRO_FORMAT_ARGB32, copy.width, copy.height, copy.width * 4);
    const bool written = cairo_surface_write_to_png(surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
    cairo_surface_destroy(surface);
    return written;
}
