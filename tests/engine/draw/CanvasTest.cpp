#include "engine/device/Folder.h"
#include "engine/device/TempFolder.h"
#include "engine/device/Window.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/FrameFiller.h"
#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"
#include "engine/draw/Pictures.h"

#include <SDL.h>
#include <cairo.h>
#include <gtest/gtest.h>

#include <algorithm>

// A card without room: this function replaces SDL's own.
SDL_Texture* SDL_CreateTexture(SDL_Renderer*, Uint32, int, int, int) { return nullptr; }

namespace {

constexpr std::uint32_t red = 0xFFFF0000;

class CanvasTest : public testing::Test {
protected:
    std::string AddRed(int size) {
        Bitmap bitmap(size, size);
        std::ranges::fill(bitmap.pixels, red);
        return kit.Add(bitmap, Vec2{1, 1} * static_cast<float>(size));
    }

    const Folder assets = Folder::Assets();
    Kit kit{assets};
    const Letters letters{assets};
    Canvas canvas{nullptr, kit, letters};
};

TEST_F(CanvasTest, ShowsPicturesMadeWhileTheGameRuns) {
    canvas.Resize({20, 20}, 1);
    const std::string name = AddRed(10);
    const auto draw = [&] {
        return canvas.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
            brush.Place({}, {0, 0, 20, 20}, 1, false, true);
            brush.Picture(name, {0, 0, 10, 10}, Look::Normal, {});
        });
    };
    EXPECT_TRUE(draw());
    EXPECT_EQ(canvas.Picture().At(5, 15), red);
    EXPECT_EQ(canvas.Picture().At(15, 5), 0xFF000000);
    EXPECT_FALSE(draw());  // nothing has changed
    canvas.Lost();
    EXPECT_TRUE(draw());
}

TEST_F(CanvasTest, MirrorsPictures) {
    canvas.Resize({20, 20}, 1);
    Bitmap bitmap(20, 20);
    for (int i = 0; i < 100; ++i) {
        bitmap.At(i % 10, i / 10) = red;  // the upper left quarter
    }
    const std::string name = kit.Add(bitmap, {20, 20});
    const auto draw = [&](float degrees) {
        canvas.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
            brush.Place(Matrix::Move({20, 0}) * Matrix::Scale({-1, 1}), {0, 0, 20, 20}, 1, false, true);
            brush.Picture(name, {0, 0, 20, 20}, Look::Normal, {}, degrees);
        });
        return canvas.Picture();
    };
    EXPECT_EQ(draw(0).At(15, 5), red);
    EXPECT_EQ(draw(90).At(15, 15), red);  // turned to the lower left before it is mirrored
}

TEST_F(CanvasTest, ShapesShowPartsOfPicturesAndMixTheirColours) {
    canvas.Resize({40, 20}, 1);
    Bitmap bitmap(20, 20);
    std::ranges::fill(bitmap.pixels, 0xFF0000FF);
    std::fill_n(bitmap.pixels.begin(), 200, red);  // the upper half
    const std::string name = kit.Add(bitmap, {20, 20});
    canvas.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
        brush.Place({}, {0, 0, 40, 20}, 1, false, true);
        const Painter::Corner upper[] = {{{0, 0}, {0, .6f}}, {{0, 20}, {0, 1}}, {{20, 20}, {1, 1}}};
        brush.Shape(name, upper, Look::Normal);
        const Color black{0, 0, 0};
        const Painter::Corner plain[] = {{{20, 0}, {}, black}, {{20, 20}, {}, black}, {{40, 20}, {}, {}}};
        brush.Shape("", plain, Look::Normal);
    });
    const Bitmap picture = canvas.Picture();
    EXPECT_EQ(picture.At(3, 10), red);
    EXPECT_EQ(picture.At(15, 15), 0xFF000000) << "outside";
    EXPECT_NEAR(picture.At(30, 4) & 255, 128, 10);
}

TEST_F(CanvasTest, LargePicturesCanTurn) {
    const std::string name = AddRed(900);
    canvas.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
        brush.Place({}, {0, 0, 540, 960}, 1, false, true);
        brush.Picture(name, {29, -506, 900, 900}, Look::Normal, {}, 88);
    });
    EXPECT_EQ(canvas.Picture().At(270, 800), red);
}

