#include "persistence/MakeWay.h"

#include "engine/core/Log.h"
#include "engine/device/Folder.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>

namespace persistence {

namespace {

namespace fs = std::filesystem;

fs::path Aside(const fs::path& obstacle) {
    std::error_code ignored;
    fs::path aside = obstacle.native() + ".aside";
    for (int i = 2; fs::exists(aside, ignored); ++i) {
        aside = obstacle.native() + ".aside-" + std::to_string(i);
    }
    return aside;
}

bool Report(const fs::path& obstacle, const fs::path& aside, bool moved) {
    if (moved) {
        LogWarning(obstacle.native() + " was in the way and is now " + aside.native());
    }
    return moved;
}

bool Move(const fs::path& obstacle) {
    const fs::path aside = Aside(obstacle);
    return Report(obstacle, aside, rename(obstacle.c_str(), aside.c_str()) == 0);
}

// Exchanges the folder for a copy in one step, so that the saves are always where the game looks for them.
bool ExchangeForCopy(const fs::path& folder) {
    const fs::path aside = Aside(folder);
    std::error_code error;
    Folder(aside).Make();
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        fs::copy(*entry, aside / entry->path().filename(), fs::copy_options::recursive, error);
    }
    const bool exchanged =
        !error && renameat2(AT_FDCWD, aside.c_str(), AT_FDCWD, folder.c_str(), RENAME_EXCHANGE) == 0;
    if (!exchanged) {
        fs::remove_all(aside, error);
    }
    return Report(folder, aside, exchanged);
}

}  // namespace

bool MakeWay(const Folder& folder, const std::string& file) {
    std::error_code ignored;
    const fs::path home = folder.Path();
    for (const fs::path& place : {home / file, home / (file + ".new")}) {
        if (fs::is_directory(place, ignored)) {
            return Move(place);
        }
    }
    if (fs::is_directory(home, ignored)) {
        return access(home.c_str(), W_OK | X_OK) != 0 && ExchangeForCopy(home);
    }
    return fs::exists(home, ignored) && Move(home);
}

}  // namespace persistence
