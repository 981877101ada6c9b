#pragma once

#include "engine/stage/Graphic.h"

#include <string>
#include <vector>

class Fields;

namespace ui {

// A picture that its subclass lays out as a shape of many corners. The shape is rebuilt when something about
// it has changed, and otherwise only drawn again.
class UIVectorGraphics : public Graphic {
public:
    std::string_view Picture() const override { return _texture; }  // without one it has only its colours
    void SetPicture(std::string_view picture) override { _texture = picture; }
    bool Roams() const override { return true; }
    void Draw(Painter& painter, Rect room) override;

    void ForceRebuildGeometry() { _needUpdateGeometry = true; }

    using Corners = std::vector<Painter::Corner>;

    // Adds a quad as two triangles. Its corners, like those of the picture, begin at the lower left.
    static void AddQuad(Corners& corners, const Painter::Corner (&around)[4]);
    static void AddQuad(Corners& corners, Rect room, Rect part, Color color);

protected:
    void VisitTexture(Fields& f);
    void RebuildIfNeeded();
    virtual void Rebuild(Corners& corners) = 0;  // into an empty list

    void Enabled() override { ForceRebuildGeometry(); }
    void RectChanged() override { ForceRebuildGeometry(); }
    void LayoutDone() override { ForceRebuildGeometry(); }

    Corners corners;

private:
    std::string _texture;
    bool _needUpdateGeometry = true;
};

}  // namespace ui
