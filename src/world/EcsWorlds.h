#pragma once

#include "engine/core/Signal.h"
#include "engine/entity/World.h"

class BigInt;
class Scope;

namespace world {

struct NoAdsPurchased;
struct SoftCurrency;

// The worlds that a component may be in; see Components.cpp.
constexpr unsigned inGame = 1;
constexpr unsigned inVisuals = 2;
constexpr unsigned inInput = 4;

// Signals from the worlds of all levels, for objects that outlive them.
struct GameNews {
    Signal<BigInt, BigInt> softCurrencyChanged;  // by how much, to what; the world still has the old sum
    Signal<bool> noAdsPurchasedChanged;          // raised even if it stays the same
    Signal<bool, std::string> rewardGet;         // whether ads have been removed, and for which offer
};

// The state of a running level and of the player in it, which is saved.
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

// The moving parts of buildings. None of this is saved.
class VisualsWorld final : public World {
public:
    VisualsWorld() : World("Visuals", inVisuals) {}
};

class InputWorld final : public World {
public:
    InputWorld() : World("Input", inInput) {}
};

// The worlds of the loaded level; null while there is none.
class EcsWorlds {
public:
    void InitializeGameWorlds();
    void ShutdownGameWorlds();

    GameWorld* Game() const { return _game.get(); }
    VisualsWorld* Visuals() const { return _visuals.get(); }
    InputWorld* Input() const { return _input.get(); }

    // The level's scope keeps them until it ends, so that its objects never outlive the worlds that they use.
    void GiveTo(Scope& level) const;

    GameNews news;

private:
    std::shared_ptr<GameWorld> _game;
    std::shared_ptr<VisualsWorld> _visuals;
    std::shared_ptr<InputWorld> _input;
};

}  // namespace world
