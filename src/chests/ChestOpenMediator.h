#pragma once

#include "definitions/IReward.h"
#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/stage/Object.h"
#include "shell/ViewContainer.h"

#include <string>
#include <string_view>
#include <vector>

class Clock;
class Localisation;
class Loop;
class RtManager;
class Views;

namespace definitions {
enum class ManagerCardType;
struct ManagersCardReward;
}  // namespace definitions
namespace foundation {
class ObjectPool;
}
namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell
namespace world {
class GameWorld;
}

namespace chests {

class ChestView;
class RewardItemView;
class RewardItemViewFactory;

// Stages the opening of a chest whose contents the player has already: nothing is granted here.
class ChestOpenMediator {
public:
    ChestOpenMediator(Lifetime& scopeLife, shell::ViewContainer<ChestView> view, RewardItemViewFactory& cards,
                      const shell::DefinitionsHolder& definitions, world::GameWorld& game,
                      shell::IAssetProvider& assets, foundation::ObjectPool& pool, Views& views, Loop& loop,
                      RtManager& screenshots, Clock& clock, const Localisation& texts);
    ~ChestOpenMediator();

    void DisplayChest(const definitions::RewardList& rewards, std::string_view viewId, std::string_view term,
                      bool showAdsText);
    void Close();

    Signal<> cardsTurned;     // the player has seen the last one
    Signal<> chestCollected;  // and has taken it

    Lifetime& life;

private:
    definitions::RewardList InOrder(const definitions::RewardList& rewards) const;
    int OrderOf(const definitions::IReward& reward) const;
    definitions::ManagerCardType TypeOfCard(const definitions::ManagersCardReward& cards) const;

    Promise<> Appear(Lifetime& opening, std::string viewId, bool showAdsText);
    bool FollowsWindow() const;
    void SetChest(std::string_view viewId);
    Promise<> OpenChest(Lifetime& opening);
    Promise<> DisplayNextCards(Lifetime& opening);
    void OnClickCollect();

    RewardItemView& Spawn(const definitions::IReward& reward);
    void Reveal(RewardItemView& card, Vec2 target);
    void RecycleCards();

    shell::ViewContainer<ChestView> _view;
    RewardItemViewFactory& _cards;
    const shell::DefinitionsHolder& _definitions;
    world::GameWorld& _game;
    shell::IAssetProvider& _assets;
    foundation::ObjectPool& _pool;
    Views& _views;
    Loop& _loop;
    RtManager& _screenshots;
    Clock& _clock;
    const Localisation& _texts;

    Phase _opening;
    definitions::RewardList _rewards;
    std::size_t _numRewardsShown = 0;
    std::vector<Ref<RewardItemView>> _rewardViewItems;
    std::string _bgImageCache;  // stays while one chest follows another
};

}  // namespace chests
