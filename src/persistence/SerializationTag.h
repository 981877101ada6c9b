#pragma once

#include "engine/core/EnumName.h"

#include <initializer_list>
#include <string>
#include <string_view>

namespace persistence {

// Where in the profile a segment belongs, in the order in which scopes are written and read.
enum class SerializationScope { System, Global, GameDataStorage, Location, MiniGame };
constexpr EnumName serializationScopeNames[] = {
    {"System", 0}, {"Global", 1}, {"GameDataStorage", 2}, {"Location", 3}, {"MiniGame", 4}};
constexpr std::span<const EnumName> NamesOf(SerializationScope) { return serializationScopeNames; }

enum class Operation { Read = 1, Write = 2, All = 3 };

// A reason why some scopes must not be read or written at the moment. Two are the same if label and scopes
// are.
class SerializationTag {
public:
    static const SerializationTag DisableByGameLoading;
    static const SerializationTag DisableByGameplay;
    static const SerializationTag DisableLocation;
    static const SerializationTag MiniGame;
    static const SerializationTag GameDataStorage;

    // The label has to outlive the tag. Without scopes the tag blocks the player's farms and belongings.
    constexpr explicit SerializationTag(std::string_view label,
                                        std::initializer_list<SerializationScope> scopes = {})
        : _label(label) {
        using enum SerializationScope;
        for (const SerializationScope scope : scopes) {
            _scopes |= Bit(scope);
        }
        if (_scopes == 0) {
            _scopes = Bit(System) | Bit(Global) | Bit(Location);
        }
    }

    constexpr bool Blocks(SerializationScope scope) const { return _scopes & Bit(scope); }
    bool operator==(const SerializationTag&) const = default;
    std::string ToText() const;  // [System,Global,Location/Global.GameLoading]

private:
    static constexpr unsigned Bit(SerializationScope scope) { return 1u << static_cast<int>(scope); }

    std::string_view _label;
    unsigned _scopes = 0;
};

inline constexpr SerializationTag SerializationTag::DisableByGameLoading{"Global.GameLoading"};
inline constexpr SerializationTag SerializationTag::DisableByGameplay{"Global.Tutorial"};
inline constexpr SerializationTag SerializationTag::DisableLocation{"Global.Location",
                                                                    {SerializationScope::Location}};
inline constexpr SerializationTag SerializationTag::MiniGame{"Global.MiniGame",
                                                             {SerializationScope::MiniGame}};
inline constexpr SerializationTag SerializationTag::GameDataStorage{"Global.GameDataStorage",
                                                                    {SerializationScope::GameDataStorage}};

}  // namespace persistence
