#pragma once

#include "engine/device/Folder.h"
#include "persistence/AES.h"

#include <memory>
#include <string>
#include <vector>

namespace persistence {

class IPersistentStorage;

// Which file is read for a name.
enum class VersionHandling {
    Automatic,         // the last one written, else that of the newest old version
    ExplicitFileName,  // only the one with exactly this name
    SaveGameInfo,      // that of one given version, which has several files; nothing is written
};

// One version of the saved game, by the names of its files without version and extension.
struct FullSaveGameInfo {
    bool IsEmpty() const { return fileNames.empty(); }
    std::string ToString() const;

    int version = 0;
    std::vector<std::string> fileNames;
    std::vector<std::string> filePaths;  // of the same files
};

// Where saves are kept, and in which format.
struct FileStorageOptions {
    Folder savesDirectory;
    std::string saveExt;
    std::shared_ptr<const IPersistentStorage> storage;
    VersionHandling versionHandling = VersionHandling::Automatic;
    FullSaveGameInfo saveGameInfo = {};
};

// The key and the password with which this build encrypts its saves, from assets/data/save-cipher.json.
AES::Context SaveCipher(const Folder& assets);

// Throws when a text of the cipher is too short to protect anything.
FileStorageOptions ReleaseStorageOptions(const Folder& player, const AES::Context& cipher);
FileStorageOptions DevelopmentStorageOptions(const Folder& player);

}  // namespace persistence
