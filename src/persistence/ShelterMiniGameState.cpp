#include "persistence/ShelterMiniGameState.h"

using persistence::ShelterMiniGameState;

void ShelterMiniGameState::Visit(Fields& fields) {
    int version = 2;  // always written, never read
    fields("Units", units)("Economy", economy)("Waves", waves);
    fields("LastLeaveAfterOfflineIncomeDate", lastLeaveAfterOfflineIncomeDate);
    fields("TotalSecondsSpentInMiniGame", totalSecondsSpentInMiniGame)("ShopBuyMode", shopBuyMode);
    fields("Version", version);
}

void ShelterMiniGameState::UnitsState::Visit(Fields& fields) { fields("States", states); }
void ShelterMiniGameState::UnitState::Visit(Fields& fields) { fields("Level", level)("Id", id); }
void ShelterMiniGameState::EconomyState::Visit(Fields& fields) { fields("Money", money); }
void ShelterMiniGameState::WavesState::Visit(Fields& fields) {
    fields("Index", index)("HitPointsPercentage", hitPointsPercentage);
}

template<>
Type Describe<ShelterMiniGameState>() {
    return Class<ShelterMiniGameState>("Persistence.PlayerProfile.ShelterMiniGameState")
        .Is<persistence::IProfileSegmentData>();
}
