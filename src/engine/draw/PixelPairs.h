#pragma once

#include <cstdint>
#include <cstring>

// Arithmetic on two pixels at a time. The compiler turns it into the instructions that the processor has.

using PixelPair = std::uint64_t;  // as it lies in a bitmap
using PixelBytes = std::uint8_t __attribute__((vector_size(8)));
using Channels = std::uint16_t __attribute__((vector_size(16)));  // of both, with room to multiply

constexpr PixelPair opaquePair = 0xFF000000FF000000;
constexpr PixelPair whitePair = 0xFFFFFFFFFFFFFFFF;

// The last pixel of a row may come alone.
inline PixelPair Load(const std::uint32_t* pixels, bool alone) {
    PixelPair pair = *pixels;
    if (!alone) {
        std::memcpy(&pair, pixels, sizeof(pair));
    }
    return pair;
}

inline PixelPair ToPair(PixelBytes bytes) {
    PixelPair pair;
    std::memcpy(&pair, &bytes, sizeof(pair));
    return pair;
}

inline Channels Wide(PixelPair pair) {
    PixelBytes bytes;
    std::memcpy(&bytes, &pair, sizeof(bytes));
    return __builtin_convertvector(bytes, Channels);
}

inline PixelPair Narrow(Channels channels) { return ToPair(__builtin_convertvector(channels, PixelBytes)); }

inline Channels AllOf(std::uint16_t value) { return Channels{} + value; }

inline Channels Times(Channels a, Channels b) { return (a * (b + (b >> 7))) >> 8; }  // 255 changes nothing

// `part` counts in 256ths. One product is enough: an overflow on the way cancels out.
inline Channels Between(Channels a, Channels b, Channels part) { return ((a << 8) + (b - a) * part) >> 8; }

// Colours are multiplied by their opacity.
inline PixelPair Blend(PixelPair behind, Channels front) {
    const Channels alpha = __builtin_shufflevector(front, front, 3, 3, 3, 3, 7, 7, 7, 7);
    const Channels rest = (Wide(behind) * (256 - alpha - (alpha >> 7)) + 128) >> 8;
    return ToPair(__builtin_elementwise_add_sat(__builtin_convertvector(front, PixelBytes),
                                                __builtin_convertvector(rest, PixelBytes)));
}

// Goes over a row in pairs: `next` makes new pixels from those behind them, and is told if one comes alone.
template<class Next>
void ForPairs(std::uint32_t* pixels, int count, Next next) {
    for (; count > 1; pixels += 2, count -= 2) {
        const PixelPair pair = next(Load(pixels, false), false);
        std::memcpy(pixels, &pair, sizeof(pair));
    }
    if (count == 1) {
        *pixels = static_cast<std::uint32_t>(next(*pixels, true));
    }
}
