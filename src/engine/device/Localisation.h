#pragma once

#include "engine/core/Signal.h"

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class Preferences;

// The game's texts, in the language the player chose. Code and data name a text by its term, such as
// "Shop/Free"; code that shows a text fetches it again when the language changes.
class Localisation {
public:
    // The sheet has a column of terms and one for each language, named in its first line. Texts that a
    // language lacks are taken from the first language.
    Localisation(std::string_view sheet, Preferences& preferences);

    // Uses the first of these that has a column in the sheet: the given language, the one chosen last, the
    // device's. If none has, it uses the first column.
    void Start(std::string_view language, std::string_view ofDevice);

    const std::vector<std::string>& Languages() const { return _languages; }
    const std::string& Language() const { return _languages[_current]; }
    bool Choose(std::string_view language);  // false when there is none of that name

    // Puts the values into the places {0}, {1} and so on. A missing term is logged and returned as it is.
    std::string Translate(std::string_view term, std::initializer_list<std::string_view> values = {}) const;

    Signal<> changed;

private:
    bool Use(std::string_view language);

    Preferences& _preferences;
    std::vector<std::string> _languages;
    std::map<std::string, std::vector<std::string>, std::less<>> _terms;
    std::size_t _current = 0;
};
