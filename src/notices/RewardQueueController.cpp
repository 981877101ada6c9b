#include "collections/CollectionAssembledNoticeView.h"
#include "definitions/Collections.h"
#include "definitions/GlobalConstants.h"
#include "definitions/Managers.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "economy/CollectionStrength.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/TimeFormat.h"
#include "managers/IManagerScenes.h"
#include "notices/NoticeParts.h"
#include "notices/NoticeQueue.h"
#include "notices/NoticeRewardScreen.h"
#include "notices/NoticeRewardView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

using namespace definitions;

namespace notices {

// What the notice of a reward says and shows, by its class. Some need none. News of farms and their levels:
// NoticeQueues.cpp.
class RewardQueueController final : public BaseRewardNoticeQueueController<Reward> {
public:
    RewardQueueController(Lifetime& scopeLife, NoticeRewardScreen& window, const Localisation& texts,
                          shell::IAssetProvider& assets, const shell::DefinitionsHolder& definitions,
                          world::GameWorld& game, economy::IFinanceProcessor& finance,
                          Maybe<managers::IManagerScenes> scenes)
        : life(scopeLife),
          _window(window),
          _texts(texts),
          _assets(assets),
          _definitions(definitions),
          _game(game),
          _finance(finance),
          _scenes(scenes) {}

    Lifetime& life;

private:
    Promise<> Notify(Lifetime& chain, Reward reward) override {
        if (const char* title = LookOf(*reward).noticeTerm; *title) {
            return ShowCard(chain, *reward, title);
        }
        if (const auto* item = dynamic_cast<const CollectionItemReward*>(reward.get())) {
            const auto& items = _definitions.Get<CollectionItemsListModel>();
            return ShowCard(chain, *reward, items.GetItem(item->itemId).nameTerm);
        }
        if (const auto* collection = dynamic_cast<const CollectionReward*>(reward.get())) {
            return ShowCollection(chain, *collection);
        }
        if (const auto* titled = dynamic_cast<const ITitledRewardNotice*>(reward.get())) {
            return Congratulate(chain, *reward, titled->TitleTerm());
        }
        if (dynamic_cast<const IdleTimeReward*>(reward.get())) {
            return ShowTimeRewind(chain, reward);
        }
        if (const auto* cards = dynamic_cast<const ManagersCardReward*>(reward.get())) {
            return ShowNewManager(chain, cards->managerId, cards->countCards);
        }
        if (!IsAny<BigSoftCurrencyReward, BoosterReward, ResetBonusLevelReward>(*reward)) {
            const IReward& other = *reward;
            LogWarning(Fill("Tried to show a reward notification for unsupported type {0}!",
                            {ShortNameOf(typeid(other))}));
        }
        return {};
    }

    Promise<> ShowCard(Lifetime& chain, const IReward& reward, std::string_view titleTerm) {
        if (!_window.BeginWithReward(reward)) {
            return {};
        }
        _window.View().SetTitle(_texts.Translate(titleTerm));
        return _window.ShowUntilTapped(chain);
    }

    Promise<> ShowCollection(Lifetime& chain, const CollectionReward& reward) {
        const definitions::CollectionModel* model =
            _definitions.Find(&definitions::CollectionModel::id, reward.collectionId);
        if (!model || !_window.BeginWithReward(reward)) {
            return {};
        }
        NoticeRewardView& view = _window.View();
        const std::string building = _definitions.Get<BuildingModelList>()[model->resourceType]->nameTerm;
        view.SetTitle(_texts.Translate("Window/Reward/Collection/Title"));
        view.SetItemName(_texts.Translate("Notice/Improved", {_texts.Translate(building)}), "");
        view.SetCardsVisible(true);
        collections::CollectionAssembledNoticeView& effect = view.ShowCollectionAssembledNotice();
        const auto [before, now] =
            economy::GetFromToEffectValues(*model, std::max(CollectedCount(model->id) - 1, 0));
        effect.SetEffectProperties(now, before);
        if (const auto sprite = _assets.Load<shell::Sprite>(model->effect.viewName)) {
            effect.SetImg(sprite->picture);
        }
        effect.SetDescriptionLoc(model->nameTerm);
        return _window.ShowUntilTapped(chain);
    }

