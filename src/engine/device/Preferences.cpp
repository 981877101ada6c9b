#include "engine/device/Preferences.h"

#include "engine/core/Clock.h"
#include "engine/core/Csv.h"
#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Background.h"
#include "engine/device/Newest.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace {

constexpr std::string_view fileName = "preferences.csv";
constexpr std::string_view damagedName = "preferences.damaged.csv";

using Value = std::variant<int, float, std::string>;

std::optional<Value> Parse(std::string_view kind, const std::string& text) {
    std::optional<Value> value;
    if (kind == "text") {
        value = text;
    } else if (const std::optional<int> whole = ToNumber<int>(text); whole && kind == "int") {
        value = *whole;
    } else if (const std::optional<float> real = ToNumber<float>(text); real && kind == "float") {
        value = *real;
    }
    return value;
}

std::string Line(const std::string& key, const Value& value) {
    if (const int* whole = std::get_if<int>(&value)) {
        return CsvLine({key, "int", std::to_string(*whole)});
    }
    if (const float* real = std::get_if<float>(&value)) {
        return CsvLine({key, "float", ToText(*real)});
    }
    return CsvLine({key, "text", std::get<std::string>(value)});
}

template<class T>
const T* Find(const std::map<std::string, Value, std::less<>>& values, std::string_view key) {
    const auto found = values.find(key);
    return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

}  // namespace

Preferences::Preferences(const Folder& folder, Background& background, Clock& clock)
    : _folder(folder),
      _background(background),
      _clock(clock),
      _toWrite(std::make_shared<Newest<std::string>>()) {
    Read(_folder.Read(fileName).value_or(""));
}

// A damaged file is set aside in case somebody wants to look into it. Whatever can still be read is kept.
void Preferences::Read(std::string_view text) {
    bool damaged = false;
    std::vector<std::string> record;
    for (CsvReader reader(text); reader.Next(record);) {
        record.resize(std::max<std::size_t>(record.size(), 3));
        if (std::optional<Value> value = Parse(record[1], record[2]); value && record.size() == 3) {
            _values[record[0]] = std::move(*value);
        } else {
            damaged = true;
        }
    }
    if (damaged) {
        LogError("The preferences were damaged. What they held is now in " + std::string(damagedName) + ".");
        _folder.Rename(fileName, damagedName);
        Changed();
    }
}

int Preferences::Int(std::string_view key, int otherwise) const {
    const int* value = Find<int>(_values, key);
    return value ? *value : otherwise;
}

float Preferences::Float(std::string_view key, float otherwise) const {
    const float* value = Find<float>(_values, key);
    return value ? *value : otherwise;
}

std::string Preferences::Text(std::string_view key, std::string_view otherwise) const {
    const std::string* value = Find<std::string>(_values, key);
    return value ? *value : std::string(otherwise);
}

void Preferences::Set(std::string_view key, int value) { Put(key, value); }

void Preferences::Set(std::string_view key, float value) {
    Expect(std::isfinite(value), "Only a finite number is kept in the preferences.");
    Put(key, value);
}

void Preferences::Set(std::string_view key, std::string_view value) { Put(key, std::string(value)); }

void Preferences::Put(std::string_view key, Value value) {
    const auto [place, added] = _values.try_emplace(std::string(key));
    if (added || place->second != value) {
        place->second = std::move(value);
        Changed();
    }
}

void Preferences::Remove(std::string_view key) {
    if (const auto found = _values.find(key); found != _values.end()) {
        _values.erase(found);
        Changed();
    }
}

void Preferences::Clear() {
    if (!std::exchange(_values, {}).empty()) {
        Changed();
    }
}

void Preferences::Changed() {
    if (!std::exchange(_changed, true)) {
        SaveSoon();
    }
}

Promise<> Preferences::SaveSoon() {
    co_await _clock.Real(1);
    Save();
}

void Preferences::Save() {
    if (!std::exchange(_changed, false)) {
        return;
    }
    std::string text;
    for (const auto& [key, value] : _values) {
        text += Line(key, value);
    }
    if (_toWrite->Put(std::move(text))) {
        _background.Run([folder = _folder, text = _toWrite] { folder.Write(fileName, text->Take()); });
    }
}
