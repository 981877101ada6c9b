#include "engine/core/Type.h"

#include "engine/core/Text.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>

namespace {

// The last `length` letters of the name; empty if they begin in the middle of a part.
std::string_view LastParts(std::string_view name, std::size_t length) {
    const std::size_t begin = name.size() - length;
    const bool fits = length <= name.size() && (begin == 0 || name[begin - 1] == '.');
    return fits ? name.substr(begin) : "";
}

}  // namespace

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
    const std::string_view tag = TagOf(name);
    const auto matches = [&](const Type& type, int way) {
        switch (way) {
            case 0:
                return type.name == name;
            case 1:
                return LastParts(type.name, tag.size()) == tag;
            case 2:
                return std::ranges::count(type.formerNames, tag) > 0;
            default:
                return EqualIgnoreCase(LastParts(type.name, tag.size()), tag);
        }
    };
    for (int way = 0; way < 4 && !name.empty(); ++way) {
        for (const Type* type : _types) {
            if (matches(*type, way) && (!interface || type->Is(interface))) {
                return type;
            }
        }
    }
    return nullptr;
}

const Type* TypeList::Find(const std::type_info& info) const {
    for (const Type* type : _types) {
        if (*type->info == info) {
            return type;
        }
    }
    return nullptr;
}