    int CollectedCount(int collectionId) const {
        return world::ValueOf<world::CollectedCount>(
            world::FindBy(_game.Select<world::Collection>(), &world::Collection::id, collectionId));
    }

    Promise<> Congratulate(Lifetime& chain, const IReward& reward, std::string_view term) {
        NoticeRewardView* view = _window.BeginWithSprite(reward.ViewId());
        if (!view) {
            view = &_window.Begin();
            view->ShowPlaceholder();
        }
        view->SetTitle(_texts.Translate("Window/ChestRewards/Congratulations"));
        view->SetItemName(_texts.Translate(term), "");
        return _window.ShowUntilTapped(chain);
    }

    Promise<> ShowTimeRewind(Lifetime& chain, Reward reward) {
        const std::string earned = co_await _finance.GetLabel(reward);
        const double seconds = static_cast<const IdleTimeReward&>(*reward).idleTime;
        _window.Begin().SetTitle(_texts.Translate("Window/Reward/TimeRewind/Title"));
        auto& part = _window.Spawn<TimeRewindFxView>("TimeRewindFx");
        part.SetDurationLabel(foundation::SecondsToLabel(seconds, _texts));
        part.SetRewardLabel(earned);
        co_await _window.ShowUntilTapped(chain);
    }

    // The notice of a new manager is shown once, with the cards that hired him.
    Promise<> ShowNewManager(Lifetime& chain, std::string managerId, int countCards) {
        const Entity manager = world::GetManagerEntity(_game, managerId);
        const auto* cards = manager.Try<world::CountCards>();
        if (!manager.Has<world::Manager>() || manager.Get<world::Manager>().level > 1 || !cards ||
            cards->value != countCards || !_window.BeginWithManager(manager)) {
            co_return;
        }
        const definitions::ManagerModel& model = *manager.Get<world::ManagerModel>().model;
        const std::string term = TermForCard("Window/Reward/NewManager/", model);
        const std::string& building = _definitions.Get<BuildingModelList>()[model.resourceType]->nameTerm;
        _window.View().SetTitle(_texts.Translate(term + "/Title"));
        _window.View().SetItemName(
            _texts.Translate(term + "/Term",
                             {_texts.Translate("Managers/" + managerId), _texts.Translate(building)}),
            "");
        _window.PlayWhenLanded("gain");
        co_await _window.ShowUntilTapped(chain);
        co_await ShowOnFarm(manager);
    }

    Promise<> ShowOnFarm(Entity manager) {
        const definitions::ManagerModel& model = *manager.Get<world::ManagerModel>().model;
        const Entity building = world::GetBuildingEntity(_game, model.resourceType);
        if (!_scenes || !building.Alive() || _game.Has<world::SwitchingLevel>()) {
            return {};
        }
        if (!_definitions.Get<GlobalConstants>().disableZoomOnUpgrades && building.Has<world::Opened>() &&
            model.cardType == ManagerCardType::Animal && IsAtFarm(model.resourceType)) {
            if (!_scenes->CanMeetAnimal(manager)) {
                return {};
            }
            _window.Hide();
            return _scenes->MeetAnimal(manager);
        }
        const auto* income = building.Try<world::ManagerMultiplierIncome>();
        if (!income) {
            return {};
        }
        _window.Hide();
        return _scenes->ShowMultiplier(manager, income->prevValue, income->currentValue);
    }

    NoticeRewardScreen& _window;
    const Localisation& _texts;
    shell::IAssetProvider& _assets;
    const shell::DefinitionsHolder& _definitions;
    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    Maybe<managers::IManagerScenes> _scenes;
};

}  // namespace notices

using namespace notices;

template<>
Type Describe<RewardQueueController>() {
    return Class<RewardQueueController>("Notices.RewardQueueController")
        .Needs<Lifetime, NoticeRewardScreen, Localisation, shell::IAssetProvider, shell::DefinitionsHolder,
               world::GameWorld, economy::IFinanceProcessor, Maybe<managers::IManagerScenes>>();
}
