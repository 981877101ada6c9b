#include "engine/draw/Pictures.h"

#include "engine/draw/Kit.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int restsAfter = 4;  // frames

int Whole(float pixels) { return static_cast<int>(std::ceil(pixels - .01f)); }

bool IsNear(Vec2i drawn, Vec2i wanted) {
    const float ratio = static_cast<float>(drawn.x) / static_cast<float>(wanted.x);
    return ratio > .7f && ratio < 1.7f;
}

}  // namespace

const Pictures::Raster* Pictures::Find(std::string_view name, Look look, Vec2 pixels, bool mirrored) {
    const Vec2i size{Whole(pixels.x), Whole(pixels.y)};
    if (size.x <= 0 || size.y <= 0) {
        return nullptr;
    }
    auto found = _rasters.find(std::tuple(name, look, mirrored));
    if (found == _rasters.end()) {
        found = _rasters.try_emplace({std::string(name), look, mirrored}).first;
    }
    std::vector<Entry>& entries = found->second;
    Entry& own = Ask(entries, size);
    if (!own.Drawn()) {
        const auto near = std::find_if(entries.begin(), entries.end(), [size](const Entry& one) {
            return one.Drawn() && IsNear(one.size, size);
        });
        if (near != entries.end() && _frame - own.since < restsAfter) {
            return &*near;
        }
        Draw(own, name, look, mirrored);
    }
    return &own;
}

// Sizes that were only passed through are forgotten.
Pictures::Entry& Pictures::Ask(std::vector<Entry>& entries, Vec2i size) const {
    auto own =
        std::find_if(entries.begin(), entries.end(), [size](const Entry& one) { return one.size == size; });
    if (own == entries.end()) {
        std::erase_if(entries, [this](const Entry& one) { return !one.Drawn() && one.last < _frame - 1; });
        own = entries.insert(entries.end(), Entry{{size, {}}, _frame, _frame});
    }
    own->since = own->last < _frame - 1 ? _frame : own->since;
    own->last = _frame;
    return *own;
}

void Pictures::Draw(Entry& entry, std::string_view name, Look look, bool mirrored) {
    Bitmap bitmap = _kit.Draw(name, entry.size.x, entry.size.y);
    if (look == Look::Grey) {
        MakeGrey(bitmap);
    } else if (look == Look::Mask) {
        MakeMask(bitmap);
    }
    if (mirrored) {
        for (int y = 0; y < bitmap.height; ++y) {
            std::reverse(&bitmap.At(0, y), &bitmap.At(0, y) + bitmap.width);
        }
    }
    entry.region = _atlas.Insert(bitmap);
    if (mirrored) {
        std::swap(entry.region.left, entry.region.right);
    }
}
