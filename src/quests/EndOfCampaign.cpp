#include "quests/EndOfCampaign.h"

#include "definitions/Levels.h"
#include "economy/INotices.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "notices/RewardNoticeController.h"
#include "quests/QuestBoard.h"
#include "towns/CityRewards.h"
#include "ui/IScreens.h"

namespace quests {

// When players come back later, only the bar says that the campaign is completed. They still get the rewards
// that they haven't got yet.
Promise<> EndOfCampaign::Celebrate() {
    _board.ShowEndOfWay("Notice/CampaignCompleted");
    if (_levels.LevelLoadCompleted()) {
        _notices.AddToQueue(economy::CustomNoticeModel{
            .imageName = _levels.Level()->cityMapIcon,
            .title = _texts.Translate("Window/ChestRewards/Congratulations"),
            .name = _texts.Translate("Notice/CampaignCompleted"),
        });
    }
    co_await _screens.FarmShown();
    co_await _notices.DequeAll();
    co_await _rewards.Give();
}

}  // namespace quests

template<>
Type Describe<quests::EndOfCampaign>() {
    return Class<quests::EndOfCampaign>("Quests.EndOfCampaign")
        .Needs<Lifetime, quests::QuestBoard, economy::LevelsService, notices::RewardNoticeController,
               ui::IScreens, towns::CityRewards, Localisation>();
}
