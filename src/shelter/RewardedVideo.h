#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Scope.h"
#include "engine/core/Signal.h"

#include <string>

namespace economy {
class IAdsController;
}
namespace persistence {
struct GameDataStorage;
}

namespace shelter {

class IShelterAnalytics;

// Shows the player a video in return for something in the shelter.
class RewardedVideo final : public IInitialise {
public:
    RewardedVideo(Lifetime& scopeLife, economy::IAdsController& ads,
                  const persistence::GameDataStorage& storage, Maybe<IShelterAnalytics> analytics);

    void OnInitialise() override;

    bool CanBeHad() const;  // now or later: not every build has videos

    // Says whether the reward is earned. Those who bought the game without advertisements needn't watch any.
    Promise<bool> Watch(std::string placement);

    Signal<> earned;  // the reward follows in the same frame

    Lifetime& life;

private:
    economy::IAdsController& _ads;
    const persistence::GameDataStorage& _storage;
    Maybe<IShelterAnalytics> _analytics;
};

}  // namespace shelter
