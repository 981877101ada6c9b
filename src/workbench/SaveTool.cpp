#include "workbench/SaveTool.h"

#include "engine/core/Log.h"
#include "engine/device/Document.h"
#include "engine/device/Folder.h"
#include "persistence/FileStorageOptions.h"
#include "persistence/ProfileSerializationException.h"

#include <cstdio>
#include <filesystem>

namespace workbench {

namespace {

// Looks only at single characters, so that it can also show a text that breaks off.
std::string Indented(std::string_view json) {
    std::string text;
    std::size_t depth = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < json.size(); ++i) {
        const char letter = json[i];
        const char before = i > 0 ? json[i - 1] : ' ';
        const bool opened = !quoted && (before == '{' || before == '[');
        const bool closes = !quoted && (letter == '}' || letter == ']');
        depth -= closes && depth > 0;
        if (opened != closes || (!quoted && before == ',')) {
            text.append("\n").append(2 * depth, ' ');
        }
        text += letter;
        if (quoted && letter == '\\' && i + 1 < json.size()) {
            text += json[++i];
        }
        quoted ^= letter == '"';
        depth += !quoted && (letter == '{' || letter == '[');
    }
    return text;
}

}  // namespace

SaveTool::SaveTool(const Folder& assets) : _cipher(persistence::SaveCipher(assets)) {}

std::optional<SaveTool::Save> SaveTool::Read(const std::string& file) const {
    const std::filesystem::path path = std::filesystem::absolute(file);
    std::optional<std::string> bytes = Folder(path.parent_path()).Read(path.filename().native());
    if (!bytes) {
        LogError("There is no file " + file);
        return std::nullopt;
    }
    if (bytes->starts_with('{')) {
        return Save{true, std::move(*bytes)};
    }
    try {
        std::string text = _cipher.Decode(file, *bytes);
        text.erase(text.find_last_not_of('\0') + 1);
        return Save{false, std::move(text)};
    } catch (const persistence::ProfileSerializationException& error) {
        LogError(error.what());
        return std::nullopt;
    }
}

int SaveTool::Show(const std::string& file) const {
    const std::optional<Save> save = Read(file);
    if (!save) {
        return 1;
    }
    JsonMistakes mistakes;
    const std::shared_ptr<persistence::ProfileData> profile =
        _format.DeserializeFromJson(save->text, mistakes);
    const bool whole = profile && mistakes.empty();
    std::puts((whole ? _format.SerializeToJson(profile, JsonForm::Data) : Indented(save->text)).c_str());
    LogMistakes(mistakes);
    return whole ? 0 : 1;
}

int SaveTool::Convert(const std::string& file, const std::string& target) const {
    const std::optional<Save> save = Read(file);
    if (!save) {
        return 1;
    }
    const std::filesystem::path path = std::filesystem::absolute(target);
    const bool written =
        Folder(path.parent_path())
            .Write(path.filename().native(), save->plain ? _cipher.Encode(save->text) : save->text);
    return written ? 0 : 1;
}

}  // namespace workbench
