#pragma once

#include "collections/Classes.h"
#include "engine/core/Clock.h"
#include "engine/device/Background.h"
#include "engine/device/Document.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "engine/draw/Art.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"
#include "engine/stage/Loop.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "managers/Classes.h"
#include "notices/Classes.h"
#include "shell/UIWindowContainer.h"
#include "tutorial/Classes.h"
#include "tutorial/ITutorial.h"
#include "ui/Classes.h"
#include "ui/IScreens.h"
#include "world/EcsWorlds.h"

class Animator;
class CanvasScaler;
class Figure;
class ModalShade;
class ParticleSystem;
class WindowView;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

// The game's own views with their components, a world, and what the player is doing, set by hand.
struct HudStage : TempFolder {
    HudStage() {
        texts.Start("", "English");
        stage.looks = &looks;
    }

    template<class T>
    T& Show(std::string_view view, const Views::Parameters& parameters = {}) {
        Object& object = views.Instantiate(view, ui, parameters);
        T& component = *object.FindInChildren<T>(Object::Inactive::Include);
        if constexpr (std::is_base_of_v<shell::UIWindow, T>) {
            windows.RegisterWindow(component);
        }
        return component;
    }
    void Wait(float seconds) {
        for (; seconds > 0; seconds -= .03f) {
            loop.Step(.03f);
        }
    }

    struct Screens final : ui::IScreens {
        bool ShowsFarm() const override { return farm; }
        Promise<> FarmShown() const override { return {}; }
        bool OpensChest() const override { return chest; }
        void OpenShop(std::string_view category) override { shop += category; }
        bool ShopSells(std::string_view) const override { return sells; }

        bool farm = true;
        bool chest = false;
        bool sells = true;
        std::string shop;  // what was asked for
    };
    struct Tutorial final : tutorial::ITutorial {
        bool IsPassed() const override { return passed; }
        bool HasActiveStep() const override { return step.Pending(); }
        bool HasGreeting() const override { return false; }
        void Start() override {}
        void Stop() override {}
        void Skip() override {}
        Promise<> StepsFinished() override { return step; }

        bool passed = true;
        Promise<> step;
    };

    const Folder assets = Folder::Assets();
    const TypeList components = TypeList()
                                    .Add<CanvasScaler, ModalShade, ParticleSystem, WindowView,
                                         shell::CloseableView, shell::TitleView>()
                                    .Add<Animator, Figure>()
                                    .Add(tutorial::Components())
                                    .Add(ui::Components())
                                    .Add(notices::Components())
                                    .Add(managers::Components())
                                    .Add(collections::Components());
    Clock clock;
    Background background;
    Preferences preferences{folder, background, clock};
    Localisation texts{ReadText(assets, "texts/texts.csv"), preferences};
    Kit kit{assets};
    Letters letters{assets};
    const Art art{kit, letters};
    const Palette colors{ReadWordTable(ReadText(assets, "views/colors.txt"))};
    const WordTable icons = ReadWordTable(ReadText(assets, "views/icons.txt"));
    const Looks looks{art, colors, icons, texts};
    Views views{assets, looks, components, nullptr};
    Stage stage;
    Canvas canvas{nullptr, kit, letters};
    Loop loop{clock, stage, canvas, nullptr};
    Object& ui = stage.OpenScene("Game", Stage::Load::Alone).ui;

    shell::UIWindowContainer windows;
    world::GameNews news;
    world::GameWorld game{news};
    Screens screens;
    Tutorial tutorial;
};
