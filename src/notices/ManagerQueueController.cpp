#include "definitions/Buildings.h"
#include "definitions/Rewards.h"
#include "economy/NoticeModels.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "foundation/Collections.h"
#include "managers/IManagerScenes.h"
#include "notices/NoticeQueue.h"
#include "notices/NoticeRewardScreen.h"
#include "notices/NoticeRewardView.h"
#include "notices/RewardMemory.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

using economy::ManagerNoticeModel;

namespace notices {

// Announces new managers. All who have come together for one building share a notice, and so do those for
// farms that the player hasn't opened, and tools that come without a manager. After the last notice, the
// player sees on the farms what they change.
class ManagerQueueController final : public BaseRewardNoticeQueueController<ManagerNoticeModel> {
public:
    ManagerQueueController(Lifetime& scopeLife, NoticeRewardScreen& window, const Localisation& texts,
                           const shell::DefinitionsHolder& definitions, world::GameWorld& game,
                           RewardMemory& memory, Maybe<managers::IManagerScenes> scenes)
        : life(scopeLife),
          _window(window),
          _texts(texts),
          _definitions(definitions),
          _game(game),
          _memory(memory),
          _scenes(scenes) {}

    void AddToQueue(ManagerNoticeModel news) override {
        const auto isSame = [&news](const ManagerNoticeModel& other) {
            return other.cards->managerId == news.cards->managerId;
        };
        if (IsNew(news) && !Holds(isSame)) {
            _memory.Add(news.cards);
            BaseRewardNoticeQueueController::AddToQueue(std::move(news));
        } else if (news.wasMissed && IsAway(_game, Find(news))) {
            _memory.Add(news.cards);
        }
    }
    void ClearQueue() override {
        BaseRewardNoticeQueueController::ClearQueue();
        _introduced.clear();
    }

    Lifetime& life;

private:
    // The first cards hire a manager, who keeps them until the first promotion. The cards of an event stay in
    // its town: if they are announced elsewhere, the manager isn't new there.
    bool IsNew(const ManagerNoticeModel& news) const {
        const Entity manager = Find(news);
        const int cards = world::ValueOf<world::CountCards>(manager);
        return cards > 0 && manager.Get<world::Manager>().level <= 1 &&
               (news.wasMissed || cards == news.cards->countCards);
    }

    Entity Find(const ManagerNoticeModel& news) const {
        return world::GetManagerEntity(_game, news.cards->managerId);
    }
    static const definitions::ManagerModel& ModelOf(Entity manager) {
        return *manager.Get<world::ManagerDefinition>().model;
    }

    Promise<> Notify(Lifetime& chain, ManagerNoticeModel first) override {
        const std::vector<ManagerNoticeModel> news = TakeTeamOf(std::move(first));
        const std::vector<Entity> team =
            foundation::SelectToList(news, [this](const ManagerNoticeModel& one) { return Find(one); });
        _introduced.insert(_introduced.end(), team.begin(), team.end());
        if (_window.BeginWithManagers(team)) {
            Describe(team);
            _window.PlayWhenLanded("gain");
            co_await _window.ShowUntilTapped(chain);
        }
        _memory.Remove(foundation::SelectToList(
            news, [](const ManagerNoticeModel& one) -> definitions::Reward { return one.cards; }));
        if (IsQueueEmpty() && _scenes) {
            const Promise<> seen = _scenes->Introduce(std::exchange(_introduced, {}));
            if (seen.Pending()) {
                _window.Hide();
            }
            co_await seen;
        }
    }

    bool MustWait(Entity manager) const {
        const definitions::BuildingResourceType type = ModelOf(manager).resourceType;
        const Entity building = world::GetBuildingEntity(_game, type);
        return definitions::IsAtFarm(type) && !(building.Alive() && building.Has<world::Opened>());
    }
    bool AreTogether(Entity one, Entity other) const {
        return ModelOf(one).resourceType == ModelOf(other).resourceType || (MustWait(one) && MustWait(other));
    }

    bool IsToolInUse(Entity manager) const {
        return ModelOf(manager).cardType == definitions::ManagerCardType::Device && !MustWait(manager);
    }

    std::vector<ManagerNoticeModel> TakeTeamOf(ManagerNoticeModel first) {
        const Entity one = Find(first);
        std::vector<ManagerNoticeModel> team =
            TakeIf([&](const ManagerNoticeModel& other) { return AreTogether(one, Find(other)); });
        if (team.empty() && IsToolInUse(one)) {
            team = TakeIf([this](const ManagerNoticeModel& other) { return IsToolInUse(Find(other)); });
        }
        team.insert(team.begin(), std::move(first));
        return team;
    }

    // Either the whole team must wait, or nobody.
    void Describe(const std::vector<Entity>& team) const {
        const definitions::ManagerModel& first = ModelOf(team.front());
        const std::string building = _texts.Translate(
            _definitions.Get<definitions::BuildingModelList>()[first.resourceType]->nameTerm);
        const std::string start = "Window/Reward/NewManager/";
        const bool areTools = std::ranges::all_of(team, [this](Entity one) { return IsToolInUse(one); });
        const std::string term = MustWait(team.front()) ? start + (team.size() > 1 ? "Later" : "LaterAlone")
                                 : team.size() > 1      ? start + (areTools ? "Tools" : "Team")
                                                        : TermForCard(start, first);
        const std::string text =
            team.size() > 1
                ? _texts.Translate(term + "/Term", {building})
                : _texts.Translate(term + "/Term", {_texts.Translate("Managers/" + first.id), building});
        _window.View().SetTitle(_texts.Translate(term + "/Title"));
        _window.View().SetItemName(text, "");
    }

    NoticeRewardScreen& _window;
    const Localisation& _texts;
    const shell::DefinitionsHolder& _definitions;
    world::GameWorld& _game;
    RewardMemory& _memory;
    Maybe<managers::IManagerScenes> _scenes;
    std::vector<Entity> _introduced;  // but not seen on their farms yet
};

}  // namespace notices

template<>
Type Describe<notices::ManagerQueueController>() {
    using namespace notices;
    return Class<ManagerQueueController>("Notices.ManagerQueueController")
        .Needs<Lifetime, NoticeRewardScreen, Localisation, shell::DefinitionsHolder, world::GameWorld,
               RewardMemory, Maybe<managers::IManagerScenes>>();
}
