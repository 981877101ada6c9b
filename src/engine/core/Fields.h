#pragma once

#include "engine/core/EnumName.h"
#include "engine/core/Expect.h"
#include "engine/core/Type.h"

#include <cstddef>
#include <cstdint>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

class BigInt;
struct Color;
struct DateTime;
struct Duration;
struct Rotation;
struct Vec2;
struct Vec2i;
struct Vec3;
struct Vec4;

// Goes through the fields of an object. A class lists them once, in their order:
//
//     void HardCurrencyReward::Visit(Fields& f) { f("_amount", _amount)("_icon", _icon); }
//
// That list serves the reader and the writer of files, the filling of views and whatever else has to know the
// fields. Each of these decides in its overrides of the functions below what it does with a value. A kind of
// value that is unknown here, such as an object of the stage, brings its own `void VisitField(Fields&, T&)`.
class Fields {
public:
    Fields() = default;
    Fields(const Fields&) = delete;
    virtual ~Fields() = default;

    template<class T>
    Fields& operator()(std::string_view name, T& value) {
        if (Enter(name)) {
            Visit(value);
            Leave();
        }
        return *this;
    }

    // One value by itself.
    template<class T>
    void Visit(T& value);

    virtual void Bool(bool& value) = 0;
    virtual void Whole(std::int64_t& value, std::int64_t least, std::int64_t most) = 0;
    virtual void Real(double& value, double most) = 0;
    virtual void Text(std::string& value) = 0;
    virtual void Enum(std::int64_t& value, std::span<const EnumName> names) = 0;
    virtual void Big(BigInt& value) = 0;
    virtual void Date(DateTime& value) = 0;
    virtual void Span(Duration& value) = 0;
    virtual void Tint(Color& value) = 0;

    // Numbers that stand together, such as those of a vector.
    template<class... T>
    void Parts(T&... parts) {
        VisitNumbers({}, parts...);
    }
    // A range from one number to another, written as one number when both are equal.
    template<class T>
    void Ends(T& first, T& last) {
        VisitNumbers({.oneForAll = true}, first, last);
    }

    // A kind that only some visitors know. Returns false when this one doesn't.
    virtual bool Other(ClassId kind, void* value) = 0;

    // A rule that files must keep: "Reward: is missing". Only their readers check it, and not for saves.
    virtual void Check(std::string_view /*name*/, bool /*isKept*/, std::string_view /*breach*/) {}

    // How many mistakes a reader has found so far.
    virtual std::size_t MistakeCount() const { return 0; }

protected:
    // A member of the current record. False when there is nothing to visit: the value then stays as it is.
    virtual bool Enter(std::string_view name) = 0;
    virtual void Leave() = 0;

    virtual bool Record() = 0;  // begins one; Leave ends it

    // How Parts and Ends want their numbers handled.
    struct Together {
        bool whole = false;      // int, else float
        bool oneForAll = false;  // when all are equal, a single one is written
    };
    virtual void Numbers(std::span<double> values, Together how) = 0;

    // Begins a list of `size` items; Leave ends each item and then the list. Returns how many new items
    // replace the old ones, or nothing if those stay.
    virtual std::optional<std::size_t> List(std::size_t size) = 0;
    virtual void Item(std::size_t index) = 0;

    // Begins a map, in the same way.
    virtual std::optional<std::vector<std::string>> Keys() = 0;

    // Decides what an optional value, or a pointer to a plain record, will hold.
    enum class Inside { Same, Nothing, New };
    virtual Inside Content(bool empty) = 0;
    virtual bool Refused() const { return false; }  // the new value as a whole, not just a member of it

    // Decides what a pointer to an interface will point to, given its object and that object's exact class.
    // Nothing: it stays as it is.
    struct Pointee {
        std::shared_ptr<void> object;
        const Type* type = nullptr;
    };
    virtual std::optional<Pointee> Pointer(ClassId interface, const std::type_info* exact, void* object) = 0;

private:
    // An object that is only being written out may be constant, so it isn't changed without need.
    template<class T>
    static void Set(T& value, T next) {
        if (value != next) {
            value = next;
        }
    }

    template<class T>
    void VisitNumber(T& value);
    template<class... T>
    void VisitNumbers(Together how, T&... parts);
    template<class T>
    void VisitPointer(std::shared_ptr<T>& value);
    template<class Holder, class New>
    void VisitContent(Holder& value, New make);
    template<class T>
    void VisitList(std::vector<T>& value);
    template<class Map>
    void VisitMap(Map& value);
};

template<class T>
concept HasFields = requires(T& value, Fields& fields) {
    value.Visit(fields);
};

template<class T>
concept VisitsItself = requires(T& value, Fields& fields) {
    VisitField(fields, value);
};

template<class T>
void Fields::VisitNumber(T& value) {
    using Limits = std::numeric_limits<T>;
    if constexpr (std::is_floating_point_v<T>) {
        double real = value;
        Real(real, Limits::max());
        Set(value, static_cast<T>(real));
    } else {
        constexpr bool wide = std::is_unsigned_v<T> && sizeof(T) == sizeof(std::int64_t);
        auto whole = static_cast<std::int64_t>(value);
        Expect(!wide || whole >= 0, "a field's number fits into 63 bits");
        Whole(whole, static_cast<std::int64_t>(Limits::min()),
              wide ? std::numeric_limits<std::int64_t>::max() : static_cast<std::int64_t>(Limits::max()));
        Set(value, static_cast<T>(whole));
    }
}

