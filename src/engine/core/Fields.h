#pragma once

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
struct Vec2;
struct Vec2i;
struct Vec3;

// The names of an enumeration's members. An enumeration that is read or written by name has beside it:
//
//     constexpr EnumName modeNames[] = {{"Single", 0}, {"Max", 1}};
//     constexpr std::span<const EnumName> NamesOf(UpgradeMode) { return modeNames; }
struct EnumName {
    std::string_view name;
    std::int64_t value;
};

template<class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) {
    { NamesOf(value) } -> std::convertible_to<std::span<const EnumName>>;
};

// Goes through the fields of an object. A class lists them once, in their order:
//
//     void HardCurrencyReward::Visit(Fields& f) { f("_amount", _amount)("_icon", _icon); }
//
// That list serves the reader and the writer of files, the filling of view files and whatever else has to
// know them. What each of these does with a value stands behind the calls below. A kind of value that is
// known only further up, such as an object of the stage, brings its own `void VisitField(Fields&, T&)`.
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
    virtual void Vector(std::span<float> values) = 0;
    virtual void Ends(double& first, double& last) = 0;  // of a range; one number when both are equal
    virtual void Tint(Color& value) = 0;

    // A kind that only some visitors know. Returns false when this one doesn't.
    virtual bool Other(ClassId kind, void* value) = 0;

protected:
    // A member of the present record. False when there is nothing to visit: the value then stays as it is.
    virtual bool Enter(std::string_view name) = 0;
    virtual void Leave() = 0;

    virtual bool Record() = 0;                       // begins one; Leave ends it
    virtual std::size_t List(std::size_t size) = 0;  // given how long it is, tells how long it shall be
    virtual void Item(std::size_t index) = 0;        // each is left again
    virtual std::vector<std::string> Keys(std::vector<std::string> keys) = 0;  // of a map, in the same way

    // A pointer. Given what it points to and its exact class, tells what it shall point to; an empty one has
    // no class.
    struct Pointee {
        std::shared_ptr<void> object;
        const Type* type = nullptr;
    };
    virtual bool IsEmpty(bool empty) = 0;  // of a pointer to a plain record, and of an optional value
    virtual Pointee Pointer(ClassId interface, const std::type_info* exact, void* object) = 0;

private:
    template<class T>
    void VisitNumber(T& value);
    template<class T>
    void VisitPointer(std::shared_ptr<T>& value);
};

template<class T>
concept HasFields = requires(T& value, Fields& fields) { value.Visit(fields); };

template<class T>
concept VisitsItself = requires(T& value, Fields& fields) { VisitField(fields, value); };

template<class T>
void Fields::VisitNumber(T& value) {
    if constexpr (std::is_floating_point_v<T>) {
        double real = value;
        Real(real, std::numeric_limits<T>::max());
        value = static_cast<T>(real);
    } else {
        auto whole = static_cast<std::int64_t>(value);
        constexpr bool wide = std::is_unsigned_v<T> && sizeof(T) == sizeof(std::int64_t);
        Whole(whole, std::is_signed_v<T> ? static_cast<std::int64_t>(std::numeric_limits<T>::min()) : 0,
              wide ? std::numeric_limits<std::int64_t>::max()
                   : static_cast<std::int64_t>(std::numeric_limits<T>::max()));
        value = static_cast<T>(whole);
    }
}

template<class T>
void Fields::VisitPointer(std::shared_ptr<T>& value) {
    using Plain = std::remove_const_t<T>;
    if constexpr (std::is_polymorphic_v<Plain>) {
        auto* object = const_cast<Plain*>(value.get());
        const Pointee now = Pointer(IdOf<Plain>(), object ? &typeid(*object) : nullptr,
                                    object ? dynamic_cast<void*>(object) : nullptr);
        if (now.type) {
            value = std::shared_ptr<T>(now.object,
                                       static_cast<Plain*>(now.type->As(IdOf<Plain>(), now.object.get())));
        } else if (!now.object) {
            value = nullptr;
        }
    } else if (IsEmpty(!value)) {
        value = nullptr;
    } else {
        auto record = value ? std::const_pointer_cast<Plain>(value) : std::make_shared<Plain>();
        Visit(*record);
        value = std::move(record);
    }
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

}  // namespace detail

template<class T>
void Fields::Visit(T& value) {
    if constexpr (VisitsItself<T>) {
        VisitField(*this, value);
    } else if constexpr (std::is_same_v<T, bool>) {
        Bool(value);
    } else if constexpr (std::is_arithmetic_v<T>) {
        VisitNumber(value);
    } else if constexpr (std::is_enum_v<T>) {
        auto number = static_cast<std::int64_t>(value);
        if constexpr (NamedEnum<T>) {
            Enum(number, NamesOf(value));
        } else {
            Enum(number, {});
        }
        value = static_cast<T>(number);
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
    } else if constexpr (std::is_same_v<T, Vec2> || std::is_same_v<T, Vec2i> || std::is_same_v<T, Vec3>) {
        detail::VisitVector(*this, value);
    } else if constexpr (detail::IsShared<T>::value) {
        VisitPointer(value);
    } else if constexpr (detail::IsOptional<T>::value) {
        if (IsEmpty(!value)) {
            value.reset();
        } else {
            Visit(value ? *value : value.emplace());
        }
    } else if constexpr (detail::IsVector<T>::value) {
        value.resize(List(value.size()));
        for (std::size_t i = 0; i < value.size(); ++i) {
            Item(i);
            if constexpr (std::is_same_v<T, std::vector<bool>>) {
                bool bit = value[i];
                Bool(bit);
                value[i] = bit;
            } else {
                Visit(value[i]);
            }
            Leave();
        }
        Leave();
    } else if constexpr (detail::IsMap<T>::value) {
        std::vector<std::string> keys;
        for (const auto& [key, one] : value) {
            keys.push_back(key);
        }
        T visited;
        for (const std::string& key : Keys(std::move(keys))) {
            typename T::mapped_type one =
                value.contains(key) ? std::move(value[key]) : typename T::mapped_type();
            if (Enter(key)) {
                Visit(one);
                Leave();
            }
            visited[key] = std::move(one);
        }
        value = std::move(visited);
        Leave();
    } else {
        static_assert(HasFields<T>,
                      "a field's class needs Visit(Fields&), or VisitField(Fields&, T&) beside it");
        if (Record()) {
            value.Visit(*this);
            Leave();
        }
    }
}
