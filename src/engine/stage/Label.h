#pragma once

#include "engine/stage/Graphic.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Typesetter.h"

#include <string>
#include <vector>

// A text on the screen: one line that shrinks to fit its room, or several of about the same length. It may
// contain line breaks and these tags; anything else in angle brackets is plain text.
//
//     <sprite name=soft>            an icon
//     <color=#rrggbb> <style=good>  until </color> or </style>; a style is a named colour
//     <size=30> <size=80%>          until </size>
//     <voffset=2> <voffset=.1em>    higher, until </voffset>
//     <link=https://...>            until </link>; LinkAt finds it
//     <b> </b>                      no effect: all letters are bold
class Label final : public Graphic {
public:
    struct Style {
        float size = 20;
        std::string color;  // by default dark, or white with an outline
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

    // The link at this place, in the object's own coordinates; "" where there is none.
    std::string_view LinkAt(Vec2 place);

    bool Present() const override { return !_text.empty(); }
    bool Solid() const override { return _hasLinks; }
    Vec2 SizeFor(Vec2 told) const override;
    bool GivesWay() const override { return true; }
    bool Fits() const;  // in the room that layout gave it, shrunk as far as it may be
    void Draw(Painter& painter, Rect room) override;

private:
    // Where the text lies in its room.
    struct Block {
        const std::vector<TextLine>& lines;
        Rect room;
        float size;
        float baseline;  // of the first line
    };

    void Created() override;
    void Translate();
    void Changed();
    Typesetter Setter() const { return {_looks.art, style.size}; }
    const std::vector<TextLine>& Lines(float room);
    Block Arranged(Rect room);
    static TextLine Written(TextLine line, std::size_t& letters);

    std::string_view OutlineColor() const;
    std::string_view FillColor() const;
    Color Shown(Color own) const;
    template<class F>
    Vec2 ForRuns(const TextLine& line, Vec2 start, float size, const F& draw) const;
    void DrawLine(Painter& painter, const TextLine& line, Vec2 start, float size) const;

    const Looks& _looks;
    std::string _text;
    std::string _term;
    bool _hasLinks = false;
    std::vector<TextLine> _written;  // split at its own line breaks
    std::vector<TextLine> _lines;    // as last broken ...
    Vec2 _brokenFor;                 // ... for this room and size
};