template<class... T>
void Fields::VisitNumbers(Together how, T&... parts) {
    static_assert(((std::is_same_v<T, int> || std::is_same_v<T, float>)&&...));
    how.whole = (std::is_same_v<T, int> && ...);
    double numbers[] = {static_cast<double>(parts)...};
    Numbers(numbers, how);
    const double* next = numbers;
    (Set(parts, static_cast<T>(*next++)), ...);
}

template<class Holder, class New>
void Fields::VisitContent(Holder& value, New make) {
    const Inside inside = Content(!value);
    if (inside == Inside::Nothing) {
        value.reset();
    } else if (inside == Inside::New) {
        auto made = make();
        Visit(*made);
        if (!Refused()) {
            value = std::move(made);
        }
    } else if (value) {
        Visit(const_cast<std::remove_cvref_t<decltype(*make())>&>(*value));
    }
}

template<class T>
void Fields::VisitPointer(std::shared_ptr<T>& value) {
    using Plain = std::remove_const_t<T>;
    if constexpr (std::is_polymorphic_v<Plain>) {
        auto* object = const_cast<Plain*>(value.get());
        const std::optional<Pointee> now = Pointer(IdOf<Plain>(), object ? &typeid(*object) : nullptr,
                                                   object ? dynamic_cast<void*>(object) : nullptr);
        if (now) {
            void* seen = now->type ? now->type->As(IdOf<Plain>(), now->object.get()) : nullptr;
            value = std::shared_ptr<T>(now->object, static_cast<Plain*>(seen));
        }
    } else {
        VisitContent(value, [] { return std::make_shared<Plain>(); });
    }
}

template<class T>
void Fields::VisitList(std::vector<T>& value) {
    if (const std::optional<std::size_t> size = List(value.size())) {
        value = std::vector<T>(*size);
    }
    for (std::size_t i = 0; i < value.size(); ++i) {
        Item(i);
        if constexpr (std::is_same_v<T, bool>) {
            bool bit = value[i];
            Bool(bit);
            if (bit != value[i]) {
                value[i] = bit;
            }
        } else {
            Visit(value[i]);
        }
        Leave();
    }
    Leave();
}

template<class Map>
void Fields::VisitMap(Map& value) {
    if (const std::optional<std::vector<std::string>> keys = Keys()) {
        value.clear();
        for (const std::string& key : *keys) {
            (*this)(key, value[key]);
        }
    } else {
        for (auto& [key, one] : value) {
            (*this)(key, one);
        }
    }
    Leave();
}

namespace detail {

template<class T>
struct IsVector : std::false_type {};
template<class T>
struct IsVector<std::vector<T>> : std::true_type {};
template<class T>
struct IsMap : std::false_type {};
template<class T, class L>
struct IsMap<std::map<std::string, T, L>> : std::true_type {};
template<class T>
struct IsOptional : std::false_type {};
template<class T>
struct IsOptional<std::optional<T>> : std::true_type {};
template<class T>
struct IsShared : std::false_type {};
template<class T>
struct IsShared<std::shared_ptr<T>> : std::true_type {};

void VisitVector(Fields& fields, Vec2& value);
void VisitVector(Fields& fields, Vec2i& value);
void VisitVector(Fields& fields, Vec3& value);
void VisitVector(Fields& fields, Vec4& value);
void VisitVector(Fields& fields, Rotation& value);

template<class T, class... Kinds>
constexpr bool isOneOf = (std::is_same_v<T, Kinds> || ...);

}  // namespace detail

template<class T>
void Fields::Visit(T& value) {
    if constexpr (VisitsItself<T>) {
        VisitField(*this, value);
    } else if constexpr (std::is_same_v<T, bool>) {
        Bool(value);
    } else if constexpr (std::is_arithmetic_v<T>) {
        VisitNumber(value);
    } else if constexpr (NamedEnum<T>) {
        auto number = static_cast<std::int64_t>(value);
        Enum(number, NamesOf(value));
        Set(value, static_cast<T>(number));
    } else if constexpr (std::is_enum_v<T>) {
        auto number = static_cast<std::underlying_type_t<T>>(value);
        VisitNumber(number);
        Set(value, static_cast<T>(number));
    } else if constexpr (std::is_same_v<T, std::string>) {
        Text(value);
    } else if constexpr (std::is_same_v<T, BigInt>) {
        Big(value);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        Date(value);
    } else if constexpr (std::is_same_v<T, Duration>) {
        Span(value);
    } else if constexpr (std::is_same_v<T, Color>) {
        Tint(value);
    } else if constexpr (detail::isOneOf<T, Vec2, Vec2i, Vec3, Vec4, Rotation>) {
        detail::VisitVector(*this, value);
    } else if constexpr (detail::IsShared<T>::value) {
        VisitPointer(value);
    } else if constexpr (detail::IsOptional<T>::value) {
        VisitContent(value, [] { return T(std::in_place); });
    } else if constexpr (detail::IsVector<T>::value) {
        VisitList(value);
    } else if constexpr (detail::IsMap<T>::value) {
        VisitMap(value);
    } else {
        static_assert(HasFields<T>,
                      "a field's class needs Visit(Fields&), or VisitField(Fields&, T&) beside it");
        if (Record()) {
            value.Visit(*this);
            Leave();
        }
    }
}
