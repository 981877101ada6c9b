#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Type.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Objects made from files, found by their address. Everyone who asks for the same address gets the same
// object, which nobody changes. Each request is noted under a category, so that everything loaded for one
// purpose can be released at once.
class Assets {
public:
    // How assets of one kind are made. Null means that the file is missing or broken beyond use.
    template<class T>
    void Register(Callback<std::shared_ptr<const T>(std::string_view address)> make) {
        _makers[IdOf<T>()] = [make =
                                  std::move(make)](std::string_view address) -> std::shared_ptr<const void> {
            return make(address);
        };
    }

    // Null when the asset is missing, which is logged once for each address.
    template<class T>
    std::shared_ptr<const T> Load(std::string_view address, std::string_view category) {
        return std::static_pointer_cast<const T>(Load(IdOf<T>(), CompilerName<T>(), address, category));
    }

    // Gives these addresses, in this order, a common label such as "Levels" for the documents of all levels.
    void Label(std::string_view label, std::vector<std::string> addresses);
    std::vector<std::string> AddressesOf(std::string_view label) const;  // logs an unknown label

    // An asset that is still in use elsewhere lives on, and Load finds it for as long as it does.
    void Release(std::string_view category);

    // For code that passes requests on without knowing the kind.
    std::shared_ptr<const void> Load(ClassId kind, std::string_view kindName, std::string_view address,
                                     std::string_view category);

private:
    struct Key {
        ClassId kind;
        std::string address;
        auto operator<=>(const Key&) const = default;
    };
    struct Entry {
        std::weak_ptr<const void> asset;
        std::map<std::string, std::shared_ptr<const void>, std::less<>> held;  // by category
    };

    std::map<ClassId, Callback<std::shared_ptr<const void>(std::string_view)>> _makers;
    std::map<Key, Entry> _entries;
    std::map<std::string, std::vector<std::string>, std::less<>> _labels;
};
