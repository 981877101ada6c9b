#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Object.h"
#include "notices/NoticeRewardView.h"
#include "shell/ViewContainer.h"

#include <vector>

class Clock;

namespace chests {
class IRewardCards;
}

namespace foundation {
class ObjectPool;
}

namespace managers {
class IManagerCards;
}

namespace shell {
class IAssetProvider;
}

namespace notices {

// The window that all queues of notices share.
class NoticeRewardScreen {
public:
    NoticeRewardScreen(shell::ViewContainer<NoticeRewardView> view, foundation::ObjectPool& pool,
                       shell::IAssetProvider& assets, Clock& clock, Maybe<chests::IRewardCards> rewardCards,
                       Maybe<managers::IManagerCards> managerCards)
        : _view(view),
          _pool(pool),
          _assets(assets),
          _clock(clock),
          _rewardCards(rewardCards),
          _managerCards(managerCards) {}

    // Empties the window. The parts of the last notice go back to the pool only now, so that they don't
    // vanish before the window does.
    NoticeRewardView& Begin();
    // The same with a picture. Null when it is missing: then there is nothing to show.
    NoticeRewardView* BeginWithSprite(std::string_view name);
    // The same with cards, side by side. False, and logged, when there is none.
    bool BeginWithReward(const definitions::IReward& reward);
    bool BeginWithRewards(const definitions::RewardList& rewards);
    bool BeginWithManagers(const std::vector<Entity>& managers);
    NoticeRewardView& View() const { return *_view; }

    template<class T>
    T& Spawn(std::string_view view) {  // in place of a picture
        return SpawnObject(view).template Require<T>();
    }

    // Plays the clip on the cards that stand in place of a picture, when they have landed.
    void PlayWhenLanded(std::string_view clip);

    Promise<> ShowUntilTapped(Lifetime& chain);
    void Hide();

private:
    Object& SpawnObject(std::string_view view);
    Object* SpawnCard(const definitions::IReward& reward);
    static bool Begun(std::vector<Object*> cards);

    shell::ViewContainer<NoticeRewardView> _view;
    foundation::ObjectPool& _pool;
    shell::IAssetProvider& _assets;
    Clock& _clock;
    Maybe<chests::IRewardCards> _rewardCards;
    Maybe<managers::IManagerCards> _managerCards;
    Tween _landed;

public:
    Lifetime life;
};

}  // namespace notices
