#include "app/LevelScopes.h"

#include "app/ApplicationScope.h"
#include "app/Classes.h"
#include "app/Engine.h"
#include "app/LevelWindows.h"
#include "app/ScopeTable.h"
#include "engine/core/Frame.h"
#include "engine/core/Scope.h"
#include "persistence/SerializationService.h"
#include "scene/ValleyScene.h"
#include "shell/GameModulesService.h"
#include "shelter/Classes.h"
#include "shelter/ShelterView.h"
#include "world/EcsWorlds.h"

namespace app {

namespace {

constexpr std::string_view valley[] = {"ValleyScene"};

}  // namespace

LevelScopes::LevelScopes(Scope& application, Engine& engine, const world::EcsWorlds& worlds,
                         shell::GameModulesService& modules)
    : _application(application), _engine(engine), _worlds(worlds), _modules(modules) {}

LevelScopes::~LevelScopes() = default;

void LevelScopes::OpenValley(std::string_view name) {
    _valley = std::make_unique<Scope>("the valley", &_application);
    _valley->Give(_engine.stage.OpenScene(name, Stage::Load::Alone));
    _worlds.GiveTo(*_valley);
    Install(*_valley, NamedIn(valley, FeatureClasses()));
    _valley->Start();
    _engine.stage.SceneFilled(_valley->Get<Scene>());
    // Beside the valley, the screen has the colour of the valley's edge.
    const scene::ValleyScene& scene = _valley->Get<scene::ValleyScene>();
    _engine.loop.background = _engine.kit.Recoloured("#4B8C38"_color, scene.Document().colours);
}

void LevelScopes::OpenGame(std::string_view scene) {
    _game = std::make_unique<Scope>("the game", _valley.get());
    _game->Give(_engine.stage.OpenScene(scene, Stage::Load::Added));
    AddCanvas(*_game, _engine);
    GiveParts(*_game, _engine);
    _modules.Bind(shell::ModuleScope::Dynamic, *_game);
    const TypeList levels = Without(FeatureClasses(), ApplicationClasses());
    Install(*_game, Without(levels, NamedIn(valley, levels)));
    _game->Start();
    _game->Get<persistence::SerializationService>().Resolve(*_game);
    _engine.stage.SceneFilled(_game->Get<Scene>());
    _engine.loop.Rehearse(_game->Get<Scene>());
}

void LevelScopes::OpenShelter() {
    _shelter = std::make_unique<Scope>("the shelter", &_application);
    Scene& scene = _engine.stage.OpenScene("Zombie_MiniGame", Stage::Load::Alone);
    _engine.loop.background = "#2E2A6E"_color;  // the sky above the picture
    _shelter->Give(scene);
    _shelter->Give(_engine.views.Instantiate("Shelter", scene.ui).Require<shelter::ShelterView>());
    Install(*_shelter, shelter::Classes().Add(shelter::ScreenClasses()));
    _shelter->Start();
    _engine.loop.Rehearse(scene);
}

Promise<> LevelScopes::Close() {
    Deferred<> closed;
    const Promise<> end = closed.Get();
    AtFrameEnd([this, closed = std::move(closed)]() mutable {
        CloseNow();
        _engine.stage.OpenScene("Empty", Stage::Load::Alone);
        closed.Complete();
    });
    return end;
}

void LevelScopes::CloseNow() {
    _shelter.reset();
    _game.reset();
    _valley.reset();
}

void LevelScopes::OnTick(float seconds) {
    for (Scope* scope : {_valley.get(), _game.get(), _shelter.get()}) {
        if (scope) {
            scope->Tick(seconds);
        }
    }
}

void LevelScopes::OnLateTick(float seconds) {
    for (Scope* scope : {_valley.get(), _game.get(), _shelter.get()}) {
        if (scope) {
            scope->LateTick(seconds);
        }
    }
}

}  // namespace app

template<>
Type Describe<app::LevelScopes>() {
    return Class<app::LevelScopes>("App.LevelScopes")
        .Needs<Scope, app::Engine, world::EcsWorlds, shell::GameModulesService>();
}
