#pragma once

#include "engine/core/Json.h"

#include <string>
#include <string_view>

class Folder;

// Files of the game's data. One that is missing or wrong is logged with its place, and the game goes on with
// the rest.

std::string ReadText(const Folder& folder, std::string_view file);

void LogMistakes(const JsonMistakes& mistakes);

template<class T>
void ReadDocument(const Folder& folder, std::string_view file, T& object, const TypeList& types = {}) {
    if (const std::string text = ReadText(folder, file); !text.empty()) {
        JsonMistakes mistakes;
        ReadJson(file, text, types, object, mistakes, JsonForm::Data);
        LogMistakes(mistakes);
    }
}
