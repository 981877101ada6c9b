#pragma once

#include "engine/core/DateTime.h"
#include "persistence/ProfileData.h"
#include "persistence/SavedList.h"

namespace persistence {

enum class ShopBuyMode { X1, X10, Max };  // saved as numbers

// The shelter's part of the save. It is defined here because every build has to know it: a build that didn't
// would drop it with its first save.
struct ShelterMiniGameState final : IProfileSegmentData {
    void Visit(Fields& fields);

    struct UnitState {
        void Visit(Fields& fields);

        int level = 0;
        std::string id;
    };
    struct UnitsState {
        void Visit(Fields& fields);

        SavedList<UnitState> states;
    };
    struct EconomyState {
        void Visit(Fields& fields);

        double money = 0;
    };
    struct WavesState {
        void Visit(Fields& fields);

        int index = 0;
        float hitPointsPercentage = 1;
    };

    UnitsState units;
    EconomyState economy;
    WavesState waves;
    DateTime lastLeaveAfterOfflineIncomeDate;
    float totalSecondsSpentInMiniGame = 0;
    ShopBuyMode shopBuyMode = ShopBuyMode::X1;
};

}  // namespace persistence
