#include "engine/draw/Bitmap.h"

#include <cairo.h>

#include <algorithm>
#include <utility>

namespace {

int Part(std::uint32_t pixel, int shift) { return static_cast<int>(pixel >> shift & 255); }

std::uint32_t Pixel(int a, int r, int g, int b) {
    const auto byte = [](int value) { return static_cast<std::uint32_t>(std::clamp(value, 0, 255)); };
    return byte(a) << 24 | byte(r) << 16 | byte(g) << 8 | byte(b);
}

// That of a visible neighbour, itself invisible.
std::uint32_t ColorBeside(const Bitmap& bitmap, int x, int y) {
    for (const auto& [nextX, nextY] : {std::pair(x - 1, y), {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
        const bool inside = nextX >= 0 && nextX < bitmap.width && nextY >= 0 && nextY < bitmap.height;
        if (inside && bitmap.At(nextX, nextY) >> 24 != 0) {
            return bitmap.At(nextX, nextY) & 0xFFFFFF;
        }
    }
    return 0;
}

// Each pixel becomes the mean of its neighbours in one direction. Transparent ones count less.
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
            const int alpha = Part(pixel, 24);
            sum[0] += sign * alpha;
            for (int channel = 1; channel < 4; ++channel) {
                sum[channel] += sign * alpha * Part(pixel, 24 - 8 * channel);
            }
        };
        for (int i = -radius; i < radius; ++i) {
            count(at(line, i), 1);
        }
        for (int i = 0; i < length; ++i) {
            count(at(line, i + radius), 1);
            const int alpha = std::max(sum[0], 1);
            (across ? to.At(i, line) : to.At(line, i)) =
                Pixel(sum[0] / (2 * radius + 1), sum[1] / alpha, sum[2] / alpha, sum[3] / alpha);
            count(at(line, i - radius), -1);
        }
    }
}

}  // namespace

void Straighten(Bitmap& bitmap) {
    for (std::uint32_t& pixel : bitmap.pixels) {
        const int alpha = Part(pixel, 24);
        if (alpha > 0 && alpha < 255) {
            const auto full = [alpha](int value) { return (value * 255 + alpha / 2) / alpha; };
            pixel = Pixel(alpha, full(Part(pixel, 16)), full(Part(pixel, 8)), full(Part(pixel, 0)));
        }
    }
    for (int y = 0; y < bitmap.height; ++y) {
        for (int x = 0; x < bitmap.width; ++x) {
            if (bitmap.At(x, y) == 0) {
                bitmap.At(x, y) = ColorBeside(bitmap, x, y);
            }
        }
    }
}

Color Greyed(Color color) {
    const float grey = .2126f * color.r + .7152f * color.g + .0722f * color.b;
    const auto faded = [grey](float part) { return (grey + .08f * (part - grey)) * .72f + .21f; };
    return {faded(color.r), faded(color.g), faded(color.b), color.a};
}

void MakeGrey(Bitmap& bitmap) {
    const auto part = [](int value) { return static_cast<float>(value) / 255; };
    const auto byte = [](float value) { return static_cast<int>(value * 255 + .5f); };
    for (std::uint32_t& pixel : bitmap.pixels) {
        const Color faded =
            Greyed(Color{part(Part(pixel, 16)), part(Part(pixel, 8)), part(Part(pixel, 0)), 1});
        pixel = Pixel(Part(pixel, 24), byte(faded.r), byte(faded.g), byte(faded.b));
    }
}

void MakeMask(Bitmap& bitmap) {
    for (std::uint32_t& pixel : bitmap.pixels) {
        pixel |= 0xFFFFFF;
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
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, bitmap.width, bitmap.height);
    unsigned char* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < bitmap.height; ++y) {
        auto* row = reinterpret_cast<std::uint32_t*>(data + y * stride);
        for (int x = 0; x < bitmap.width; ++x) {
            const std::uint32_t pixel = bitmap.At(x, y);
            const int alpha = Part(pixel, 24);
            row[x] = Pixel(alpha, Part(pixel, 16) * alpha / 255, Part(pixel, 8) * alpha / 255,
                           Part(pixel, 0) * alpha / 255);
        }
    }
    cairo_surface_mark_dirty(surface);
    const bool written = cairo_surface_write_to_png(surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
    cairo_surface_destroy(surface);
    return written;
}
