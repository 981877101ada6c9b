#pragma once

#include "engine/stage/Graphic.h"
#include "engine/stage/Looks.h"

#include <string>
#include <vector>

// A text on the screen: one line that shrinks to its room, or several of about the same length. Tags in it
// show icons and change the colour: `<sprite name=soft>`, `<color=#rrggbb>`, `</color>`.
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

    bool Present() const override { return !_text.empty(); }
    Vec2 SizeFor(Vec2 told) const override;
    bool GivesWay() const override { return true; }
    bool Fits() const;  // in the room that layout gave it, shrunk as far as it may be
    void Draw(Painter& painter, Rect room) override;

private:
    struct Run {
        std::string text;    // or
        std::string sprite;  // an icon
        Color color;
        bool colored = false;
    };

    using Line = std::vector<Run>;

    void Created() override;
    void Translate();
    void Changed();
    float Width(const Line& line, float size) const;
    float RunWidth(const Run& run, float size) const;
    const std::vector<Line>& Lines(float room);
    std::vector<Line> Balanced(float room) const;
    std::vector<Line> Broken(float room) const;
    void DrawLine(Painter& painter, const Line& line, Vec2 start, float size) const;

    const Looks& _looks;
    std::string _text;
    std::string _term;
    Line _runs;
    std::vector<Line> _lines;  // as they were broken last ...
    Vec2 _brokenFor;           // ... for this room and size
};
