#pragma once

#include "engine/core/Promise.h"
#include "engine/stage/Ref.h"

class Clock;

namespace notices {
class RewardNoticeController;
}

namespace shell {
class LoaderController;
}

namespace tutorial {
class LockScreenView;
}

namespace towns {

class CampaignService;
class MapTravel;

// The scenes between two cities: the last news, the way over the map, and the loader.
class CityFarewell {
public:
    CityFarewell(Lifetime& scopeLife, const CampaignService& campaign,
                 notices::RewardNoticeController& notices, tutorial::LockScreenView& lockScreen,
                 MapTravel& travel, shell::LoaderController& loader, Clock& clock);

    Promise<> Show();  // when it is done, the loader covers everything
    void Break();      // at any point

    Lifetime& life;

private:
    const CampaignService& _campaign;
    notices::RewardNoticeController& _notices;
    Ref<tutorial::LockScreenView> _lockScreen;
    MapTravel& _travel;
    shell::LoaderController& _loader;
    Clock& _clock;
};

}  // namespace towns
