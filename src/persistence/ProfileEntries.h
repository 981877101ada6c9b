#pragma once

#include "persistence/ProfileData.h"

#include <span>
#include <string>
#include <vector>

namespace persistence {

// The cities or the mini-games of a profile by their ids. T is the class of the entries.

template<class List>
List& Filled(std::optional<List>& list) {
    return list ? *list : list.emplace();
}

template<class T>
std::span<const std::shared_ptr<T>> Items(const ProfileList<T>& list) {
    return list ? std::span(*list) : std::span<const std::shared_ptr<T>>();
}

template<class T>
std::vector<std::string> IdsOf(const ProfileList<T>& entries) {
    std::vector<std::string> ids;
    for (const std::shared_ptr<T>& entry : Items(entries)) {
        ids.push_back(entry->id);
    }
    return ids;
}

template<class T>
T* FindEntry(const ProfileList<T>& entries, const std::string& id) {
    for (const std::shared_ptr<T>& entry : Items(entries)) {
        if (entry->id == id) {
            return entry.get();
        }
    }
    return nullptr;
}

template<class T>
void RemoveEntry(ProfileList<T>& entries, const std::string& id) {
    std::erase_if(Filled(entries), [&id](const std::shared_ptr<T>& entry) { return entry->id == id; });
}

// Adds an empty entry, which replaces any that was there.
template<class T>
T& AddEntry(ProfileList<T>& entries, const std::string& id) {
    RemoveEntry(entries, id);
    T& entry = *Filled(entries).emplace_back(std::make_shared<T>());
    entry.id = id;
    return entry;
}

}  // namespace persistence
