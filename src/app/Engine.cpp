#include "app/Engine.h"

#include "app/Components.h"

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/motion/ClipFile.h"

#include <ctime>

namespace app {

namespace {

std::string ReadAsset(const Folder& folder, std::string_view name) {
    std::optional<std::string> content = folder.Read(name);
    if (!content) {
        LogError("The asset \"" + std::string(name) + "\" is missing");
    }
    return std::move(content).value_or("");
}

void RegisterAssets(Assets& assets, const Folder& folder) {
    assets.Register<ClipFile>([&folder](std::string_view name) -> std::shared_ptr<const ClipFile> {
        const std::optional<std::string> text = folder.Read("views/" + std::string(name) + ".anim");
        if (!text) {
            return nullptr;
        }
        Mistakes mistakes;
        auto clips = std::make_shared<ClipFile>(ParseClips(name, *text, mistakes));
        for (const std::string& mistake : mistakes.All()) {
            LogError(mistake);
        }
        return clips;
    });
}

}  // namespace

Engine::Engine(Display display, Folder player)
    : playerFolder(std::move(player)),
      preferences(playerFolder, background, clock),
      texts(ReadAsset(assetFolder, "texts/texts.csv"), preferences),
      random(static_cast<std::uint64_t>(std::time(nullptr))),
      sounds(assetFolder, clock, random),
      kit(assetFolder),
      letters(assetFolder),
      art(kit, letters),
      colors(ReadAsset(assetFolder, "views/colors.txt")),
      looks{art, colors, texts},
      components(app::Components()),
      views(assetFolder, looks, components, nullptr),
      window(display == Display::Window ? Window::Open("Barnroad", {540, 960}) : nullptr),
      canvas(window ? window->Handle() : nullptr, kit, letters),
      loop(clock, stage, canvas, window.get()) {
    texts.Start("", "English");
    RegisterAssets(assets, assetFolder);
    loop.paused.Subscribe(life, [this](bool paused) { sounds.Mute(Sounds::Muter::Background, paused); });
    stage.assets = &assets;
    stage.looks = &looks;
}

Engine::~Engine() {
    preferences.Save();
    background.Finish();
    EndFrame();
}

}  // namespace app
