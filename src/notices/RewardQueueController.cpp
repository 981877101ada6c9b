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
#include "engine/device/Localisation.h"
#include "foundation/TimeFormat.h"
#include "notices/NoticeParts.h"
#include "notices/NoticeQueue.h"
#include "notices/NoticeRewardScreen.h"
#include "notices/NoticeRewardView.h"
#include "notices/RewardMemory.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>

using namespace definitions;

namespace notices {

// What the notice of a reward says and shows, by the reward's class. Some rewards need no notice. For news of
// farms and their levels see NoticeQueues.cpp.
class RewardQueueController final : public BaseRewardNoticeQueueController<Reward> {
public:
    RewardQueueController(Lifetime& scopeLife, NoticeRewardScreen& window, const Localisation& texts,
                          shell::IAssetProvider& assets, const shell::DefinitionsHolder& definitions,
                          world::GameWorld& game, economy::IFinanceProcessor& finance, RewardMemory& memory)
        : life(scopeLife),
          _window(window),
          _texts(texts),
          _assets(assets),
          _definitions(definitions),
          _game(game),
          _finance(finance),
          _memory(memory) {}

    void AddToQueue(Reward reward) override {
        _memory.Add(reward);
        BaseRewardNoticeQueueController::AddToQueue(std::move(reward));
    }

    Lifetime& life;

private:
    static constexpr const char* congratulations = "Window/ChestRewards/Congratulations";

    Promise<> Notify(Lifetime& chain, Reward reward) override {
        co_await Any(TryToShow(chain, reward));
        _memory.Remove({reward});
    }

    // A flow, so that a notice that fails at once also counts as seen.
    Promise<> TryToShow(Lifetime& chain, Reward reward) { co_await Show(chain, std::move(reward)); }

    Promise<> Show(Lifetime& chain, Reward reward) {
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
        if (auto pack = std::dynamic_pointer_cast<const PackReward>(reward)) {
            return ShowPack(chain, std::move(pack));
        }
        if (!IsAny<BigSoftCurrencyReward, BoosterReward, ResetBonusLevelReward>(*reward)) {
            const IReward& other = *reward;
            LogWarning(fmt::format("Tried to show a reward notification for unsupported type {}!",
                                   ShortNameOf(typeid(other))));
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

    // Shows the pack's rewards side by side, and then those that have a notice of their own.
    Promise<> ShowPack(Lifetime& chain, std::shared_ptr<const PackReward> pack) {
        RewardList cards;
        RewardList others;
        std::ranges::partition_copy(pack->rewards, std::back_inserter(others), std::back_inserter(cards),
                                    [](const Reward& one) {
                                        return dynamic_cast<const ITitledRewardNotice*>(one.get()) ||
                                               IsAny<CollectionReward, IdleTimeReward>(*one);
                                    });
        if (!cards.empty() && _window.BeginWithRewards(cards)) {
            _window.View().SetTitle(_texts.Translate(pack->term.empty() ? congratulations : pack->term));
            co_await _window.ShowUntilTapped(chain);
        }
        for (const Reward& other : others) {
            co_await Show(chain, other);
        }
    }

    Promise<> ShowCollection(Lifetime& chain, const CollectionReward& reward) {
        const CollectionModel* model = _definitions.Find(&CollectionModel::id, reward.collectionId);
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
        view->SetTitle(_texts.Translate(congratulations));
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

    NoticeRewardScreen& _window;
    const Localisation& _texts;
    shell::IAssetProvider& _assets;
    const shell::DefinitionsHolder& _definitions;
    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    RewardMemory& _memory;
};

}  // namespace notices

using namespace notices;

template<>
Type Describe<RewardQueueController>() {
    return Class<RewardQueueController>("Notices.RewardQueueController")
        .Needs<Lifetime, NoticeRewardScreen, Localisation, shell::IAssetProvider, shell::DefinitionsHolder,
               world::GameWorld, economy::IFinanceProcessor, RewardMemory>();
}
