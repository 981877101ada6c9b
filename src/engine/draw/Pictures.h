#pragma once

#include "engine/core/Geometry.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Look.h"

#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

class Kit;

// The pieces of the kit as rasters, in the looks and sizes in which they are seen.
class Pictures {
public:
    Pictures(const Kit& kit, Atlas& atlas) : _kit(kit), _atlas(atlas) {}

    void BeginFrame() { ++_frame; }
    void Clean();  // after the atlas has forgotten something

    // For a place of this many pixels. While something grows or shrinks, a raster of about the right size is
    // good enough; at rest it gets its own. Null when the place is empty.
    const Raster* Find(std::string_view name, Look look, Vec2 pixels);

private:
    struct Entry {
        bool Drawn() const { return raster && !raster->Gone(); }

        Vec2i size;
        int since = 0;  // asked for in every frame from this one ...
        int last = 0;   // ... to this one
        std::shared_ptr<Raster> raster;
    };

    Entry& Ask(std::vector<Entry>& entries, Vec2i size) const;
    std::shared_ptr<Raster> Draw(std::string_view name, Look look, Vec2i size) const;

    const Kit& _kit;
    Atlas& _atlas;
    std::map<std::tuple<std::string, Look>, std::vector<Entry>, std::less<>> _entries;
    int _frame = 0;
};
