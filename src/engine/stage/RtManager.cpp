#include "engine/stage/RtManager.h"

#include "engine/core/Scope.h"
#include "engine/draw/Kit.h"
#include "engine/stage/Loop.h"

#include <algorithm>
#include <cmath>

namespace {

// Without the effects above all windows, and without the borders that a wide window has beside the game.
Bitmap Screen(Loop& loop) {
    const bool wasOn = std::exchange(loop.cameras.overlay.on, false);
    Bitmap window = loop.Picture();
    loop.cameras.overlay.on = wasOn;
    const Vec2 screen = loop.cameras.ui.screen;
    const int width = static_cast<int>(std::lround(static_cast<float>(window.height) * screen.x / screen.y));
    if (width >= window.width) {
        return window;
    }
    Bitmap inner(width, window.height);
    for (int y = 0; y < inner.height; ++y) {
        const std::uint32_t* row = &window.At((window.width - width) / 2, y);
        std::copy(row, row + width, &inner.At(0, y));
    }
    return inner;
}

}  // namespace

std::string RtManager::LockRt(Bitmap bitmap) { return _kit.Add(std::move(bitmap), _loop.cameras.ui.screen); }

void RtManager::FreeRt(std::string& name) {
    if (!name.empty()) {
        _kit.Remove(std::exchange(name, ""));
    }
}

void RtManager::MakeScreenShot(std::string& result) {
    Bitmap screen = Screen(_loop);
    FreeRt(result);
    result = LockRt(std::move(screen));
}

void RtManager::MakeBlurredScreenShot(std::string& result) {
    const Bitmap screen = Screen(_loop);
    Bitmap blurred = GetScaled(screen, {screen.width / blurScale, screen.height / blurScale});
    for (int i = 1; i <= blurIterations; ++i) {
        blurred = Blurred(blurred, static_cast<int>(std::lround(blurInterpolation * static_cast<float>(i))));
    }
    FreeRt(result);
    result = LockRt(std::move(blurred));
}

Bitmap RtManager::ResizeImage(const Bitmap& src, Vec2i maxSize) {
    const float scale = std::min({1.f, static_cast<float>(maxSize.x) / static_cast<float>(src.width),
                                  static_cast<float>(maxSize.y) / static_cast<float>(src.height)});
    return GetScaled(src, {static_cast<int>(static_cast<float>(src.width) * scale),
                           static_cast<int>(static_cast<float>(src.height) * scale)});
}

// Each pixel is the mean of those it replaces.
Bitmap RtManager::GetScaled(const Bitmap& from, Vec2i size) {
    Bitmap to(std::max(size.x, 1), std::max(size.y, 1));
    for (int y = 0; y < to.height; ++y) {
        const int top = y * from.height / to.height;
        const int bottom = std::max((y + 1) * from.height / to.height, top + 1);
        for (int x = 0; x < to.width; ++x) {
            const int left = x * from.width / to.width;
            const int right = std::max((x + 1) * from.width / to.width, left + 1);
            std::uint32_t sums[4]{};
            for (int row = top; row < bottom; ++row) {
                for (int column = left; column < right; ++column) {
                    for (int part = 0; part < 4; ++part) {
                        sums[part] += from.At(column, row) >> 8 * part & 0xFF;
                    }
                }
            }
            const auto count = static_cast<std::uint32_t>((bottom - top) * (right - left));
            for (int part = 0; part < 4; ++part) {
                to.At(x, y) |= sums[part] / count << 8 * part;
            }
        }
    }
    return to;
}

template<>
Type Describe<RtManager>() {
    return Class<RtManager>("Engine.RtManager").Needs<Loop, Kit>();
}
