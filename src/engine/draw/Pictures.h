#pragma once

#include "engine/core/Geometry.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Painter.h"

#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

class Kit;

// The pieces of the kit as pixels on an atlas, in the looks and sizes in which they are seen.
class Pictures {
public:
    struct Raster {
        Vec2i size;
        Atlas::Region region;
    };

    Pictures(const Kit& kit, Atlas& atlas) : _kit(kit), _atlas(atlas) {}

    void BeginFrame() { ++_frame; }
    void Clear() { _rasters.clear(); }  // with the atlas

    // For a place of so many pixels. While something grows or shrinks, a raster of about the right size
    // serves; what rests gets its own. Null when the place is empty.
    // A mirrored one is drawn so: SDL's software renderer takes ten times as long to turn a picture over. Its
    // region has left and right exchanged.
    const Raster* Find(std::string_view name, Look look, Vec2 pixels, bool mirrored);

private:
    struct Entry : Raster {
        int since = 0;  // asked for in every frame from this one ...
        int last = 0;   // ... to this one

        bool Drawn() const { return region.texture != nullptr; }
    };

    Entry& Ask(std::vector<Entry>& entries, Vec2i size) const;
    void Draw(Entry& entry, std::string_view name, Look look, bool mirrored);

    const Kit& _kit;
    Atlas& _atlas;
    std::map<std::tuple<std::string, Look, bool>, std::vector<Entry>, std::less<>> _rasters;
    int _frame = 0;
};
