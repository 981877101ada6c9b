#include "shelter/WaveGroups.h"

#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "engine/device/Sounds.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Director.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "foundation/ObjectPool.h"
#include "foundation/Picks.h"
#include "shelter/CounterViews.h"
#include "shelter/EconomyController.h"
#include "shelter/ShelterView.h"

#include <algorithm>
#include <cmath>

namespace shelter {

namespace {

constexpr int coinsForOneSound = 8;    // a sound for each would be louder than any prize
constexpr int coinsOfGift = 12;        // that fly out of a gift's window
constexpr float flightToMoney = .65f;  // seconds that a zombie's coin flies to the counter

}  // namespace

WaveGroups::WaveGroups(Lifetime& scopeLife, ShelterView& view, Views& views, foundation::ObjectPool& pool,
                       EconomyController& economy)
    : life(scopeLife), _view(view), _pool(pool) {
    for (const std::string& group : view.world->groups) {
        AddGroup(views.Instantiate(group, *view.world->things));
    }
    SortByDepth();
    economy.gifted.Subscribe(life, [this] { ShowGift(); });
}

void WaveGroups::AddGroup(Object& group) {
    auto& director = group.Require<Director>();
    _groups.emplace_back(director);
    _durations.push_back(director.Duration());
    for (Figure* figure : group.FindAllInChildren<Figure>(Object::Inactive::Include)) {
        Object& place = *figure->Owner().Parent();
        _zombies.push_back({figure, place, static_cast<int>(_groups.size()) - 1});
        figure->event.Subscribe(life, [this, &place](const std::string& event) {
            if (event == "coin") {
                DropCoin(place);
            }
        });
    }
    group.SetActive(false);
}

// Two groups mix: zombies further away stand behind the others, whichever group they belong to.
void WaveGroups::SortByDepth() {
    std::ranges::stable_sort(_zombies, std::greater(),
                             [](const Zombie& zombie) { return zombie.place->place.position.y; });
    for (const Zombie& zombie : _zombies) {
        zombie.place->SetParent(*_view.world->things);
        zombie.place->SetActive(false);
    }
}

void WaveGroups::Play(std::span<const int> groups) {
    for (const Zombie& zombie : _zombies) {
        zombie.place->SetActive(std::ranges::count(groups, zombie.group) > 0);
    }
    for (int group = 0; group < static_cast<int>(_groups.size()); ++group) {
        const bool plays = std::ranges::count(groups, group) > 0;
        _groups[group]->Owner().SetActive(plays);
        if (plays) {
            _groups[group]->Play();
        }
    }
    _view.world->house->SetTrigger("alarm");
    _view.world->bush->SetTrigger("duck");
}

const WaveGroups::Zombie* WaveGroups::OneInSight(IRandom& random) const {
    std::vector<const Zombie*> inSight;
    for (const Zombie& zombie : _zombies) {
        if (zombie.place->ActiveInHierarchy() && zombie.place->pose.alpha > .9f) {
            inSight.push_back(&zombie);
        }
    }
    return inSight.empty() ? nullptr : foundation::RandomItem(inSight, random);
}

void WaveGroups::DropCoin(const Object& place) {
    Object& things = *_view.world->things;
    const Matrix stands = things.ToRoot().Inverse() * place.ToRoot();
    Object& coin = _pool.Spawn("ShelterCoin", things, stands.origin);
    coin.scale = Vec2{1, 1} * stands.up.Length();
    Release(coin);
}

void WaveGroups::Release(Object& coin, float wait) {
    auto& figure = coin.Require<Figure>();
    figure.PlayClip("drop");
    Tween::Delay(coin, figure.DurationOf("drop") + wait, [this, &coin] { FlyToMoney(coin); });
}

// The coins come one after another out of the closing window.
void WaveGroups::ShowGift() {
    for (int i = 0; i < coinsOfGift; ++i) {
        const auto number = static_cast<float>(i);
        const float turn = 2.4f * number;  // like the seeds of a sunflower
        const Vec2 place = Vec2{std::cos(turn), std::sin(turn)} * (24 * std::sqrt(number));
        Object& coin = _pool.Spawn("ShelterCoin", *_view.coins, place);
        coin.scale = {1.6f, 1.6f};
        Release(coin, .06f * number);
    }
}

void WaveGroups::FlyToMoney(Object& coin) {
    coin.SetParent(*_view.coins, Object::Keep::World);
    const Vec2 start = coin.WorldPosition();
    const Ref<Object> money = _view.economy->Coin();
    const auto move = [&coin, start, money](float part) {
        const Vec2 end = money->WorldPosition();
        const Vec2 over{Mix(start.x, end.x, .2f), end.y};  // first up, then sideways
        coin.SetWorldPosition(Mix(Mix(start, over, part), Mix(over, end, part), part));
    };
    Tween::Sequence(coin)
        .Then(ChangeValue(coin, 0, 1, flightToMoney, move, Ease::InOutSine))
        .Call([this, &coin] {
            _pool.Recycle(&coin);
            ReceiveCoin();
        });
}

void WaveGroups::ReceiveCoin() {
    _view.economy->Receive();
    if (_silentCoins-- == 0) {
        _silentCoins = coinsForOneSound - 1;
        _view.Owner().OnStage().sounds->Play("coin_gain");
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::WaveGroups>() {
    using namespace shelter;
    return Class<WaveGroups>("Shelter.WaveGroups")
        .Is<IWaveGroups>()
        .Needs<Lifetime, ShelterView, Views, foundation::ObjectPool, EconomyController>();
}
