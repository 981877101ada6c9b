#include "engine/core/Needs.h"
#include "persistence/SavedParts.h"
#include "persistence/WorldSerializer.h"
#include "world/Boosters.h"

namespace persistence {

using namespace world;

struct BoosterData : SavedRecord<BoosterData> {
    template<class F>
    void Each(F& f) {
        f("Version", version);
        f("ViewId", viewId, part<&Booster::viewId>);
        f("Value", value, part<&Booster::value>);
        f("Duration", duration, part<&Booster::duration>);
        f("IsMultiply", isMultiply, part<&Booster::isMultiply>);
        f("IsInfinitive", isInfinitive, flag<InfinitiveBooster>);
        f("ViewCount", viewCount, valueOf<AdBoosterViewCount>);
        f("Timer", timer, with<Timer>);
    }

    std::string viewId;
    float value = 0;
    float duration = 0;
    bool isMultiply = false;
    bool isInfinitive = false;
    std::uint8_t viewCount = 0;
    SavedTimer timer;
};

struct BoostersData final : IProfileSegmentData, SavedRecord<BoostersData> {
    template<class F>
    void Each(F& f) {
        f("Version", version);
        f("Boosters", boosters, all<Booster>);
    }

    SavedList<BoosterData> boosters;
};

// Saved apart from the rest of the city, because boosters run on in the next one.
class BoostersGameSerializer final : public WorldSerializer<BoostersData> {
public:
    using WorldSerializer::WorldSerializer;
    SerializationScope Scope() const override { return SerializationScope::Location; }
    bool IsTransferData() const override { return true; }
};

}  // namespace persistence

using namespace persistence;

template<>
Type Describe<BoostersData>() {
    return Class<BoostersData>("Persistence.PlayerProfile.BoostersData").Is<IProfileSegmentData>();
}
template<>
Type Describe<BoostersGameSerializer>() {
    return Class<BoostersGameSerializer>("Persistence.BoostersGameSerializer").Needs<GameWorld>();
}
