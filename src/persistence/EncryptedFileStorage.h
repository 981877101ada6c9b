#pragma once

#include "persistence/AES.h"
#include "persistence/IPersistentStorage.h"

namespace persistence {

// The save file as players have it, encrypted so that nobody simply edits it. It begins with the version of
// this format.
class EncryptedFileStorage final : public IPersistentStorage {
public:
    explicit EncryptedFileStorage(const AES::Context& context) : _cipher(context) {}

    std::string Encode(std::string_view contents) const override;
    std::string Decode(std::string_view path, std::string_view bytes) const override;

private:
    AES _cipher;
};

}  // namespace persistence
