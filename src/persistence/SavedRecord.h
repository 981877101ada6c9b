#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "persistence/SavedList.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

#include <algorithm>
#include <limits>
#include <type_traits>

// The game is saved as records of plain members. A record lists its members once, each with its name in the
// save and its place among the components:
//
//     struct CollectionItemData : SavedRecord<CollectionItemData> {
//         template<class F>
//         void Each(F& f) {
//             f("Version", version)("ItemId", itemId, valueOf<world::CollectionItem>);
//             f("IsNew", isNew, flag<world::New>);
//         }
//         int itemId = 0;
//         bool isNew = false;
//     };
//
// That list serves the text, saving and loading. Members without a place are up to the code that saves the
// record. Counts keep their old narrow types, and larger ones are cut to the greatest that fits; ids have all
// 32 bits, because a cut one would mean another thing.
namespace persistence {

// Always 1 in the text, and never read.
struct Version {
    friend void VisitField(Fields& fields, Version&) {
        int version = 1;
        fields.Visit(version);
    }
};

// Goes through the list for the text: all members, by their names.
class InText {
public:
    explicit InText(Fields& fields) : _fields(fields) {}

    template<class Member, class... Place>
    InText& operator()(std::string_view name, Member& member, const Place&...) {
        _fields(name, member);
        return *this;
    }

private:
    Fields& _fields;
};

// The names of members must never change: players would lose what they have saved under the old name.
template<class Record>
struct SavedRecord {
    void Visit(Fields& fields) {
        InText text(fields);
        static_cast<Record*>(this)->Each(text);
    }

    [[no_unique_address]] Version version;
};

// Goes through the list for the game: only members with a place among the components.
template<class Action>
class InGame {
public:
    explicit InGame(Action action) : _action(std::move(action)) {}

    template<class Member, class... Place>
    InGame& operator()(std::string_view, Member& member, const Place&... place) {
        (_action(member, place), ...);
        return *this;
    }

private:
    Action _action;
};

// Fills the members of a record from the components of an entity, or from those that exist once in the world.
template<class Record, class Home>
void SaveInto(Record& record, Home& home) {
    InGame fill([&home](auto& member, const auto& place) { place.Save(home, member); });
    record.Each(fill);
}

// Fills the components from the members of a record.
template<class Record, class Home>
void LoadFrom(Record& record, Home& home) {
    InGame fill([&home](auto& member, const auto& place) { place.Load(home, member); });
    record.Each(fill);
}

// The kinds of places among the components. Records name them by the short names below.
namespace places {

template<class To, class From>
To Fitted(const From& from) {
    if constexpr (std::is_same_v<From, DateTime> && std::is_integral_v<To>) {
        return from.ticks;
    } else if constexpr (std::is_integral_v<From> && std::is_same_v<To, DateTime>) {
        return DateTime{from};
    } else if constexpr (std::is_integral_v<To> && std::is_integral_v<From> && sizeof(To) < sizeof(From)) {
        using Limits = std::numeric_limits<To>;
        return static_cast<To>(std::clamp<From>(from, Limits::min(), Limits::max()));
    } else if constexpr (std::is_floating_point_v<To>) {
        return static_cast<To>(from);
    } else {
        return from;
    }
}

// A component without fields.
template<class T>
struct Flag {
    void Save(const auto& home, bool& member) const { member = home.template Has<T>(); }
    void Load(auto& home, bool member) const { home.template Set<T>(member); }
};

// A component's only value. An optional member is absent when the component is.
template<class T>
struct Value {
    template<class M>
    void Save(const auto& home, M& member) const {
        if (const T* component = home.template Try<T>()) {
            const auto& [value] = *component;
            member = Fitted<M>(value);
        }
    }
    template<class M>
    void Save(const auto& home, std::optional<M>& member) const {
        if (home.template Has<T>()) {
            Save(home, member.emplace());
        }
    }

    void Load(auto& home, const auto& member) const { home.template Replace<T>(member); }
    template<class M>
    void Load(auto& home, const std::optional<M>& member) const {
        if (member) {
            Load(home, *member);
        }
    }
};

// The same for values where 0 means that there is none.
template<class T>
struct Positive : Value<T> {
    void Load(auto& home, const auto& member) const {
        if (member > 0) {
            Value<T>::Load(home, member);
        }
    }
};

// One of the values of a component.
template<auto field>
struct Part;
template<class T, class V, V T::*field>
struct Part<field> {
    template<class M>
    void Save(const auto& home, M& member) const {
        if (const T* component = home.template Try<T>()) {
            member = Fitted<M>(component->*field);
        }
    }
    void Load(auto& home, const auto& member) const {
        const T* present = home.template Try<T>();
        T next = present ? *present : T();
        next.*field = Fitted<V>(member);
        home.template Replace<T>(std::move(next));
    }
};

// A record that exists when the component does.
template<class T>
struct With {
    template<class Record>
    void Save(auto& home, std::optional<Record>& member) const {
        if (home.template Has<T>()) {
            SaveInto(member.emplace(), home);
        }
    }
    void Load(auto& home, auto& member) const {
        if (member) {
            LoadFrom(*member, home);
        }
    }
};

// A record for each entity that has the component.
template<class T>
struct All {
    template<class Record>
    void Save(world::GameWorld& game, SavedList<Record>& member) const {
        for (Entity entity : game.Select(::All<T>().template None<world::Cleanup>())) {
            SaveInto(member.emplace_back(), entity);
        }
    }
    template<class Record>
    void Load(world::GameWorld& game, SavedList<Record>& member) const {
        for (Record& record : member) {
            Entity entity = game.Create();
            LoadFrom(record, entity);
        }
    }
};

}  // namespace places

template<class T>
constexpr places::Flag<T> flag;
template<class T>
constexpr places::Value<T> valueOf;
template<class T>
constexpr places::Positive<T> positive;
template<auto field>
constexpr places::Part<field> part;
template<class T>
constexpr places::With<T> with;
template<class T>
constexpr places::All<T> all;

}  // namespace persistence
