#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Numbers and texts as files hold them. Nothing here depends on the language of the machine.

// The whole text as an int, std::int64_t, float or double; nothing when it is anything else or not finite.
template<class T>
std::optional<T> ToNumber(std::string_view text);

// The shortest digits that read back as the same number.
std::string ToText(float number);
std::string ToText(double number);

bool IsBlank(char letter);
std::string_view Trim(std::string_view text);
std::vector<std::string_view> Split(std::string_view text, char separator);  // without the empty parts
std::vector<std::string_view> Lines(std::string_view text);                  // with the empty ones
bool EqualIgnoreCase(std::string_view a, std::string_view b);                // only the case of A to Z
bool ContainsIgnoreCase(std::string_view text, std::string_view part);
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
std::string_view WithoutStart(std::string_view text, std::string_view start);  // if the text begins with it
std::string_view WithoutEnd(std::string_view text, std::string_view end);
std::string SplitCamelCase(std::string_view name);  // "fooBar" as "Foo Bar"

// Texts are UTF-8, where a character may be several bytes long.
std::size_t CountCharacters(std::string_view text);
std::string_view FirstCharacters(std::string_view text, std::size_t count);
char32_t TakeCharacter(std::string_view& text);  // cuts the first one off and returns its code

// Puts the values into the places {0}, {1} and so on. A place without a value stays as it is.
std::string Fill(std::string_view pattern, std::initializer_list<std::string_view> values);
