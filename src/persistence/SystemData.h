#pragma once

#include "definitions/Levels.h"
#include "persistence/ProfileData.h"

#include <cstdint>
#include <optional>

namespace persistence {

struct InAppPurchaseData {
    void Visit(Fields& fields);

    std::string id;
    double price = 0;
};

struct LocationSeasonData {
    void Visit(Fields& fields);

    std::string locationId;
    std::optional<definitions::SeasonType> season;
};

// The data that belongs to the player and not to the farms.
struct SystemData final : IProfileSegmentData {
    void Visit(Fields& fields);

    std::int64_t creationTimeTicks = 0;
    bool autoEcsSerialization = false;                   // whether the farms may be saved
    std::optional<std::vector<int>> versionRewardShown;  // for which updates of the game
    std::optional<std::vector<InAppPurchaseData>> inAppPurchases;
    std::optional<std::vector<LocationSeasonData>> seasons;
};

}  // namespace persistence
