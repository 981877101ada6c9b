#pragma once

#include "engine/core/Callback.h"

#include <string>

class Localisation;

namespace definitions {
struct ShopItemModel;
}

namespace world {
class GameWorld;
}

namespace shop {

// The state of an entry at this moment. One without a filter is visible and available, one without a marker
// counts as seen.
bool IsVisible(const definitions::ShopItemModel& item, world::GameWorld& game);
bool IsAvailable(const definitions::ShopItemModel& item, world::GameWorld& game);  // it can be taken now
bool IsViewed(const definitions::ShopItemModel& item, const world::GameWorld& game);
void SetViewed(const definitions::ShopItemModel& item, world::GameWorld& game);
bool HasTimer(const definitions::ShopItemModel& item);  // its offer runs out, or it comes back by itself

std::string TitleOf(const definitions::ShopItemModel& item);  // the term for its name

// What its button says in place of a price until a goal is reached; else empty.
std::string GetLabel(const definitions::ShopItemModel& item, world::GameWorld& game,
                     const Localisation& texts);
float GetTime(const definitions::ShopItemModel& item, const world::GameWorld& game);  // seconds left, or 0

// After it is bought with a video, an entry rests together with all of its kind. The returned callback starts
// that; it is empty for an entry that doesn't rest.
Callback<void()> RestAfterVideo(const definitions::ShopItemModel& item, world::GameWorld& game);
bool IsForVideo(const definitions::ShopItemModel& item);
bool FreeChestReady(const world::GameWorld& game);
void FreeChestTaken(world::GameWorld& game);  // outside the shop: it rests all the same

}  // namespace shop
