#include "persistence/ProfileData.h"

#include "engine/core/Fields.h"

namespace persistence {

Fields& VisitVersion(Fields& fields) {
    int version = 1;
    return fields("Version", version);
}

void ProfileLocationData::Visit(Fields& fields) { VisitVersion(fields)("Id", id)("Data", data); }

void ProfileMiniGameData::Visit(Fields& fields) { fields("Id", id)("Data", data); }

void ProfileData::Visit(Fields& fields) {
    VisitVersion(fields)("Index", index)("System", system)("Global", global)("Locations", locations)(
        "MiniGames", miniGames)("GameDataStorage", gameDataStorage);
}

}  // namespace persistence

// Every save contains the last two parts of these names.
template<>
Type Describe<persistence::ProfileData>() {
    return Class<persistence::ProfileData>("Persistence.Data.ProfileJsonData")
        .Is<persistence::IProfileData>();
}
template<>
Type Describe<persistence::ProfileLocationData>() {
    return Class<persistence::ProfileLocationData>("Persistence.Data.ProfileLocationJsonData");
}
template<>
Type Describe<persistence::ProfileMiniGameData>() {
    return Class<persistence::ProfileMiniGameData>("Persistence.Data.ProfileMiniGameJsonData");
}
