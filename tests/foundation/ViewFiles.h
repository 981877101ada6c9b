#pragma once

#include "engine/core/Clock.h"
#include "engine/device/Background.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "engine/draw/Art.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"

// A test's own view files, and a scene for what is made from them.
struct ViewFiles : TempFolder {
    using Files = std::initializer_list<std::pair<std::string, std::string>>;

    struct NoArt final : IArt {
        const Piece* Find(std::string_view) const override { return nullptr; }
        float Width(std::string_view, float) const override { return 0; }
    };

    ViewFiles(TypeList known, Files files)
        : components(std::move(known)), views(Written(files), looks, components, nullptr) {}

    const Folder& Written(Files files) const {
        for (const auto& [name, text] : files) {
            folder.Write("views/" + name + ".view", text);
        }
        return folder;
    }

    const TypeList components;
    Clock clock;
    Background background;
    Preferences preferences{folder, background, clock};
    Localisation texts{"Term,English\n", preferences};
    const NoArt art;
    const Palette colors{{}};
    const WordTable icons;
    const Looks looks{art, colors, icons, texts};
    Views views;
    Stage stage;
    Object& ui = stage.OpenScene("Farm", Stage::Load::Alone).ui;
};
