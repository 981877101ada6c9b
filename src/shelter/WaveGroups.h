#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/Object.h"
#include "shelter/IWaveGroups.h"

#include <vector>

class Director;
class Figure;
class IRandom;
class Views;

namespace foundation {
class ObjectPool;
}

namespace shelter {

class EconomyController;
class ShelterView;

// The zombies outside the fence. Each group has a clip that leads it there and home again; dizzy ones drop
// coins, which fly to the player's money.
class WaveGroups final : public IWaveGroups {
public:
    WaveGroups(Lifetime& scopeLife, ShelterView& view, Views& views, foundation::ObjectPool& pool,
               EconomyController& economy);

    std::span<const double> Durations() const override { return _durations; }
    void Play(std::span<const int> groups) override;

    struct Zombie {
        Ref<Figure> figure;
        Ref<Object> place;  // where the zombie stands, and how large it is there
        int group;
    };
    const Zombie* OneInSight(IRandom& random) const;  // a zombie to shoot at; null when all are away

    Lifetime& life;

private:
    void AddGroup(Object& group);
    void SortByDepth();
    void DropCoin(const Object& place);
    void ShowGift();
    void Release(Object& coin, float wait = 0);
    void FlyToMoney(Object& coin);
    void ReceiveCoin();

    ShelterView& _view;
    foundation::ObjectPool& _pool;
    std::vector<Ref<Director>> _groups;
    std::vector<double> _durations;
    std::vector<Zombie> _zombies;  // the hindmost first
    int _silentCoins = 0;
};

}  // namespace shelter
