#include "persistence/SystemData.h"

#include "engine/core/Fields.h"

namespace persistence {

void InAppPurchaseData::Visit(Fields& fields) { VisitVersion(fields)("Id", id)("Price", price); }

void LocationSeasonData::Visit(Fields& fields) {
    VisitVersion(fields)("LocationId", locationId)("Season", season);
}

void SystemData::Visit(Fields& fields) {
    VisitVersion(fields)("CreationTimeTicks", creationTimeTicks)("AutoEcsSerialization",
                                                                 autoEcsSerialization);
    fields("VersionRewardShown", versionRewardShown)("InAppPurchases", inAppPurchases)("Seasons", seasons);
}

}  // namespace persistence

template<>
Type Describe<persistence::SystemData>() {
    return Class<persistence::SystemData>("Persistence.Data.SystemData")
        .Is<persistence::IProfileSegmentData>();
}
