#pragma once

#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/core/Turns.h"
#include "states/IFarmListener.h"

class Clock;
class Sounds;
class Stage;

namespace economy {
class IAdsController;
}

namespace services {

// Music and sounds are silent while an advertisement plays, whatever their volume. The player's own switches
// stay as they are.
class MuteSoundOnAds final : public IInitialise, public states::IFarmListener {
public:
    MuteSoundOnAds(Lifetime& scopeLife, economy::IAdsController& ads, Stage& stage, Sounds& sounds,
                   Clock& clock)
        : life(scopeLife), _ads(ads), _stage(stage), _sounds(sounds), _clock(clock) {}

    void OnInitialise() override;
    void FarmEntered() override { UnmuteSound(); }  // whatever the advertisement has reported

    Lifetime& life;

private:
    void MuteSound();
    void UnmuteSound();
    void Unmute();
    Promise<> Restore(Lifetime& restoring);
    Promise<> GiveUp(Lifetime& restoring);  // on an advertisement that doesn't report its end

    economy::IAdsController& _ads;
    Stage& _stage;
    Sounds& _sounds;
    Clock& _clock;
    Phase _restoring;
};

}  // namespace services
