#pragma once

#include "engine/core/Color.h"

#include <string_view>

namespace definitions {
enum class CollectionType;
struct CollectionItemModelBase;
}  // namespace definitions

namespace collections {

// What a collection's card is drawn on: sprites as the game's data names them, and the colour of its kind.
std::string_view GetCollectionItemBg(const definitions::CollectionItemModelBase& item);
std::string_view GetCollectionItemFg(const definitions::CollectionItemModelBase& item);
Color GetCollectionItemColor(definitions::CollectionType type);
// The slot for the card in a set.
std::string_view GetCollectionItemSlot(const definitions::CollectionItemModelBase& item);

}  // namespace collections
