#include "app/Engine.h"
#include "app/ExpectedFailures.h"
#include "app/Game.h"
#include "app/RunningAlready.h"
#include "engine/core/Mistakes.h"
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
#include "workbench/Words.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <iterator>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace {

using workbench::Words;

// The title of the window.
constexpr const char* gameName = "Barnroad";
// The size of the window on a desktop, when the game starts.
const Vec2i windowSize{540, 960};

std::unique_ptr<Window> OpenWindow() { return Window::Open(gameName, windowSize); }

int TellOfPicture(bool isWritten, const std::string& file) {
    std::printf("%s %s\n", isWritten ? "A picture of it is in" : "No picture could be written to",
                std::filesystem::absolute(file).c_str());  // ./play may be called from any folder
    return isWritten ? 0 : 1;
}

// Runs what the engine shows in its window; without one it lets some seconds pass and writes a picture.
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

int RunGallery(Words& words) {
    std::string picture;
    words.Option("--picture", picture);
    const std::string name = words.Next();
    if (!words.AreUnderstood()) {
        return 1;
    }
    app::Engine engine(picture.empty() ? OpenWindow() : nullptr, Folder::Persistent("games.barnroad.gallery"),
                       SystemLanguage());
    workbench::Gallery gallery(engine);
    if (!name.empty() && !gallery.Show(name)) {
        const std::vector<std::string> names = gallery.Names();
        const std::string meant = DidYouMean(name, std::vector<std::string_view>(names.begin(), names.end()));
        std::string alike;
        for (const std::string& known : names) {
            if (ContainsIgnoreCase(known, name)) {
                alike += "\n  " + known;
            }
        }
        std::printf("The gallery has no \"%s\"%s%s%s\n", name.c_str(), meant.c_str(),
                    alike.empty() ? "" : "\nNames with that word:", alike.c_str());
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
    const std::string folder = std::filesystem::absolute(picture.empty() ? "build/gallery" : picture);
    std::filesystem::create_directories(folder);
    std::printf("Writing a picture of each to %s\n", folder.c_str());
    return gallery.WriteAll(folder) > 0;
}

int RunSaveTool(Words& words) {
    const std::string file = words.Next();
    const std::string target = words.Next();
    if (!words.AreUnderstood()) {
        return 1;
    }
    if (file.empty()) {
        std::fprintf(stderr, "Which save? %s\n", words.usage);
        return 1;
    }
    const workbench::SaveTool tool(Folder::Assets());
    return target.empty() ? tool.Show(file) : tool.Convert(file, target);
}

template<class T>
std::optional<T> Positive(std::string_view text) {
    const std::optional<T> number = ToNumber<T>(text);
    return number && *number > 0 ? number : std::nullopt;
}

int RunEconomy(Words& words) {
    int seed = 0;
    words.Option("--seed", seed, ToNumber<int>);
    workbench::LifePlan life;
    if (words.Option("--days", life.days, Positive<int>)) {
        words.Option("--first", life.first.minutes, Positive<double>);
        words.Option("--visits", life.visits, workbench::ReadVisits);
        return words.AreUnderstood() ? workbench::PlayLives(life, static_cast<std::uint64_t>(seed)) : 1;
    }
    workbench::EconomyTool::Options options{.seed = seed};
    words.Option("--city", options.city, ToNumber<int>);
    words.Option("--hours", options.hours, Positive<double>);
    words.Option("--buys", options.thoughtless, [](std::string_view what) {
        return what == "cheapest" ? std::optional(true) : std::nullopt;
    });
    return words.AreUnderstood() ? workbench::EconomyTool(Folder::Documents()).Play(options) : 1;
}

int Play(Words& words) {
    auto config = shell::GameGlobalConfig::Load(Folder::Persistent("barnroad"));
    words.Option("--journal", config.eventJournal);
    if (!words.AreUnderstood()) {
        return 1;
    }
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

// Only ./play knows how to start the benchmarks.
int RunBench(Words& words) {
    std::fprintf(stderr, "%s\n", words.usage);
    return 1;
}

struct Command {
    std::string_view name;
    const char* usage;
    int (*run)(Words& words);
};
constexpr Command commands[] = {
    {"", "./play [--journal FILE], or one of: gallery, economy, save, bench. README.md tells more.", Play},
    {"gallery", "./play gallery [NAME] [--picture FILE]", RunGallery},
    {"economy",
     "./play economy [--city N] [--hours H] [--seed S] [--buys cheapest]\n"
     "./play economy --days N [--first MINUTES] [--visits HOUR:MINUTES,HOUR:MINUTES...] [--seed S]",
     RunEconomy},
    {"save", "./play save FILE [NEW FILE IN THE OTHER FORM]", RunSaveTool},
    {"bench", "./play bench", RunBench},
};

int Explain(const char* unknown) {
    std::vector<std::string_view> names;
    std::ranges::transform(commands, std::back_inserter(names), &Command::name);
    std::fprintf(stderr, "unknown command \"%s\"%s\n%s\n", unknown, DidYouMean(unknown, names).c_str(),
                 commands[0].usage);
    return 1;
}

}  // namespace

int main(int count, char** arguments) {
    // A failed write returns an error instead of ending the program: a file over the user's limit, a reader
    // that went away.
    std::signal(SIGXFSZ, SIG_IGN);
    std::signal(SIGPIPE, SIG_IGN);
    const bool isNamed = count > 1 && arguments[1][0] != '-';
    const char* const name = isNamed ? arguments[1] : "";
    const auto command = std::ranges::find(commands, name, &Command::name);
    if (command == std::end(commands)) {
        return Explain(name);
    }
    const std::vector<std::string> typed(arguments + 1 + isNamed, arguments + count);
    if (std::ranges::count(typed, "--help") + std::ranges::count(typed, "-h") > 0) {
        std::puts(command->usage);
        return 0;
    }
    Words words(typed, command->usage);
    return command->run(words);
}
