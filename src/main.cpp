#include "app/Engine.h"
#include "app/ExpectedFailures.h"
#include "app/Game.h"
#include "app/RunningAlready.h"
#include "engine/core/Text.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/FolderClaim.h"
#include "engine/device/Notifications.h"
#include "engine/device/Web.h"
#include "foundation/BuildInfo.h"
#include "foundation/Diagnostics.h"
#include "shell/Cheats.h"
#include "shell/Console.h"
#include "shell/ConsoleView.h"
#include "shell/GameGlobalConfig.h"
#include "workbench/EconomyTool.h"
#include "workbench/Gallery.h"
#include "workbench/GameCheats.h"
#include "workbench/LifeTool.h"
#include "workbench/SaveTool.h"

#include <charconv>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <string>
#include <thread>
#include <vector>

namespace {

using Words = std::vector<std::string>;

std::string Option(const Words& words, std::string_view name) {
    for (std::size_t i = 0; i + 1 < words.size(); ++i) {
        if (words[i] == name) {
            return words[i + 1];
        }
    }
    return "";
}

// The title of the window.
constexpr const char* gameName = "Barnroad";
// The size of the window on a desktop, when the game starts.
const Vec2i windowSize{540, 960};

std::unique_ptr<Window> OpenWindow() { return Window::Open(gameName, windowSize); }

int TellOfPicture(bool isWritten, const std::string& file) {
    std::printf("%s %s\n", isWritten ? "A picture of it is in" : "No picture could be written to",
                file.c_str());
    return isWritten ? 0 : 1;
}

// Runs in the window; without one it lets some seconds pass and leaves a picture.
int Run(app::Engine& engine, const std::string& picture) {
    if (engine.window) {
        engine.loop.Run();
        return 0;
    }
    for (int frame = 0; frame < 300; ++frame) {
        engine.loop.Step(1 / 60.f);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // the game server needs time, too
    }
    std::printf("There is no display here. ");
    return TellOfPicture(WritePng(engine.loop.Picture(), picture), picture);
}

int RunGallery(const Words& words) {
    const std::string picture = Option(words, "--picture");
    const std::string name = words.size() > 1 && words[1][0] != '-' ? words[1] : "";
    app::Engine engine(picture.empty() ? OpenWindow() : nullptr,
                       Folder::Persistent("games.barnroad.gallery"));
    workbench::Gallery gallery(engine);
    if (!name.empty() && !gallery.Show(name)) {
        std::printf("The gallery has no \"%s\". Names with that word:\n", name.c_str());
        for (const std::string& known : gallery.Names()) {
            if (ContainsIgnoreCase(known, name)) {
                std::printf("  %s\n", known.c_str());
            }
        }
        return 1;
    }
    if (engine.window) {
        if (name.empty()) {
            gallery.ShowList();
        }
        return Run(engine, "");
    }
    if (!name.empty()) {
        const std::string file = picture.empty() ? "build/gallery.png" : picture;
        return TellOfPicture(gallery.WritePicture(name, file), file);
    }
    const std::string folder = picture.empty() ? "build/gallery" : picture;
    std::filesystem::create_directories(folder);
    std::printf("Writing a picture of each to %s\n", folder.c_str());
    return gallery.WriteAll(folder) > 0;
}

int RunSaveTool(const Words& words) {
    if (words.size() < 2) {
        std::printf("Which save? ./play save FILE [NEW FILE IN THE OTHER FORM]\n");
        return 1;
    }
    const workbench::SaveTool tool(Folder::Assets());
    return words.size() > 2 ? tool.Convert(words[1], words[2]) : tool.Show(words[1]);
}

int RunEconomy(const Words& words) {
    workbench::EconomyTool::Options options;
    const auto read = [&words](std::string_view name, auto& number) {
        const std::string text = Option(words, name);
        return text.empty() ||
               std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc();
    };
    workbench::LifePlan life{.days = 0};
    if (const std::string visits = Option(words, "--visits"); !visits.empty()) {
        life.visits = workbench::ReadVisits(visits);
    }
    if (!read("--city", options.city) || !read("--hours", options.hours) || !read("--seed", options.seed) ||
        !read("--days", life.days) || !read("--first", life.first.minutes) || life.visits.empty()) {
        std::printf(
            "./play economy [--city N] [--hours H] [--seed S] [--buys cheapest]\n"
            "./play economy --days N [--first MINUTES] [--visits HOUR:MINUTES,HOUR:MINUTES...] [--seed S]\n");
        return 1;
    }
    if (life.days > 0) {
        return workbench::PlayLives(life, static_cast<std::uint64_t>(options.seed));
    }
    options.thoughtless = Option(words, "--buys") == "cheapest";
    return workbench::EconomyTool(Folder::Documents()).Play(options);
}

int Explain(const Words&) {
    std::printf("./play [--journal FILE], or one of: gallery, economy, save, bench. README.md tells more.\n");
    return 1;
}

int Play(const Words& words) {
    auto config = shell::GameGlobalConfig::Load(Folder::Persistent("barnroad"));
    config.eventJournal = Option(words, "--journal");
    auto build = foundation::BuildInfo::Load(Folder::Documents());
    build.bundleIdentifier = config.applicationId;
    Application application{.id = config.applicationId, .name = gameName, .version = build.bundleVersion};
#ifndef NDEBUG
    application.development = true;
#endif
    const Folder player = Folder::Persistent(application.id);
    std::unique_ptr<Window> window = OpenWindow();
    // Outlives the player's folder, so that the game server knows who plays after a reinstall.
    const Folder identity = Folder::Persistent("barnroad/" + application.id);
    Device device(identity, window.get());
    const FolderClaim claim(player);
    if (!claim.Granted()) {
        app::Engine engine(std::move(window), player, device.Facts().language);
        app::ShowRunningAlready(engine);
        Run(engine, "barnroad.png");
        return 1;
    }
    DeviceClock clock;
    foundation::Diagnostics diagnostics(application, NameOf(config.buildType), device.Facts(), clock, player,
                                        build);
    app::ExpectedFailures expected;
    diagnostics.errors.RegisterProcessor(expected, 0);
    app::Engine engine(std::move(window), player, device.Facts().language);
    DesktopNotifications notifications(application, Folder::Assets().Path() + "/art/app-icon.svg");
    Web web;
    app::Game game(engine, {application, config, device, clock, notifications, web});
#ifndef NDEBUG  // for developers only
    shell::Console console;
    const shell::Cheats cheats(console, engine.loop, engine.texts, build);
    const workbench::GameCheats gameCheats(console, engine, game);
    const shell::ConsoleView consoleView(console, engine.canvas, engine.kit);
#endif
    return Run(engine, "barnroad.png");
}

}  // namespace

int main(int count, char** arguments) {
    // A write that fails is noticed where it happens: a file over the user's limit, a reader that went away.
    std::signal(SIGXFSZ, SIG_IGN);
    std::signal(SIGPIPE, SIG_IGN);
    const Words words(arguments + 1, arguments + count);
    const std::string first = words.empty() ? "--journal" : words[0];
    const auto run = first == "--journal" ? Play
                     : first == "gallery" ? RunGallery
                     : first == "economy" ? RunEconomy
                     : first == "save"    ? RunSaveTool
                                          : Explain;
    return run(words);
}
