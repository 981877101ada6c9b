#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/device/Background.h"
#include "engine/device/Folder.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/device/Sounds.h"
#include "engine/device/Window.h"
#include "engine/draw/Art.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"
#include "engine/stage/Assets.h"
#include "engine/stage/Loop.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"

#include <memory>

namespace app {

// The parts of the engine that every run of the program has, in the order in which they need each other.
// Without a window everything works the same, and a frame is a picture in memory.
class Engine {
public:
    // The language applies until the player has chosen one.
    Engine(std::unique_ptr<Window> window, Folder playerFolder, std::string_view language = "English");
    ~Engine();

    // Returns when everything is written to the disk, or after some seconds. The destructor calls it, too.
    void Save();

    Folder assetFolder = Folder::Assets();
    Folder playerFolder;
    Background background;
    Clock clock;
    Preferences preferences;
    Localisation texts;
    Random random;
    Sounds sounds;
    Kit kit;
    Letters letters;
    Art art;
    Palette colors;
    WordTable icons;
    Looks looks;
    TypeList components;  // that view files may name
    Views views;
    Assets assets;
    Stage stage;
    std::unique_ptr<Window> window;  // null without a display
    Canvas canvas;
    Loop loop;

    Lifetime life;
};

}  // namespace app
