#pragma once

#include "engine/core/Color.h"

#include <string>
#include <string_view>
#include <vector>

struct Looks;

// A piece of a text that has one look.
struct TextRun {
    std::string text;    // or
    std::string sprite;  // an icon
    std::string link;
    Color color;
    bool colored = false;
    float size = 1;       // times the size of the label ...
    float ownSize = 0;    // ... or this size instead
    float raised = 0;     // in units
    float raisedEms = 0;  // in multiples of the letters' size
};

using TextLine = std::vector<TextRun>;

// Cuts a text at its own line breaks and at the tags, which are listed at Label.
std::vector<TextLine> ReadTags(std::string_view text, const Looks& looks);
