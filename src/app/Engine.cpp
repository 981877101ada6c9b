#include "app/Engine.h"

#include "app/Components.h"

#include "engine/core/Frame.h"
#include "engine/core/Mistakes.h"
#include "engine/device/Document.h"
#include "engine/motion/ClipFile.h"
#include "scene/Prefab.h"

#include <ctime>

namespace app {

namespace {

void RegisterAssets(Assets& assets, const Folder& folder) {
    assets.Register<ClipFile>([&folder](std::string_view name) -> std::shared_ptr<const ClipFile> {
        const std::optional<std::string> text = folder.Read("views/" + std::string(name) + ".anim");
        if (!text) {
            return nullptr;
        }
        Mistakes mistakes;
        auto clips = std::make_shared<ClipFile>(ParseClips(name, *text, mistakes));
        LogMistakes(mistakes.All());
        return clips;
    });
}

}  // namespace

Engine::Engine(std::unique_ptr<Window> opened, Folder player, std::string_view language)
    : playerFolder(std::move(player)),
      preferences(playerFolder, background, clock),
      texts(ReadText(assetFolder, "texts/texts.csv"), preferences),
      random(static_cast<std::uint64_t>(std::time(nullptr))),
      sounds(assetFolder, clock, random),
      kit(assetFolder),
      letters(assetFolder),
      art(kit, letters),
      colors(ReadWordTable(ReadText(assetFolder, "views/colors.txt"))),
      icons(ReadWordTable(ReadText(assetFolder, "views/icons.txt"))),
      looks{art, colors, icons, texts},
      components(app::Components()),
      views(assetFolder, looks, components, nullptr),
      window(std::move(opened)),
      canvas(window.get(), kit, letters),
      loop(clock, stage, canvas, window.get()) {
    texts.Start("", language);
    RegisterAssets(assets, assetFolder);
    scene::RegisterPrefabs(assets, assetFolder);
    // Music and sounds stop while the window is minimised.
    loop.paused.Subscribe(life, [this](bool paused) { sounds.Mute(Sounds::Muter::Background, paused); });
    stage.assets = &assets;
    stage.looks = &looks;
    stage.sounds = &sounds;
    if (window) {
        constexpr int size = 128;
        window->SetIcon(kit.Draw("app-icon", size, size).pixels.data(), {size, size});
    }
}

Engine::~Engine() {
    Save();
    EndFrame();
}

void Engine::Save() {
    preferences.Save();
    background.Finish();
}

}  // namespace app
