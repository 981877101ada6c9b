#include "engine/core/Type.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>

std::string ShortNameOf(const std::type_info& exact) {
    const std::unique_ptr<char, decltype(&std::free)> text(
        abi::__cxa_demangle(exact.name(), nullptr, nullptr, nullptr), &std::free);
    const std::string_view name = text.get();
    return std::string(name.substr(name.substr(0, name.find('<')).rfind(':') + 1));
}

std::string_view TagOf(std::string_view name) {
    const std::size_t last = name.rfind('.');
    const std::size_t before = last == name.npos || last == 0 ? name.npos : name.rfind('.', last - 1);
    return before == name.npos ? name : name.substr(before + 1);
}

void* Type::As(ClassId wanted, void* object) const {
    if (wanted == id) {
        return object;
    }
    const auto base = std::ranges::find(bases, wanted, &Base::id);
    return base == bases.end() ? nullptr : base->cast(object);
}

bool Type::Is(ClassId wanted) const {
    return wanted == id || std::ranges::find(bases, wanted, &Base::id) != bases.end();
}

TypeList& TypeList::Add(const TypeList& others) {
    _types.insert(_types.end(), others._types.begin(), others._types.end());
    return *this;
}

std::vector<const Type*> TypeList::Of(ClassId interface) const {
    std::vector<const Type*> found;
    for (const Type* type : _types) {
        if (type->Is(interface)) {
            found.push_back(type);
        }
    }
    return found;
}

const Type* TypeList::Find(std::string_view name, ClassId interface) const {
    const auto find = [&](auto matches) -> const Type* {
        for (const Type* type : _types) {
            if (matches(type->name) && (!interface || type->Is(interface))) {
                return type;
            }
        }
        return nullptr;
    };
    if (const Type* exact = find([name](std::string_view full) { return full == name; })) {
        return exact;
    }
    const std::string_view last = TagOf(name);
    return find([last](std::string_view full) {
        return !last.empty() && full.ends_with(last) &&
               (full.size() == last.size() || full[full.size() - last.size() - 1] == '.');
    });
}

const Type* TypeList::Find(const std::type_info& info) const {
    for (const Type* type : _types) {
        if (*type->info == info) {
            return type;
        }
    }
    return nullptr;
}
