#pragma once

#include "engine/stage/TextRuns.h"

class IArt;

// Measures the lines of a label and breaks them. The label may show them smaller than its style says, so most
// functions take the size.
class Typesetter {
public:
    Typesetter(const IArt& art, float styleSize) : _art(art), _styleSize(styleSize) {}

    float SizeOf(const TextRun& run, float size) const;
    float Width(const TextRun& run, float size) const;
    float Width(const TextLine& line, float size) const;
    float Width(const std::vector<TextLine>& lines, float size) const;  // of the longest

    std::vector<TextLine> Broken(const std::vector<TextLine>& lines, float room) const;
    std::vector<TextLine> Balanced(const std::vector<TextLine>& lines, float room) const;

private:
    void Break(const TextLine& line, float room, std::vector<TextLine>& lines) const;

    const IArt& _art;
    float _styleSize;
};
