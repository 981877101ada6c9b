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

// What the world says of an entry at this moment. One without a filter is visible and available, one without
// a marker counts as seen.
bool IsVisible(const definitions::ShopItemModel& item, world::GameWorld& game);
bool IsAvailable(const definitions::ShopItemModel& item, world::GameWorld& game);  // it can be taken now
bool IsViewed(const definitions::ShopItemModel& item, const world::GameWorld& game);
void SetViewed(const definitions::ShopItemModel& item, world::GameWorld& game);
bool HasTimer(const definitions::ShopItemModel& item);  // its offer runs out, or it comes back by itself

std::string TitleOf(const definitions::ShopItemModel& item);  // the term of its name

// What stands on its button in place of a price while a goal has to be reached; else nothing.
std::string GetLabel(const definitions::ShopItemModel& item, world::GameWorld& game,
                     const Localisation& texts);
float GetTime(const definitions::ShopItemModel& item, const world::GameWorld& game);  // seconds left, or 0

// What can be had for a video rests afterwards, together with all of its kind. That begins with this call;
// it is empty for what doesn't rest.
Callback<void()> RestAfterVideo(const definitions::ShopItemModel& item, world::GameWorld& game);
bool IsForVideo(const definitions::ShopItemModel& item);
bool FreeChestReady(const world::GameWorld& game);
void FreeChestTaken(world::GameWorld& game);  // elsewhere than in the shop: it rests all the same

}  // namespace shop
