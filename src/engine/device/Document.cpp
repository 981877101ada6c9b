#include "engine/device/Document.h"

#include "engine/core/Log.h"
#include "engine/device/Folder.h"

std::string ReadText(const Folder& folder, std::string_view file) {
    std::optional<std::string> text = folder.Read(file);
    if (!text) {
        LogError("The file \"" + std::string(file) + "\" is missing");
    }
    return std::move(text).value_or("");
}

void LogMistakes(const JsonMistakes& mistakes) {
    for (const std::string& mistake : mistakes) {
        LogError(mistake);
    }
}
