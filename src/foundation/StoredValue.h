#pragma once

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"

#include <optional>
#include <string>
#include <type_traits>

namespace foundation {

// One small value that outlives the run, under a fixed key of the preferences. It is read at its first use
// and written when it changes. A stored value that can't be read counts as never stored.
template<class T>
class StoredValue {
    static_assert(!std::is_enum_v<T> || NamedEnum<T>,
                  "numbers of an enumeration may change, so it is stored by name");

public:
    StoredValue(Preferences& preferences, std::string key, T otherwise)
        : _preferences(preferences), _key(std::move(key)), _otherwise(std::move(otherwise)) {}

    const T& Get() {
        if (!_value) {
            _value = Load();
        }
        return *_value;
    }

    void Set(T value) {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string>) {
            if (_value && *_value == value) {
                return;
            }
        }
        _value = std::move(value);
        Save();
    }

    // For lists: `stored.Edit().push_back(5); stored.Save();`
    T& Edit() {
        Get();
        return *_value;
    }

    void Save() {
        if (!_value) {
            return;
        }
        if constexpr (std::is_same_v<T, int> || std::is_same_v<T, bool>) {
            _preferences.Set(_key, static_cast<int>(*_value));
        } else if constexpr (std::is_same_v<T, float> || std::is_same_v<T, std::string>) {
            _preferences.Set(_key, *_value);
        } else if constexpr (std::is_enum_v<T>) {
            _preferences.Set(_key, std::string(NameOf(*_value)));
        } else {
            const std::string text = WriteJson(TypeList(), *_value);
            _preferences.Set(_key, text == "null" ? std::string(nothing) : text);
        }
    }

    void Clear() {
        _value.reset();
        _preferences.Remove(_key);
    }

private:
    static constexpr std::string_view nothing = "$null";  // an empty pointer or optional

    T Unreadable(const std::string& why) const {
        LogError("Error loading prefs '" + _key + "': " + why);
        return _otherwise;
    }

    T Load() const {
        if constexpr (std::is_same_v<T, int>) {
            return _preferences.Int(_key, _otherwise);
        } else if constexpr (std::is_same_v<T, bool>) {
            return _preferences.Int(_key, _otherwise ? 1 : 0) == 1;
        } else if constexpr (std::is_same_v<T, float>) {
            return _preferences.Float(_key, _otherwise);
        } else if constexpr (std::is_same_v<T, std::string>) {
            return _preferences.Text(_key, _otherwise);
        } else if constexpr (std::is_enum_v<T>) {
            const std::string text = _preferences.Text(_key, std::string(NameOf(_otherwise)));
            const std::optional<T> value = ToEnum<T>(text);
            return value ? *value
                         : Unreadable("Unknown enum (" + ShortNameOf(typeid(T)) + ") value: '" + text + "'");
        } else {
            T value = _otherwise;
            const std::string text = _preferences.Text(_key);
            if (text.empty()) {
                return value;
            }
            JsonMistakes mistakes;
            ReadJson(_key, text == nothing ? "null" : text, TypeList(), value, mistakes);
            return mistakes.empty() ? value : Unreadable(mistakes.front());
        }
    }

    Preferences& _preferences;
    std::string _key;
    T _otherwise;
    std::optional<T> _value;
};

}  // namespace foundation
