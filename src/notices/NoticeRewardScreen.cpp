#include "notices/NoticeRewardScreen.h"

#include "chests/IRewardCards.h"
#include "definitions/Rewards.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/motion/Puppet.h"
#include "foundation/ObjectPool.h"
#include "managers/IManagerCards.h"
#include "notices/NoticeRewardView.h"
#include "shell/IAssetProvider.h"

#include <algorithm>

namespace notices {

namespace {

constexpr float landing = .9f;          // seconds until the prize of a notice has landed and can be read
constexpr float cardScale = 1.5f;       // of a card that stands alone in a notice
constexpr Vec2 cardRoom{160, 213};      // with the gap to the next
constexpr Vec2 allCardsRoom{510, 320};  // for all cards

// Cards in rows, as large as they can be.
struct CardRows {
    std::size_t count = 0;
    std::size_t inEach = 0;
    float scale = 0;
};
CardRows ArrangeCards(std::size_t cards) {
    CardRows best;
    for (std::size_t count = 1; count <= 3; ++count) {
        const std::size_t inEach = (cards + count - 1) / count;
        const float scale = std::min({cardScale, allCardsRoom.x / (static_cast<float>(inEach) * cardRoom.x),
                                      allCardsRoom.y / (static_cast<float>(count) * cardRoom.y)});
        if (scale > best.scale) {
            best = {count, inEach, scale};
        }
    }
    return best;
}

}  // namespace

NoticeRewardView& NoticeRewardScreen::Begin() {
    _landed.Kill();
    _pool.Clear(_view->RewardRoot());
    _view->Clear();
    return *_view;
}

NoticeRewardView* NoticeRewardScreen::BeginWithSprite(std::string_view name) {
    const auto sprite = _assets.Load<shell::Sprite>(name);
    if (!sprite) {
        return nullptr;
    }
    Begin().SetSprite(sprite->picture);
    return &*_view;
}

Object& NoticeRewardScreen::SpawnObject(std::string_view view) {
    return _pool.Spawn(view, _view->RewardRoot());
}

bool NoticeRewardScreen::BeginWithReward(const definitions::IReward& reward) {
    Begin();
    return Begun({SpawnCard(reward)});
}

bool NoticeRewardScreen::BeginWithRewards(const definitions::RewardList& rewards) {
    Begin();
    std::vector<Object*> cards;
    for (const definitions::Reward& reward : rewards) {
        cards.push_back(SpawnCard(*reward));
    }
    return Begun(std::move(cards));
}

bool NoticeRewardScreen::BeginWithManagers(const std::vector<Entity>& managers) {
    Begin();
    std::vector<Object*> cards;
    for (const Entity manager : managers) {
        cards.push_back(_managerCards ? _managerCards->SpawnManager(manager, _view->RewardRoot()) : nullptr);
    }
    return Begun(std::move(cards));
}

Object* NoticeRewardScreen::SpawnCard(const definitions::IReward& reward) {
    Object& parent = _view->RewardRoot();
    if (const auto* cards = dynamic_cast<const definitions::ManagersCardReward*>(&reward)) {
        return _managerCards ? _managerCards->SpawnCards(*cards, parent) : nullptr;
    }
    return _rewardCards ? _rewardCards->SpawnReward(reward, parent) : nullptr;
}

// Cards are larger here than elsewhere, because they stand alone.
bool NoticeRewardScreen::Begun(std::vector<Object*> cards) {
    if (std::erase(cards, nullptr) > 0) {
        LogError("Failed spawn shop item for notice");
    }
    if (cards.empty()) {
        return false;
    }
    const CardRows rows = ArrangeCards(cards.size());
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const std::size_t row = i / rows.inEach;
        const std::size_t inRow = std::min(rows.inEach, cards.size() - row * rows.inEach);
        const auto fromMiddle = [](std::size_t place, std::size_t count) {
            return static_cast<float>(place) - static_cast<float>(count - 1) / 2;
        };
        const Vec2 place{fromMiddle(i % rows.inEach, inRow), -fromMiddle(row, rows.count)};
        cards[i]->scale = {rows.scale, rows.scale};
        cards[i]->place.position += place * cardRoom * rows.scale;
    }
    return true;
}

void NoticeRewardScreen::PlayWhenLanded(std::string_view clip) {
    for (const std::unique_ptr<Object>& thing : _view->RewardRoot().Children()) {
        if (IClipPlayer* player = thing->ActiveSelf() ? thing->Find<IClipPlayer>() : nullptr) {
            _landed =
                Tween::Delay(*thing, landing, [player, clip = std::string(clip)] { player->PlayClip(clip); });
        }
    }
}

// Early taps don't count, so that the notice can be read.
Promise<> NoticeRewardScreen::ShowUntilTapped(Lifetime&) {
    _view->Celebrate();
    _view->Show();
    co_await _clock.Game(landing);
    co_await _view->Tapped();
}

void NoticeRewardScreen::Hide() { _view->Hide(); }

}  // namespace notices

template<>
Type Describe<notices::NoticeRewardScreen>() {
    return Class<notices::NoticeRewardScreen>("Notices.NoticeRewardScreen")
        .Needs<shell::ViewContainer<notices::NoticeRewardView>, foundation::ObjectPool, shell::IAssetProvider,
               Clock, Maybe<chests::IRewardCards>, Maybe<managers::IManagerCards>>();
}
