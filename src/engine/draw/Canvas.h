#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Painter.h"

#include <memory>

class Batch;
class Kit;
class Letters;
class Window;

// Where a frame is drawn: a window, or memory for tests and pictures.
class Canvas {
public:
    // A painter that can be moved over the screen. Places are in logical units from the lower left corner.
    class Brush : public Painter {
    public:
        // For everything drawn next. `onPixels` rounds places to whole pixels, which is sharper; things in
        // the world move too smoothly for that.
        virtual void Place(const Matrix& toScreen, Rect clip, float alpha, bool grey, bool onPixels) = 0;
    };

    Canvas(Window* window, const Kit& kit, const Letters& letters);
    ~Canvas();
    Canvas(const Canvas&) = delete;

    // To be called when the window's size or scale has changed. Art is drawn anew once the size stops
    // changing. `border` is how many pixels lie to the left of the screen; the background fills them.
    void Resize(Vec2i pixels, float pixelsPerUnit, int border = 0);

    Vec2i Pixels() const;
    Matrix FromPixels() const;  // counted from the upper left corner, to logical units

    void Lost();  // the window shows something else; the next frame is drawn even if nothing has changed

    // A frame that equals the last one doesn't reach the screen. Returns whether this one did.
    bool Frame(Color background, const Callback<void(Brush&)>& draw);
    float Held() const;  // how many seconds the display kept the last frame waiting

    // Only Picture shows this frame; the window keeps what it has until the next one.
    void FrameAside(Color background, const Callback<void(Brush&)>& draw);

    // Nothing of this is shown, but its art is ready afterwards.
    void Rehearse(const Callback<void(Brush&)>& draw);

    Bitmap Picture();  // of the last frame

    // For the tools of developers, over everything and in every frame.
    Callback<void(Brush&)> drawOnTop;

private:
    struct Output;

    void Show(bool all);

    std::unique_ptr<Output> _output;
    std::unique_ptr<Batch> _batch;
};
