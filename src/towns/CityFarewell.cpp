#include "towns/CityFarewell.h"

#include "engine/core/Clock.h"
#include "notices/RewardNoticeController.h"
#include "shell/LoaderController.h"
#include "towns/CampaignService.h"
#include "towns/MapTravel.h"
#include "tutorial/LockScreenView.h"

namespace towns {

namespace {

constexpr double beforeNotices = .5;  // seconds until the last news of a finished town comes
constexpr double beforeNextCity = 1;  // seconds until the way to the next town begins

}  // namespace

CityFarewell::CityFarewell(Lifetime& scopeLife, const CampaignService& campaign,
                           notices::RewardNoticeController& notices, tutorial::LockScreenView& lockScreen,
                           MapTravel& travel, shell::LoaderController& loader, Clock& clock)
    : life(scopeLife),
      _campaign(campaign),
      _notices(notices),
      _lockScreen(lockScreen),
      _travel(travel),
      _loader(loader),
      _clock(clock) {}

Promise<> CityFarewell::Show() {
    _lockScreen->Lock();
    co_await _clock.Real(beforeNotices);
    co_await Any(_notices.DequeAll());
    _lockScreen->Lock();
    co_await _clock.Real(beforeNextCity);
    co_await Any(_travel.MoveTo(_campaign.CampaignLevelIndex() + 1));
    _loader.SetProgressValue(0);
    co_await Any(_loader.ShowLoader());
    _lockScreen->Unlock();
}

void CityFarewell::Break() {
    _lockScreen->Unlock();
    _loader.Hide();
}

}  // namespace towns

template<>
Type Describe<towns::CityFarewell>() {
    return Class<towns::CityFarewell>("Towns.CityFarewell")
        .Needs<Lifetime, towns::CampaignService, notices::RewardNoticeController, tutorial::LockScreenView,
               towns::MapTravel, shell::LoaderController, Clock>();
}