TEST_F(CanvasTest, PicturesThatTouchLeaveNoGap) {
    canvas.Resize({100, 1}, 1);
    const std::string name = AddRed(10);
    canvas.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
        brush.Place(Matrix::Scale(.97f), {0, 0, 100, 1}, 1, false, false);
        for (int i = 0; i < 9; ++i) {
            brush.Picture(name, {static_cast<float>(10 * i), 0, 10, 10}, Look::Normal, {});
        }
    });
    for (int x = 0; x < 87; ++x) {
        EXPECT_EQ(canvas.Picture().At(x, 0), red) << x;
    }
}

TEST_F(CanvasTest, FillsRoomsThatReachFarOffTheScreen) {
    canvas.Resize({20, 20}, 1);
    canvas.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
        brush.Place({}, {0, 0, 20, 20}, 1, false, false);
        brush.Fill({0, -1990, 20, 2000}, {1, 0, 0});
    });
    EXPECT_EQ(canvas.Picture().At(10, 15), red);
}

TEST_F(CanvasTest, WhatIsScaledToNothingIsNotDrawn) {
    canvas.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
        brush.Place(Matrix::Scale({0, 1}), {0, 0, 20, 20}, 1, false, true);
        brush.Picture("icon-coin", {0, 0, 10, 10}, Look::Normal, {});
        brush.Nine("ui-panel", {0, 0, 100, 100}, Look::Normal, {});
        brush.Ring({5, 5}, 5, 2, .5f, {});
        brush.Text("a", {0, 0}, 20, {});
    });
    EXPECT_EQ(canvas.Picture().At(0, 955), 0xFF000000);
}

TEST_F(CanvasTest, AFrameAsideLeavesTheWindowAsItIs) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    const std::unique_ptr<Window> window = Window::Open("Test", {540, 960});
    ASSERT_TRUE(window);
    Canvas shown(window.get(), kit, letters);
    shown.Resize(window->Pixels(), 1);
    const SDL_Surface* surface = SDL_GetWindowSurface(SDL_GetWindowFromID(1));
    const auto pixel = [surface] { return *static_cast<std::uint32_t*>(surface->pixels) | 0xFF000000; };
    const auto nothing = [](Canvas::Brush&) {};
    shown.Frame({1, 0, 0}, nothing);
    shown.FrameAside({0, 0, 0}, nothing);
    EXPECT_EQ(shown.Picture().At(0, 0), 0xFF000000);
    EXPECT_EQ(pixel(), red);
    shown.Frame({0, 0, 0}, nothing);  // the same once more, but nobody has seen it
    EXPECT_EQ(pixel(), 0xFF000000);
}

TEST_F(CanvasTest, LeavesAGraphicsCardThatIsFull) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");  // which SDL treats as a card
    const std::unique_ptr<Window> window = Window::Open("Test", {540, 960});
    SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
    ASSERT_TRUE(window && window->Renderer());
    Canvas shown(window.get(), kit, letters);
    shown.Resize(window->Pixels(), 1);
    const std::string name = AddRed(10);
    window->Wait(0);  // the events of its opening
    shown.Frame({0, 0, 0}, [&](Canvas::Brush& brush) {
        brush.Place({}, {0, 0, 20, 20}, 1, false, true);
        brush.Picture(name, {0, 0, 10, 10}, Look::Normal, {});
    });
    EXPECT_FALSE(window->Renderer());
    EXPECT_EQ(window->Wait(0).back().kind, WindowEvent::Kind::Resized)
        << "without a card it may have fewer pixels";
    EXPECT_EQ(shown.Picture().At(5, window->Pixels().y - 5), red);
}

TEST(LettersTest, CanBeDestroyedWhileCairoUsesOtherFonts) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 20, 20);
    cairo_t* title = cairo_create(surface);  // such as a window's title bar, where the program draws it
    cairo_font_face_t* font = cairo_user_font_face_create();
    cairo_set_font_face(title, font);
    cairo_get_scaled_font(title);
    Letters(Folder::Assets()).Draw("a", 20, 0);
    cairo_font_face_destroy(font);
    cairo_destroy(title);
    cairo_surface_destroy(surface);
}

TEST(AtlasTest, ForgetsWhatWasNotSeenForTheLongestTime) {
    Atlas atlas(nullptr, 250);
    const auto insert = [&atlas] { return atlas.Insert(Bitmap(10, 10)); };
    const auto first = insert();
    const auto second = insert();
    atlas.BeginFrame();
    atlas.Seen(*first);
    const auto third = insert();
    EXPECT_TRUE(second->Gone());
    const auto fourth = insert();  // more than it should keep, but all of them are on the screen
    EXPECT_FALSE(first->Gone() || third->Gone() || fourth->Gone());
}

