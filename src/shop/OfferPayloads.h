#pragma once

#include "engine/core/Callback.h"
#include "engine/core/EnumName.h"

#include <memory>
#include <string>

namespace definitions {
struct ShopItemModel;
}

namespace shop {

// Entries of the catalogue outlive everything, so they can be passed on without reference counting.
inline std::shared_ptr<const definitions::ShopItemModel> Shared(const definitions::ShopItemModel& item) {
    return {std::shared_ptr<const void>(), &item};
}

enum class OfferPlacement { MainScreen, ManagerView, Shop, WelcomeBack, OfferToFace };
constexpr EnumName offerPlacementNames[] = {
    {"MainScreen", 0}, {"ManagerView", 1}, {"Shop", 2}, {"WelcomeBack", 3}, {"OfferToFace", 4}};
constexpr std::span<const EnumName> NamesOf(OfferPlacement) { return offerPlacementNames; }

// What ShopPackGameState is entered with: one pack, and how it is offered.
struct ShopPackPayload {
    std::shared_ptr<const definitions::ShopItemModel> item;
    bool hasBackButtonDelay = false;
    OfferPlacement placement{};
    std::string offerIdPostfix;
    std::shared_ptr<const Callback<void()>> onClose;  // may be null
};

// The same for PopupOfferGameState, and for PopupOfferPauseGameState over the welcome-back window.
struct PopupOfferPayload {
    std::shared_ptr<const definitions::ShopItemModel> item;
    OfferPlacement placement{};
};

}  // namespace shop
