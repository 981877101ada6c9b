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

// What lists and maps often need and the standard library has no call for.
namespace foundation {

template<class T>
bool IsValidIndex(const std::vector<T>& list, int index) {
    return index >= 0 && static_cast<std::size_t>(index) < list.size();
}

template<class T>
int ClampIndex(const std::vector<T>& list, int index) {  // -1 when there is nothing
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

// The first that fits; if there is none, what is made is added.
template<class T, class Fits, std::invocable Make>
T& GetOrAddValue(std::vector<T>& list, const Fits& fits, const Make& make) {
    const auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? list.emplace_back(make()) : *found;
}

template<class T, class Fits>
T& GetOrAddValue(std::vector<T>& list, const Fits& fits) {
    return GetOrAddValue(list, fits, [] { return T(); });
}

// Takes out the first that fits.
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

// What is under a key of a map, or an empty value.
template<class Map, class Key>
typename Map::mapped_type FirstOrDefault(const Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

// The first object of a class that fits, in a list of pointers; null without one.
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

// Of the objects in a list of pointers, for messages: "[Cow,Sheep]".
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

// Each item in the place that it names itself. The other places stay empty.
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

// What all of them promise, in their order. The first failure is that of the whole.
template<class T>
Promise<std::vector<T>> AllValues(Lifetime&, std::vector<Promise<T>> promises) {
    co_await All(promises);
    co_return SelectToList(promises, [](const Promise<T>& promise) { return promise.Value(); });
}

// "3-5" and so on. Empty parts are passed over. With a part that is no number the whole is empty.
std::vector<int> SplitIntArray(std::string_view numbers, char separator);
std::vector<std::int64_t> SplitLongArray(std::string_view numbers, char separator);
std::vector<float> SplitFloatArray(std::string_view numbers, char separator);  // 1,5 is 1.5

}  // namespace foundation