TEST(PicturesTest, AFlatOneDoesNotStandInForATallOne) {
    const Kit kit(Folder::Assets());
    Atlas atlas(nullptr, 100000);
    Pictures pictures(kit, atlas);
    const auto heightShown = [&pictures](Vec2 size) {
        pictures.BeginFrame();
        return pictures.Find("ui-round", Look::Normal, size)->size.y;
    };
    EXPECT_EQ(heightShown({100, 8}), 8);
    EXPECT_EQ(heightShown({100, 100}), 100);
    EXPECT_EQ(heightShown({104, 104}), 100) << "while it grows";
}

Quad Square(float x, SDL_Color color, float size = 10) {
    const auto corner = [color](float left, float y) { return SDL_Vertex{{left, y}, color, {}}; };
    return {{corner(x, 0), corner(x + size, 0), corner(x + size, size), corner(x, size)},
            {0, 0, 100, 50},
            nullptr,
            0};
}

TEST(FrameFillerTest, FillsOnlyWhereSomethingHasChanged) {
    constexpr SDL_Color coat{255, 0, 0, 255};
    FrameFiller filler;
    filler.Resize({100, 50});
    EXPECT_FALSE(filler.Fill({Square(0, coat), Square(80, coat)}).empty());
    EXPECT_TRUE(filler.Fill({Square(0, coat), Square(80, coat)}).empty());
    const std::vector<SDL_Rect>& changed = filler.Fill({Square(0, coat), Square(81, coat)});
    ASSERT_EQ(changed.size(), 1u);
    EXPECT_EQ(changed[0].x, 80);
    EXPECT_EQ(changed[0].w, 11);
}

TEST(FrameFillerTest, WhatMovesBehindAWindowChangesNothing) {
    Bitmap window(40, 40);
    std::ranges::fill(window.pixels, 0xFFFFFFFF);
    Bitmap frame = window;
    frame.At(20, 20) = 0;
    Atlas atlas(nullptr, 10000);
    const auto changes = [&atlas](const Bitmap& picture) {
        const auto raster = atlas.Insert(picture);
        Quad front = Square(0, {255, 255, 255, 255}, 40);
        for (SDL_Vertex& corner : front.corners) {
            corner.tex_coord = {corner.position.x + raster->left, corner.position.y + raster->top};
        }
        front.raster = raster.get();
        FrameFiller filler;
        filler.Resize({32, 32});
        filler.Fill({Square(1, {255, 0, 0, 255}), front});
        return !filler.Fill({Square(2, {255, 0, 0, 255}), front}).empty();
    };
    EXPECT_FALSE(changes(window));
    EXPECT_TRUE(changes(frame));
}

TEST(FrameFillerTest, PartialFillsGiveTheSamePictureAsAFullOne) {
    const Quad ground = Square(0, {0, 255, 0, 255}, 32);
    const Quad winter = Square(0, {255, 255, 255, 255}, 32);
    const Quad glass = Square(2, {0, 0, 128, 128});
    const auto animal = [](float x) { return Square(x, {128, 0, 0, 128}); };
    FrameFiller filler;
    filler.Resize({32, 32});
    const Quads frames[] = {{ground, animal(1), glass},
                            {ground, animal(2), glass},
                            {ground, animal(3), glass},
                            {ground, glass},
                            {ground, glass, glass},
                            {winter, animal(3), glass},
                            {winter, animal(4), glass},
                            {ground, animal(4), glass},
                            {ground}};
    for (const Quads& frame : frames) {
        FrameFiller fresh;
        fresh.Resize({32, 32});
        fresh.Fill(frame);
        filler.Fill(frame);
        EXPECT_EQ(filler.Picture().pixels, fresh.Picture().pixels) << &frame - frames;
    }
}

TEST(Kit, ReadsARemovedPictureAnew) {
    const TempFolder temp;
    const auto draw = [&temp](const char* size) {
        temp.folder.Write(
            "art/box.svg",
            std::string("<svg xmlns='http://www.w3.org/2000/svg' viewBox=\"0 0 ") + size + " 10\"></svg>");
    };
    Kit kit(temp.folder);
    draw("10");
    EXPECT_EQ(kit.Find("box")->box.width, 10);
    draw("20");
    EXPECT_EQ(kit.Find("box")->box.width, 10);
    kit.Remove("box");
    EXPECT_EQ(kit.Find("box")->box.width, 20);
}

}  // namespace
