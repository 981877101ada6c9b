#include "engine/draw/Pictures.h"

#include "engine/draw/Kit.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int restsAfter = 4;  // frames; then a picture that has grown is drawn anew, and sharp

int Whole(float pixels) { return static_cast<int>(std::ceil(pixels - .01f)); }

bool IsNear(int drawn, int wanted) {
    const float ratio = static_cast<float>(drawn) / static_cast<float>(wanted);
    return ratio > .7f && ratio < 1.7f;
}

// Width and height both count: a lid that opens was flat before.
bool IsNear(Vec2i drawn, Vec2i wanted) { return IsNear(drawn.x, wanted.x) && IsNear(drawn.y, wanted.y); }

}  // namespace

const Raster* Pictures::Find(std::string_view name, Look look, Vec2 pixels) {
    const Vec2i room{Whole(pixels.x), Whole(pixels.y)};
    if (room.x <= 0 || room.y <= 0) {
        return nullptr;
    }
    auto found = _entries.find(std::tuple(name, look));
    if (found == _entries.end()) {
        found = _entries.try_emplace({std::string(name), look}).first;
    }
    std::vector<Entry>& entries = found->second;
    const bool known = std::ranges::find(entries, room, &Entry::size) != entries.end();
    const Vec2i size = known ? room : _kit.SizeFor(name, room);
    Entry* shown = &Ask(entries, size);
    if (!shown->Drawn()) {
        const auto near = std::ranges::find_if(
            entries, [size](const Entry& one) { return one.Drawn() && IsNear(one.size, size); });
        if (near != entries.end() && _frame - shown->since < restsAfter) {
            shown = &*near;
        } else {
            shown->raster = Draw(name, look, size);
        }
    }
    _atlas.Seen(*shown->raster);
    return shown->raster.get();
}

// Forgets sizes that a growing picture only passed through.
Pictures::Entry& Pictures::Ask(std::vector<Entry>& entries, Vec2i size) const {
    auto own = std::ranges::find(entries, size, &Entry::size);
    if (own == entries.end()) {
        std::erase_if(entries, [this](const Entry& one) { return !one.Drawn() && one.last < _frame - 1; });
        own = entries.insert(entries.end(), Entry{size, _frame, _frame, nullptr});
    }
    own->since = own->last < _frame - 1 ? _frame : own->since;
    own->last = _frame;
    return *own;
}

std::shared_ptr<Raster> Pictures::Draw(std::string_view name, Look look, Vec2i size) const {
    Bitmap bitmap = _kit.Draw(name, size.x, size.y);
    if (look == Look::Grey) {
        MakeGrey(bitmap);
    } else if (look == Look::Mask) {
        MakeMask(bitmap);
    }
    return _atlas.Insert(bitmap);
}

void Pictures::Clean() {
    for (auto& [name, entries] : _entries) {
        std::erase_if(entries, [this](const Entry& one) { return !one.Drawn() && one.last < _frame - 1; });
    }
    std::erase_if(_entries, [](const auto& named) { return named.second.empty(); });
}
