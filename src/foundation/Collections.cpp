#include "foundation/Collections.h"

#include "engine/core/Text.h"

namespace foundation {

namespace {

template<class T>
std::vector<T> SplitNumbers(std::string_view numbers, char separator) {
    std::vector<T> list;
    for (const std::string_view part : Split(numbers, separator)) {
        const std::string_view number = Trim(part);
        const std::optional<T> value = ToNumber<T>(number.substr(number.starts_with('+')));
        if (!value) {
            return {};
        }
        list.push_back(*value);
    }
    return list;
}

}  // namespace

std::vector<int> SplitIntArray(std::string_view numbers, char separator) {
    return SplitNumbers<int>(numbers, separator);
}

std::vector<std::int64_t> SplitLongArray(std::string_view numbers, char separator) {
    return SplitNumbers<std::int64_t>(numbers, separator);
}

std::vector<float> SplitFloatArray(std::string_view numbers, char separator) {
    std::string pointed(numbers);
    if (separator != ',') {
        std::ranges::replace(pointed, ',', '.');
    }
    return SplitNumbers<float>(pointed, separator);
}

}  // namespace foundation
