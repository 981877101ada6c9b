#pragma once

#include "engine/stage/Graphic.h"
#include "engine/stage/Looks.h"

#include <string>
#include <vector>

// A text on the screen: one line that shrinks to its room, or several of about the same length. It may hold
// line breaks and these tags; whatever else stands in angle brackets is text.
//
//     <sprite name=soft>            an icon
//     <color=#rrggbb> <style=good>  until </color> or </style>; a style is a colour of the views
//     <size=30> <size=80%>          until </size>
//     <voffset=2> <voffset=.1em>    higher, until </voffset>
//     <link=https://...>            until </link>; LinkAt finds it
//     <b> </b>                      nothing, all letters are bold
class Label final : public Graphic {
public:
    struct Style {
        float size = 20;
        std::string color;  // by default dark, with an outline white
        std::string outline;
        std::string strike;
        std::string plate;  // a piece behind the text
        Vec2 align{.5f, .5f};
        Vec2 pad;
        bool wrap = false;
    };

    explicit Label(const Looks& looks) : _looks(looks) {}

    void SetText(std::string_view text);
    void SetTerm(std::string_view term);  // follows the language
    const std::string& Text() const { return _text; }

    Style style;
    bool greyed = false;  // on a button that can't be tapped
    int letters = -1;     // that have been written so far, each at its final place; -1: all
    int LetterCount() const;

    // What the text leads to at this place, in the measure of its object. "" where there is no link.
    std::string_view LinkAt(Vec2 place);

    bool Present() const override { return !_text.empty(); }
    bool Solid() const override { return _hasLinks; }
    Vec2 SizeFor(Vec2 told) const override;
    bool GivesWay() const override { return true; }
    bool Fits() const;  // in the room that layout gave it, shrunk as far as it may be
    void Draw(Painter& painter, Rect room) override;

private:
    struct Run {
        std::string text;    // or
        std::string sprite;  // an icon
        std::string link;
        Color color;
        bool colored = false;
        float size = 1;       // of that of the label ...
        float ownSize = 0;    // ... or this instead
        float raised = 0;     // in units
        float raisedEms = 0;  // in sizes of the letters
    };

    using Line = std::vector<Run>;

    // Where the text lies in its room.
    struct Block {
        const std::vector<Line>& lines;
        Rect room;
        float size;
        float baseline;  // of the first line
    };

    void Created() override;
    void Translate();
    void Changed();
    bool Apply(std::string_view tag, Run& run);
    float SizeOf(const Run& run, float size) const;
    float Width(const Line& line, float size) const;
    float Width(float size) const;  // of the longest line
    float RunWidth(const Run& run, float size) const;
    const std::vector<Line>& Lines(float room);
    std::vector<Line> Balanced(float room) const;
    std::vector<Line> Broken(float room) const;
    void Break(const Line& line, float room, std::vector<Line>& lines) const;
    Block Arranged(Rect room);
    Line Written(Line line, std::size_t& letters) const;
    void DrawLine(Painter& painter, const Line& line, Vec2 start, float size) const;

    const Looks& _looks;
    std::string _text;
    std::string _term;
    bool _hasLinks = false;
    std::vector<Line> _written;  // between its own line breaks
    std::vector<Line> _lines;    // as they were broken last ...
    Vec2 _brokenFor;             // ... for this room and size
};
