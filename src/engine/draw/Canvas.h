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
    // A painter that can be led over the screen. Places are in logical units from the lower left corner.
    class Brush : public Painter {
    public:
        // What follows lies there. Things that rest on whole pixels are sharper; things of the world move too
        // softly for that.
        virtual void Place(const Matrix& toScreen, Rect clip, float alpha, bool grey, bool onPixels) = 0;
    };

    Canvas(Window* window, const Kit& kit, const Letters& letters);
    ~Canvas();
    Canvas(const Canvas&) = delete;

    // After a change of the window's size or scale. Art is drawn anew for it once the size has rested. The
    // screen begins behind so many pixels at the left; the background fills them.
    void Resize(Vec2i pixels, float pixelsPerUnit, int border = 0);

    Vec2i Pixels() const;
    Matrix FromPixels() const;  // counted from the upper left corner, to logical units

    void Lost();  // the window shows something else; the next frame is drawn even if nothing has changed

    // Nothing reaches the screen when the frame equals the last one. Returns whether it did.
    bool Frame(Color background, const Callback<void(Brush&)>& draw);
    float Held() const;  // for so many seconds the display kept the last frame waiting

    // Only Picture shows this one; the window keeps what it has until the next frame.
    void FrameAside(Color background, const Callback<void(Brush&)>& draw);

    // Nothing of it is shown, but its art is ready then.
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
