#pragma once

#include "engine/device/Folder.h"

#include <cstdlib>
#include <filesystem>

// An empty folder for one test, gone with it.
class TempFolder {
public:
    explicit TempFolder(Folder::Watcher watcher = nullptr)
        : root(mkdtemp(std::string(std::filesystem::temp_directory_path() / "barnroad-XXXXXX").data())),
          folder(root / "game", std::move(watcher)) {}
    ~TempFolder() { std::filesystem::remove_all(root); }
    TempFolder(const TempFolder&) = delete;

    const std::filesystem::path root;
    const Folder folder;
};
