#include "collections/CollectionPictures.h"

#include "definitions/Collections.h"

#include <stdexcept>

using namespace definitions;

namespace collections {

namespace {

struct Look {
    std::string_view background;
    std::string_view foreground;
    std::string_view slot;
    Color color;
};

// For people, animals, tools and farms.
constexpr Look looks[] = {
    {"Collection_item_bg_Yellow", "Card_BG_Collection_Orange", "ui-slot-person", "#F98810"_color},
    {"Collection_item_bg_Green", "Card_BG_Collection_Green", "ui-slot-animal", "#3DC370"_color},
    {"Collection_item_bg_Blue", "Card_BG_Collection_Blue", "ui-slot-device", "#3197FF"_color},
    {"Collection_item_bg_Purple", "Card_BG_Collection_Purple", "ui-slot", "#8C5DEC"_color},
};
constexpr Look activatorLook{"Collection_item_bg_Gray", "Card_BG_Collection_Gray", "ui-slot-violet", {}};

const Look& LookOf(CollectionType type) {
    const auto index = static_cast<std::size_t>(type);
    if (index >= std::size(looks)) {
        throw std::out_of_range("This kind of collection has no colour.");
    }
    return looks[index];
}
const Look& LookOf(const CollectionItemModelBase& item) {
    return item.Type() == CollectionItemType::Activator ? activatorLook : LookOf(item.collectionType);
}

}  // namespace

std::string_view GetCollectionItemBg(const CollectionItemModelBase& item) { return LookOf(item).background; }
std::string_view GetCollectionItemFg(const CollectionItemModelBase& item) { return LookOf(item).foreground; }
std::string_view GetCollectionItemSlot(const CollectionItemModelBase& item) {
    return item.Type() == CollectionItemType::Result ? "ui-slot-gold" : LookOf(item).slot;
}
Color GetCollectionItemColor(CollectionType type) { return LookOf(type).color; }

}  // namespace collections
