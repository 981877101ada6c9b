#pragma once

#include "engine/core/Color.h"
#include "engine/draw/Art.h"

#include <map>
#include <string>
#include <string_view>

class Localisation;

// A text with two words in each line.
using WordTable = std::map<std::string, std::string, std::less<>>;
WordTable ReadWordTable(std::string_view text);

// The colours that view files call by name.
class Palette {
public:
    explicit Palette(const WordTable& colors);

    // "#rrggbb", "#rrggbbaa" or a name; white and false for anything else.
    bool Find(std::string_view name, Color& color) const;
    Color Get(std::string_view name) const;

private:
    std::map<std::string, Color, std::less<>> _colors;
};

// Shared by all pictures and labels of a stage.
struct Looks {
    const IArt& art;
    const Palette& colors;
    const WordTable& icons;  // that a text may contain, by the names it uses for them
    Localisation& texts;
};
