#include "foundation/CellGetters.h"

#include "engine/core/BigInt.h"
#include "engine/core/Text.h"
#include "foundation/Range.h"

#include <fmt/format.h>

#include <algorithm>

namespace foundation {

namespace {

template<class T>
std::optional<T> NumberIn(std::string_view text) {
    return ToNumber<T>(text.substr(text.starts_with('+')));
}

std::string WithPoint(std::string_view text) {
    std::string pointed(text);
    std::ranges::replace(pointed, ',', '.');
    return pointed;
}

template<class T>
std::optional<T> Real(std::string_view text) {
    return NumberIn<T>(WithPoint(text));
}

std::optional<BigInt> Whole(std::string_view text) {
    return BigInt::Parse(WithPoint(text.substr(text.starts_with('+'))));
}

std::optional<bool> Truth(std::string_view text) {
    const auto isOneOf = [text](std::initializer_list<std::string_view> words) {
        return std::ranges::any_of(words,
                                   [text](std::string_view word) { return EqualIgnoreCase(text, word); });
    };
    if (isOneOf({"true", "1", "yes", "y", "+", "x"})) {
        return true;
    }
    return isOneOf({"", "false", "0", "no", "n", "-"}) ? std::optional(false) : std::nullopt;
}

template<class T>
struct Kind {
    std::string_view name;
    std::optional<T> (*parse)(std::string_view text);
};

template<class T>
constexpr Kind<T> kind;
template<>
constexpr Kind<bool> kind<bool>{"bool", Truth};
template<>
constexpr Kind<int> kind<int>{"int32", NumberIn<int>};
template<>
constexpr Kind<float> kind<float>{"float", Real<float>};
template<>
constexpr Kind<double> kind<double>{"double", Real<double>};
template<>
constexpr Kind<BigInt> kind<BigInt>{"BigInteger", Whole};
template<>
constexpr Kind<DateTime> kind<DateTime>{"DateTime", DateTime::Parse};

std::string_view Required(const RawTableRow& row, std::string_view column) {
    const std::string_view text = row.RawValue(column);
    if (text.empty()) {
        throw row.MakeError(fmt::format("'{}' column not found or empty!'", column));
    }
    return text;
}

// "3-7", or one number for both ends. Each may be negative.
template<class Range, class T>
Range GetRange(const RawTableRow& row, std::string_view column, const Kind<T>& end, std::string_view word) {
    const std::string_view text = Trim(row.RawValue(column));
    const std::size_t between = text.find('-', 1);
    const std::optional<T> first = end.parse(Trim(text.substr(0, between)));
    const std::optional<T> last = between == text.npos ? first : end.parse(Trim(text.substr(between + 1)));
    if (!first || !last) {
        throw row.MakeError(fmt::format("Must be '{0}-{0}' or '{0}' in '{1}'", word, column));
    }
    return Range(*first, *last);
}

}  // namespace

template<class T>
T detail::GetCell(const RawTableRow& row, std::string_view column) {
    const bool mayBeEmpty = std::is_same_v<T, bool> && row.HasColumnInHeader(column);
    const std::string_view text = mayBeEmpty ? row.RawValue(column) : Required(row, column);
    const std::optional<T> value = kind<T>.parse(Trim(text));
    if (!value) {
        throw row.MakeError(
            fmt::format("Cannot convert column '{}' ({}) to {}!", column, text, kind<T>.name));
    }
    return *value;
}

template bool detail::GetCell(const RawTableRow&, std::string_view);
template int detail::GetCell(const RawTableRow&, std::string_view);
template float detail::GetCell(const RawTableRow&, std::string_view);
template double detail::GetCell(const RawTableRow&, std::string_view);
template BigInt detail::GetCell(const RawTableRow&, std::string_view);
template DateTime detail::GetCell(const RawTableRow&, std::string_view);

template<>
std::string detail::GetCell(const RawTableRow& row, std::string_view column) {
    return std::string(Required(row, column));
}

template<>
Range detail::GetCell(const RawTableRow& row, std::string_view column) {
    return GetRange<Range>(row, column, kind<int>, "int");
}

template<>
RangeF detail::GetCell(const RawTableRow& row, std::string_view column) {
    return GetRange<RangeF>(row, column, kind<float>, "float");
}

std::int64_t detail::GetEnum(const RawTableRow& row, std::string_view column, std::span<const EnumName> names,
                             std::string_view enumName) {
    const std::string_view raw = Required(row, column);
    const EnumName* known = FindName(names, Trim(raw));
    if (!known) {
        throw row.MakeError(fmt::format("Cannot convert column '{0}' ({1}): Unknown enum ({2}) value: '{1}'",
                                        column, raw, enumName.substr(enumName.rfind(':') + 1)));
    }
    return known->value;
}

DateTime GetDateTimeUTC(const RawTableRow& row, std::string_view column, const char* format,
                        std::optional<DateTime> otherwise) {
    const std::string_view text = otherwise ? row.RawValue(column) : Required(row, column);
    const std::optional<DateTime> date = DateTime::Parse(Trim(text), format);
    if (!date && !otherwise) {
        throw row.MakeError(
            fmt::format("Cannot convert column '{}' ({}) to DateTime ({})!", column, text, format));
    }
    return date ? *date : *otherwise;
}

Range GetRange(const RawTableRow& row, std::string_view columnWithMin, std::string_view columnWithMax) {
    return {GetValue<int>(row, columnWithMin), GetValue<int>(row, columnWithMax)};
}

RangeF GetRangeF(const RawTableRow& row, std::string_view columnWithMin, std::string_view columnWithMax) {
    return {GetValue<float>(row, columnWithMin), GetValue<float>(row, columnWithMax)};
}

}  // namespace foundation
