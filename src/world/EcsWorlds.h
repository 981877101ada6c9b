#pragma once

#include "engine/core/Signal.h"
#include "engine/entity/World.h"

class BigInt;
class Scope;

namespace world {

struct NoAdsPurchased;
struct SoftCurrency;

// The places of components; see Components.cpp.
constexpr unsigned inGame = 1;
constexpr unsigned inVisuals = 2;
constexpr unsigned inInput = 4;

// What the worlds of all levels tell those who live longer.
struct GameNews {
    Signal<BigInt, BigInt> softCurrencyChanged;  // by how much, to what; the world still has the old sum
    Signal<bool> noAdsPurchasedChanged;          // also when it stays what it was
    Signal<bool, std::string> rewardGet;         // without ads?, for which offer
};

// The state of a running level, which is saved, and of the player while he is in it.
class GameWorld final : public World {
public:
    explicit GameWorld(GameNews& news) : World("Game", inGame), _news(news) {}

    template<class T, class... A>
    void Replace(A&&... fields) {
        if constexpr (std::is_same_v<T, SoftCurrency>) {
            TellSoftCurrency(fields...);
        }
        World::Replace<T>(std::forward<A>(fields)...);
    }

    template<class T>
    void Set(bool present) {
        if constexpr (std::is_same_v<T, NoAdsPurchased>) {
            _news.noAdsPurchasedChanged.Raise(present);
        }
        World::Set<T>(present);
    }

private:
    void TellSoftCurrency(const BigInt& next) const;

    GameNews& _news;
};

// The parts of buildings that move. Nothing of it is saved.
class VisualsWorld final : public World {
public:
    VisualsWorld() : World("Visuals", inVisuals) {}
};

class InputWorld final : public World {
public:
    InputWorld() : World("Input", inInput) {}
};

// The worlds of the level that is loaded. Without one there are none.
class EcsWorlds {
public:
    void InitializeGameWorlds();
    void ShutdownGameWorlds();

    GameWorld* Game() const { return _game.get(); }
    VisualsWorld* Visuals() const { return _visuals.get(); }
    InputWorld* Input() const { return _input.get(); }

    // The level's scope keeps them until it ends, so that its objects never outlive what they stand on.
    void GiveTo(Scope& level) const;

    GameNews news;

private:
    std::shared_ptr<GameWorld> _game;
    std::shared_ptr<VisualsWorld> _visuals;
    std::shared_ptr<InputWorld> _input;
};

}  // namespace world
