#pragma once

#include <string>
#include <typeinfo>

class TypeList;

namespace definitions {

// The classes that a document, a sheet or a text from outside may name: prices, rewards, buildings, the rules
// of chests, events.
const TypeList& DataTypes();
const TypeList& RewardTypes();  // some of them; the list is in Rewards.cpp

std::string FullNameOf(const std::type_info& exact);

template<class T>
std::string FullNameOf(const T& object) {
    return FullNameOf(typeid(object));
}

// The last part of the full name, which tables, texts and statistics use for a class.
std::string ClassNameOf(const std::type_info& exact);

template<class T>
std::string ClassNameOf(const T& object) {
    return ClassNameOf(typeid(object));
}

}  // namespace definitions
