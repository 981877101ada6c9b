#pragma once

#include "engine/core/Turns.h"

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

class Fields;
class Scope;

// Tells classes apart at run time, even those that are only declared.
using ClassId = const void*;

template<class T>
inline constexpr char classMark = 0;

template<class T>
constexpr ClassId IdOf() {
    return &classMark<std::remove_cv_t<T>>;
}

// For messages to developers. Names that are saved are literals in the classes' descriptions.
template<class T>
constexpr std::string_view CompilerName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.size() - 1);
}

// The class of an object without its namespaces, also only for messages.
std::string ShortNameOf(const std::type_info& exact);

// A parameter of a constructor; see Needs.h for the forms.
struct Need {
    enum class Kind { One, Every, Maybe, Later, Holder, Lifetime, Scope };

    Kind kind;
    ClassId id;
    std::string_view name;
    std::optional<int> which = {};  // one of several objects of a class, such as the three cameras
};

// The last two parts of a full name: short, and the same after a class has moved to another room.
std::string_view TagOf(std::string_view name);

// For a `KnownAs` with several interfaces: `using KnownAs = Interfaces<IState, IGameState>;`.
template<class... I>
struct Interfaces {};

// One class as the rest of the program knows it: its name, what it can stand for, how it is made and which
// fields it has.
struct Type {
    struct Base {
        ClassId id;
        void* (*cast)(void* object);
    };

    std::string_view name;  // in full; never changes once it has been saved
    ClassId id = nullptr;
    const std::type_info* info = nullptr;
    std::vector<Base> bases;
    std::vector<Need> needs;
    std::vector<std::string_view> columns;      // the fields in the order of a sheet's cell
    std::vector<std::string_view> formerNames;  // under which old files know it
    // Null for a class that can't be made. Without needs, the scope may be null.
    std::shared_ptr<void> (*make)(Scope* scope) = nullptr;
    void (*visit)(void* object, Fields& fields) = nullptr;  // null for classes without fields
    const void* traits = nullptr;                           // see TraitsAs

    std::string_view ShortName() const { return name.substr(name.rfind('.') + 1); }
    std::string_view Tag() const { return TagOf(name); }

    // Facts about a class that are known before it has an object, such as that a screen covers all others.
    // The kind declares the type `Traits`; the class or its base has a static member `traits`.
    template<class Kind>
    const typename Kind::Traits& TraitsAs() const {
        return *static_cast<const typename Kind::Traits*>(traits);
    }

    // The object seen as the wanted class or interface; null when it is neither.
    void* As(ClassId wanted, void* object) const;
    bool Is(ClassId wanted) const;
};

// Written once in the class's own .cpp, outside all namespaces:
//
//     template<> Type Describe<HardCurrencyReward>() {
//         return Class<HardCurrencyReward>("Models.Rewards.HardCurrencyReward").Is<IReward>();
//     }
//
// A table needs only the forward declaration of a class that it names. If a description is missing, the
// linker's error names the class.
template<class T>
Type Describe();

template<class T>
const Type& TypeOf() {
    static const Type type = Describe<T>();
    return type;
}

// How a constructor's argument is found: defined for every form in Needs.h.
template<class N>
struct Argument;

template<class T>
class Class {
public:
    explicit Class(std::string_view name) {
        _type.name = name;
        _type.id = IdOf<T>();
        _type.info = &typeid(T);
        AddTurn<IInitialise>();
        AddTurn<ITick>();
        AddTurn<ILateTick>();
        AddTurn<IDispose>();
        if constexpr (requires { typename T::KnownAs; }) {  // set by a base class for all that derive from it
            AddKnownAs(static_cast<typename T::KnownAs*>(nullptr));
        }
        if constexpr (requires { typename T::Traits; }) {
            const typename T::Traits* traits = &T::traits;
            _type.traits = traits;
        }
        if constexpr (std::is_default_constructible_v<T>) {
            _type.make = [](Scope*) -> std::shared_ptr<void> { return std::make_shared<T>(); };
        }
        if constexpr (requires(T & object, Fields & fields) { object.Visit(fields); }) {
            _type.visit = [](void* object, Fields& fields) { static_cast<T*>(object)->Visit(fields); };
        }
    }

    template<class... Interfaces>
    Class& Is() {
        static_assert((std::is_base_of_v<Interfaces, T> && ...),
                      "the class does not derive from what Is<> lists");
        (_type.bases.push_back(
             {IdOf<Interfaces>(),
              [](void* object) -> void* { return static_cast<Interfaces*>(static_cast<T*>(object)); }}),
         ...);
        return *this;
    }

    // What the constructor takes, in the same order.
    template<class... Needed>
    Class& Needs() {
        constexpr bool fits =
            std::is_constructible_v<T, decltype(Argument<Needed>::Take(std::declval<Scope&>()))...>;
        static_assert(fits, "the constructor does not take what Needs<> lists");
        (_type.needs.push_back(Argument<Needed>::Described()), ...);
        if constexpr (fits) {  // or other errors would bury the sentence above
            _type.make = [](Scope* scope) -> std::shared_ptr<void> {
                return std::make_shared<T>(Argument<Needed>::Take(*scope)...);
            };
        }
        return *this;
    }

    // For reading a sheet's cell such as `CollectionItemPrice(Collection, 1, 11)`.
    template<class... Names>
    Class& From(Names... names) {
        _type.columns = {std::string_view(names)...};
        return *this;
    }

    // For a class that had another name when older files were written: the last two parts of that name.
    template<class... Names>
    Class& Formerly(Names... names) {
        _type.formerNames = {std::string_view(names)...};
        return *this;
    }

    operator Type() const { return _type; }

private:
    template<class Interface>
    void AddKnownAs(Interface*) {
        Is<Interface>();
    }
    template<class... I>
    void AddKnownAs(Interfaces<I...>*) {
        Is<I...>();
    }

    template<class Turn>
    void AddTurn() {
        if constexpr (std::is_base_of_v<Turn, T>) {
            Is<Turn>();
        }
    }

    Type _type;
};

// Classes of one kind in an order that counts: `TypeList().Add<ChestReward, HardCurrencyReward>()`. Forward
// declarations are enough.
class TypeList {
public:
    template<class... T>
    TypeList& Add() {
        (_types.push_back(&TypeOf<T>()), ...);
        return *this;
    }
    TypeList& Add(const Type& type) {
        _types.push_back(&type);
        return *this;
    }
    TypeList& Add(const TypeList& others);

    template<class Interface>
    std::vector<const Type*> Of() const {
        return Of(IdOf<Interface>());
    }
    std::vector<const Type*> Of(ClassId interface) const;

    // Looks for the full name, then for its last two parts or the last alone, then for a former name, and
    // finally without regard to case. The interface tells apart classes that share a short name. Null when
    // there is none.
    const Type* Find(std::string_view name, ClassId interface = nullptr) const;
    const Type* Find(const std::type_info& info) const;

    std::span<const Type* const> All() const { return _types; }

private:
    std::vector<const Type*> _types;
};
