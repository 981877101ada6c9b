#pragma once

#include "engine/core/Signal.h"

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class Preferences;

// What the player reads, in the language the player chose. Code and data name a text by its term, such as
// "Shop/Free"; whoever shows one takes it again when the language changes.
class Localisation {
public:
    // The sheet has a column of terms and one for each language, which its head names. What a language lacks
    // is taken from the first.
    Localisation(std::string_view sheet, Preferences& preferences);

    // Takes the first of these that has a column in the sheet: the given language, the one chosen last, that
    // of the device. Else it is the language of the first column.
    void Start(std::string_view language, std::string_view ofDevice);

    const std::vector<std::string>& Languages() const { return _languages; }
    const std::string& Language() const { return _languages[_current]; }
    bool Choose(std::string_view language);  // false when there is none of that name

    // Puts the values into the places {0}, {1} and so on. A term that is missing is logged and stands for
    // itself.
    std::string Translate(std::string_view term, std::initializer_list<std::string_view> values = {}) const;

    Signal<> changed;

private:
    bool Use(std::string_view language);

    Preferences& _preferences;
    std::vector<std::string> _languages;
    std::map<std::string, std::vector<std::string>, std::less<>> _terms;
    std::size_t _current = 0;
};
