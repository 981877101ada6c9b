#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Promise.h"
#include "engine/device/Folder.h"

#include <map>
#include <string>
#include <string_view>
#include <variant>

class Background;
class Clock;
template<class T>
class Newest;

// Small values that outlive a run, by name: settings, counters, identities. The state of the game itself
// belongs in the profile. A change reaches the disk after a second; code that ends or pauses the program
// calls Save.
class Preferences {
public:
    Preferences(const Folder& folder, Background& background, Clock& clock);
    ~Preferences() { Save(); }
    Preferences(const Preferences&) = delete;

    bool Has(std::string_view key) const { return _values.contains(key); }

    // These return `otherwise` for a key that is missing or holds another kind of value.
    int Int(std::string_view key, int otherwise = 0) const;
    float Float(std::string_view key, float otherwise = 0) const;
    std::string Text(std::string_view key, std::string_view otherwise = "") const;

    void Set(std::string_view key, int value);
    void Set(std::string_view key, float value);
    void Set(std::string_view key, std::string_view value);
    void Remove(std::string_view key);
    void Clear();

    void Save();  // does nothing when nothing has changed

private:
    using Value = std::variant<int, float, std::string>;

    void Read(std::string_view text);
    void Put(std::string_view key, Value value);
    void Changed();
    Promise<> SaveSoon();

    Folder _folder;
    Background& _background;
    Clock& _clock;
    std::map<std::string, Value, std::less<>> _values;
    bool _changed = false;
    std::shared_ptr<Newest<std::string>> _toWrite;

public:
    Lifetime life;  // of the pending save
};
