#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Type.h"

#include <algorithm>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Functions for lists and maps that the standard library lacks.
namespace foundation {

template<class T>
bool IsValidIndex(const std::vector<T>& list, int index) {
    return index >= 0 && static_cast<std::size_t>(index) < list.size();
}

template<class T>
int ClampIndex(const std::vector<T>& list, int index) {  // -1 when the list is empty
    return std::min(std::max(index, 0), static_cast<int>(list.size()) - 1);
}

template<class T>
void AddOnce(std::vector<T>& list, T item) {
    if (std::ranges::count(list, item) == 0) {
        list.push_back(std::move(item));
    }
}

template<class T>
void AddOnce(std::vector<T>& list, const std::vector<T>& items) {
    for (const T& item : items) {
        AddOnce(list, item);
    }
}

// The first item that fits; if there is none, a new one is made and added.
template<class T, class Fits, std::invocable Make>
T& GetOrAddValue(std::vector<T>& list, const Fits& fits, const Make& make) {
    const auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? list.emplace_back(make()) : *found;
}

template<class T, class Fits>
T& GetOrAddValue(std::vector<T>& list, const Fits& fits) {
    return GetOrAddValue(list, fits, [] { return T(); });
}

// Takes out the first item that fits.
template<class T, class Fits>
std::optional<T> RemoveFirst(std::vector<T>& list, const Fits& fits) {
    const auto found = std::ranges::find_if(list, fits);
    if (found == list.end()) {
        return std::nullopt;
    }
    std::optional<T> item = std::move(*found);
    list.erase(found);
    return item;
}

template<class T, class Fits>
std::optional<T> RemoveLast(std::vector<T>& list, const Fits& fits) {
    const auto found = std::find_if(list.rbegin(), list.rend(), fits);
    if (found == list.rend()) {
        return std::nullopt;
    }
    std::optional<T> item = std::move(*found);
    list.erase(std::next(found).base());
    return item;
}

// The value under a key of a map, or an empty one.
template<class Map, class Key>
typename Map::mapped_type FirstOrDefault(const Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

// In a list of pointers, the first object that is a T and fits; null when there is none.
template<class T, class Pointer, std::predicate<T&> Fits>
T* FirstOrDefaultType(const std::vector<Pointer>& list, const Fits& fits) {
    for (const Pointer& pointer : list) {
        if (auto* object = dynamic_cast<T*>(&*pointer); object && fits(*object)) {
            return object;
        }
    }
    return nullptr;
}

template<class T, class Pointer>
T* FirstOrDefaultType(const std::vector<Pointer>& list) {
    return FirstOrDefaultType<T>(list, [](const T&) { return true; });
}

// The classes of the objects in a list of pointers, for messages: "[Cow,Sheep]".
template<class Pointer>
std::string DumpTypes(const std::vector<Pointer>& list) {
    std::string names;
    for (const Pointer& pointer : list) {
        const auto& object = *pointer;
        names += (names.empty() ? "" : ",") + ShortNameOf(typeid(object));
    }
    return "[" + names + "]";
}

template<class List, class Select>
auto SelectToList(const List& source, const Select& select) {
    std::vector<std::decay_t<decltype(select(*std::begin(source)))>> selected;
    selected.reserve(std::size(source));
    for (const auto& item : source) {
        selected.push_back(select(item));
    }
    return selected;
}

template<class List, class Select>
auto SelectNotNull(const List& source, const Select& select) {  // without empty pointers and optionals
    auto selected = SelectToList(source, select);
    std::erase_if(selected, [](const auto& item) { return !item; });
    return selected;
}

// Puts each item into the place that `indexOf` gives it. The other places stay empty.
template<class List, class Index, class Select>
auto MapToArray(const List& source, std::size_t size, const Index& indexOf, const Select& select) {
    std::vector<std::decay_t<decltype(select(*std::begin(source)))>> places(size);
    for (const auto& item : source) {
        const int index = indexOf(item);
        Expect(IsValidIndex(places, index), "An item has a place that the list doesn't have.");
        places[static_cast<std::size_t>(index)] = select(item);
    }
    return places;
}

// The values of all promises, in the same order. Fails with the first failure.
template<class T>
Promise<std::vector<T>> AllValues(Lifetime&, std::vector<Promise<T>> promises) {
    co_await All(promises);
    co_return SelectToList(promises, [](const Promise<T>& promise) { return promise.Value(); });
}

// "3-5" and so on. Empty parts are skipped. If any part is not a number, the result is empty.
std::vector<int> SplitIntArray(std::string_view numbers, char separator);
std::vector<std::int64_t> SplitLongArray(std::string_view numbers, char separator);
std::vector<float> SplitFloatArray(std::string_view numbers, char separator);  // 1,5 is 1.5

}  // namespace foundation
