#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/EcsWorlds.h"
#include "world/ISaveGate.h"
#include "world/Infrastructure.h"
#include "world/ViewState.h"

namespace world {

// A new player's game isn't saved before the tutorial allows it.
class GameSerializationEcsSystem final : public System {
public:
    GameSerializationEcsSystem(GameWorld& game, ISaveGate& saving) : _game(game), _saving(saving) {}

    void Initialise() override { Execute(); }
    void Execute() override {
        // After the tutorial, the game is always saved, even if the part of the save that allows it was lost.
        const bool allowed = _saving.AutoEcsSerialization() || _game.Has<TutorialPassed>();
        if (allowed != _game.Has<SerializationAllowed>()) {
            _game.Set<SerializationAllowed>(allowed);
            _saving.AllowWriting(allowed);
        }
    }

private:
    GameWorld& _game;
    ISaveGate& _saving;
};

}  // namespace world

using namespace world;

template<>
Type Describe<GameSerializationEcsSystem>() {
    return Class<GameSerializationEcsSystem>("World.GameSerializationEcsSystem")
        .Needs<GameWorld, ISaveGate>();
}
