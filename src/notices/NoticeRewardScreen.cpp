#include "notices/NoticeRewardScreen.h"

#include "chests/IRewardCards.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/motion/Puppet.h"
#include "foundation/ObjectPool.h"
#include "managers/IManagerCards.h"
#include "notices/NoticeRewardView.h"
#include "shell/IAssetProvider.h"

namespace notices {

namespace {

constexpr float landing = .9f;     // seconds until the prize of a notice has landed and can be read
constexpr float cardScale = 1.5f;  // of a card that stands alone in a notice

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
    return Begun(_rewardCards ? _rewardCards->SpawnReward(reward, Begin().RewardRoot()) : nullptr);
}

bool NoticeRewardScreen::BeginWithManager(Entity manager) {
    return Begun(_managerCards ? _managerCards->SpawnManager(manager, Begin().RewardRoot()) : nullptr);
}

// It is larger than elsewhere, because it stands alone.
bool NoticeRewardScreen::Begun(Object* card) {
    if (card) {
        card->scale = {cardScale, cardScale};
    } else {
        LogError("Failed spawn shop item for notice");
    }
    return card;
}

void NoticeRewardScreen::PlayWhenLanded(std::string_view clip) {
    for (const std::unique_ptr<Object>& thing : _view->RewardRoot().Children()) {
        if (IClipPlayer* player = thing->ActiveSelf() ? thing->Find<IClipPlayer>() : nullptr) {
            _landed =
                Tween::Delay(*thing, landing, [player, clip = std::string(clip)] { player->PlayClip(clip); });
        }
    }
}

// A tap on what is still on its way was meant for the notice before, or for the farm.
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
