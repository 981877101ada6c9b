#pragma once

#include "engine/core/Color.h"

#include <string_view>

namespace definitions {
enum class CollectionType;
struct CollectionItemModelBase;
}  // namespace definitions

namespace collections {

// The sprites behind and around a collection's card, named as in the data, and the colour of its kind.
std::string_view GetCollectionItemBg(const definitions::CollectionItemModelBase& item);
std::string_view GetCollectionItemFg(const definitions::CollectionItemModelBase& item);
Color GetCollectionItemColor(definitions::CollectionType type);
// The slot for the card in a set.
std::string_view GetCollectionItemSlot(const definitions::CollectionItemModelBase& item);

}  // namespace collections
