#include "definitions/Buildings.h"
#include "economy/NoticeModels.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "managers/IManagerScenes.h"
#include "notices/NoticeQueue.h"
#include "notices/NoticeRewardScreen.h"
#include "notices/NoticeRewardView.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

using economy::ManagerNoticeModel;

namespace notices {

// Who is new on the farm. All who have come together for one building share a notice, and so do those for
// farms that the player hasn't opened. When everybody was read of, he sees on the farms what they change.
class ManagerQueueController final : public BaseRewardNoticeQueueController<ManagerNoticeModel> {
public:
    ManagerQueueController(Lifetime& scopeLife, NoticeRewardScreen& window, const Localisation& texts,
                           const shell::DefinitionsHolder& definitions, world::GameWorld& game,
                           Maybe<managers::IManagerScenes> scenes)
        : life(scopeLife),
          _window(window),
          _texts(texts),
          _definitions(definitions),
          _game(game),
          _scenes(scenes) {}

    // The rules hire somebody a moment after his first card has come. Cards of an event that are told of only
    // at home hire nobody there.
    void AddToQueue(ManagerNoticeModel news) override {
        const Entity manager = Find(news);
        if (manager.Alive() && manager.Get<world::Manager>().level == 0 && manager.Has<world::CountCards>()) {
            BaseRewardNoticeQueueController::AddToQueue(std::move(news));
        }
    }
    void ClearQueue() override {
        BaseRewardNoticeQueueController::ClearQueue();
        _introduced.clear();
    }

    Lifetime& life;

private:
    Entity Find(const ManagerNoticeModel& news) const {
        return world::GetManagerEntity(_game, news.managerId);
    }
    static const definitions::ManagerModel& ModelOf(Entity manager) {
        return *manager.Get<world::ManagerDefinition>().model;
    }

    Promise<> Notify(Lifetime& chain, ManagerNoticeModel first) override {
        const std::vector<Entity> team = TakeTeamOf(Find(first));
        _introduced.insert(_introduced.end(), team.begin(), team.end());
        if (_window.BeginWithManagers(team)) {
            Describe(team);
            _window.PlayWhenLanded("gain");
            co_await _window.ShowUntilTapped(chain);
        }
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

    // Two chests may hold cards of the same one.
    std::vector<Entity> TakeTeamOf(Entity first) {
        std::vector<Entity> team{first};
        for (const ManagerNoticeModel& news :
             TakeIf([this, first](const ManagerNoticeModel& one) { return AreTogether(Find(one), first); })) {
            if (std::ranges::count(team, Find(news)) == 0) {
                team.push_back(Find(news));
            }
        }
        return team;
    }

    // Whoever waits does so with the whole team.
    void Describe(const std::vector<Entity>& team) const {
        const definitions::ManagerModel& first = ModelOf(team.front());
        const std::string building = _texts.Translate(
            _definitions.Get<definitions::BuildingModelList>()[first.resourceType]->nameTerm);
        const std::string start = "Window/Reward/NewManager/";
        const std::string term = MustWait(team.front()) ? start + (team.size() > 1 ? "Later" : "LaterAlone")
                                 : team.size() > 1      ? start + "Team"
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
    Maybe<managers::IManagerScenes> _scenes;
    std::vector<Entity> _introduced;  // but not seen on their farms yet
};

}  // namespace notices

template<>
Type Describe<notices::ManagerQueueController>() {
    using namespace notices;
    return Class<ManagerQueueController>("Notices.ManagerQueueController")
        .Needs<Lifetime, NoticeRewardScreen, Localisation, shell::DefinitionsHolder, world::GameWorld,
               Maybe<managers::IManagerScenes>>();
}
