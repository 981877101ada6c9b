#pragma once

#include "foundation/TimeCheatPrevention.h"
#include "persistence/ProfileSegmentSerializer.h"
#include "persistence/SavedRecord.h"
#include "world/Queries.h"

namespace persistence {

// For a record of what is in the level's world. Nothing is saved while the world doesn't allow it.
template<class T>
class WorldSerializer : public ProfileSegmentSerializer<T> {
public:
    explicit WorldSerializer(world::GameWorld& world) : game(world) {}

protected:
    virtual void Fill(T&) {}   // what the list of members doesn't cover
    virtual void Apply(T&) {}  // likewise, after the list

    // When this was saved. Until the player has been welcomed back, it stays the time when they left.
    template<class Time>
    DateTime Stamp(const foundation::TimeCheatPrevention& clock) {
        if (!(game.Has<Time>() && game.Has<world::WelcomeBackPending>())) {
            const double missed = world::ValueOf<world::MissedAbsence>(game);
            game.Replace<Time>(clock.GetDateTimeUTC() - Duration::Seconds(missed));
        }
        return game.Get<Time>().value;
    }

    world::GameWorld& game;

private:
    std::shared_ptr<T> DoSerialize() final {
        if (!game.Has<world::SerializationAllowed>()) {
            return nullptr;
        }
        auto data = std::make_shared<T>();
        Fill(*data);
        SaveInto(*data, game);
        return data;
    }
    void DoDeserialize(const std::shared_ptr<T>& data) final {
        LoadFrom(*data, game);
        Apply(*data);
        game.Set<world::WelcomeBackPending>(true);
    }
};

}  // namespace persistence
