#include "persistence/FileStorageOptions.h"

#include "engine/device/Document.h"
#include "persistence/EncryptedFileStorage.h"
#include "persistence/PlainFileStorage.h"

#include <fmt/format.h>

namespace persistence {

AES::Context SaveCipher(const Folder& assets) {
    AES::Context texts;
    ReadDocument(assets, "data/save-cipher.json", texts);
    return texts;
}

std::string FullSaveGameInfo::ToString() const {
    return fmt::format("Save v{} ({} files(s))", version, fileNames.size());
}

FileStorageOptions ReleaseStorageOptions(const Folder& player, const AES::Context& cipher) {
    return {player.Inner("Data"), "save", std::make_shared<EncryptedFileStorage>(cipher)};
}

FileStorageOptions DevelopmentStorageOptions(const Folder& player) {
    return {player.Inner("Data"), "devsave", std::make_shared<PlainFileStorage>()};
}

}  // namespace persistence
