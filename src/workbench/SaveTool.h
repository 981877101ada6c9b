#pragma once

#include "persistence/Classes.h"
#include "persistence/EncryptedFileStorage.h"
#include "persistence/JsonStorageFormat.h"

#include <optional>
#include <string>

class Folder;

namespace workbench {

// Lets developers look into a save, enciphered or plain. Its functions return the program's exit code.
class SaveTool {
public:
    explicit SaveTool(const Folder& assets);

    // Prints the save for people to read, and what the game could not read in it.
    int Show(const std::string& file) const;

    // Writes an enciphered save as plain text, and a plain one enciphered.
    int Convert(const std::string& file, const std::string& target) const;

private:
    struct Save {
        bool plain;
        std::string text;
    };
    std::optional<Save> Read(const std::string& file) const;

    const persistence::EncryptedFileStorage _cipher;
    const persistence::JsonStorageFormat _format{persistence::SavedTypes()};
};

}  // namespace workbench
