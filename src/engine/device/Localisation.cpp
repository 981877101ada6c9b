#include "engine/device/Localisation.h"

#include "engine/core/Csv.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace {

constexpr std::string_view chosenKey = "Localisation.Language";

}  // namespace

Localisation::Localisation(std::string_view sheet, Preferences& preferences) : _preferences(preferences) {
    CsvReader reader(sheet);
    std::vector<std::string> record;
    if (reader.Next(record) && record.size() > 1) {
        _languages.assign(record.begin() + 1, record.end());
    } else {
        LogError("The sheet of texts names no language.");
        _languages = {"English"};
    }
    while (reader.Next(record)) {
        record.resize(_languages.size() + 1);
        _terms[record[0]].assign(record.begin() + 1, record.end());
    }
}

void Localisation::Start(std::string_view language, std::string_view ofDevice) {
    Use(language) || Use(_preferences.Text(chosenKey)) || Use(ofDevice) || Use(_languages[0]);
}

bool Localisation::Choose(std::string_view language) {
    if (!Use(language)) {
        return false;
    }
    _preferences.Set(chosenKey, Language());
    return true;
}

// The language may be longer than the name of its column: "ChineseSimplified" uses "Chinese".
bool Localisation::Use(std::string_view language) {
    const auto found = std::find_if(_languages.begin(), _languages.end(), [&](const std::string& name) {
        return EqualIgnoreCase(language.substr(0, name.size()), name);
    });
    if (found == _languages.end()) {
        return false;
    }
    const auto index = static_cast<std::size_t>(found - _languages.begin());
    if (std::exchange(_current, index) != index) {
        changed.Raise();
    }
    return true;
}

std::string Localisation::Translate(std::string_view term,
                                    std::initializer_list<std::string_view> values) const {
    const auto found = _terms.find(term);
    if (found == _terms.end()) {
        if (!term.empty()) {
            LogOnce(LogLevel::Warning, "There is no text for the term " + std::string(term));
        }
        return std::string(term);
    }
    const std::string& text = found->second[_current];
    return Fill(text.empty() ? found->second[0] : text, values);
}
