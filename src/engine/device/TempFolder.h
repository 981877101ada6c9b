#pragma once

#include "engine/device/Folder.h"

#include <cstdlib>
#include <filesystem>

// An empty folder for one test or one simulated player, removed at its end. It lies in memory if possible:
// nobody needs it after a power failure, and waiting for the disk would take most of the time.
class TempFolder {
public:
    explicit TempFolder(Folder::Watcher watcher = nullptr)
        : root(mkdtemp(std::string(Parent() / "barnroad-XXXXXX").data())),
          folder(root / "game", std::move(watcher)) {}
    ~TempFolder() { std::filesystem::remove_all(root); }
    TempFolder(const TempFolder&) = delete;

    const std::filesystem::path root;
    const Folder folder;

private:
    static std::filesystem::path Parent() {
        const std::filesystem::path memory = "/dev/shm";
        return std::filesystem::is_directory(memory) ? memory : std::filesystem::temp_directory_path();
    }
};
