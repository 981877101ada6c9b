#include "engine/draw/TextLines.h"

#include "engine/draw/Letters.h"

const TextLines::Line& TextLines::Find(std::string_view text, float pixels, float outline) {
    auto known = _lines.find(std::tuple(text, pixels, outline));
    if (known == _lines.end() || known->second.raster->Gone()) {
        const Letters::Line drawn = _letters.Draw(text, pixels, outline);
        known = _lines
                    .insert_or_assign({std::string(text), pixels, outline},
                                      Line{_atlas.Insert(drawn.bitmap), drawn.start})
                    .first;
    }
    _atlas.Seen(*known->second.raster);
    return known->second;
}

void TextLines::Clean() {
    std::erase_if(_lines, [](const auto& line) { return line.second.raster->Gone(); });
}
