#pragma once

#include "engine/device/Folder.h"
#include "persistence/AES.h"

#include <memory>

namespace persistence {

class IPersistentStorage;

// Where saves lie, and in which form.
struct FileStorageOptions {
    Folder savesDirectory;
    std::string saveExt;
    std::shared_ptr<const IPersistentStorage> storage;
};

AES::Context SaveCipher(const Folder& assets);  // that of this build

// Throws when the texts of the cipher protect nothing.
FileStorageOptions ReleaseStorageOptions(const Folder& player, const AES::Context& cipher);
FileStorageOptions DevelopmentStorageOptions(const Folder& player);

}  // namespace persistence
