#include "app/Game.h"

#include "app/ApplicationScope.h"
#include "app/Engine.h"
#include "app/GlobalStateMachine.h"
#include "app/InitializeState.h"
#include "engine/core/Frame.h"
#include "engine/core/Scope.h"
#include "foundation/TimeCheatPrevention.h"
#include "persistence/SerializationService.h"
#include "shell/GameGlobalConfig.h"
#include "shell/LoaderCanvas.h"

namespace app {

Game::Game(Engine& engine, const Platform& platform) : _engine(engine), _platform(platform) {
    _engine.loop.ticked.Subscribe(_life, [this](float seconds) { _services->Tick(seconds); });
    _engine.loop.lateTicked.Subscribe(_life, [this](float seconds) { _services->LateTick(seconds); });
    _engine.loop.paused.Subscribe(_life, [this](bool paused) { Pause(paused); });
    _engine.loop.paused.Subscribe(_life, [this](bool) {
        _engine.Save();  // the device may end a hidden program
    });
    _engine.loop.slept.Subscribe(_life, [this](double seconds) { WakeUp(seconds); });
    _engine.loop.closing.Subscribe(_life, [this] {
        Pause(true);
        _engine.Save();
    });
    Start();
}

Game::~Game() {
    _life.End();
    _services.reset();
}

void Game::Start() {
    Scene& empty = _engine.stage.OpenScene("Empty", Stage::Load::Alone);
    _loader = _engine.views.Instantiate("LoaderCanvas", empty.ui);
    _engine.stage.KeepAcrossScenes(*_loader);
    _services = std::make_unique<Scope>("the application");
    _services->Give<IRestart>(*this).Give(_loader->Require<shell::LoaderCanvas>());
    InstallApplication(*_services, _engine, _platform);
    _services->Start();
    _services->Get<persistence::SerializationService>().Resolve(*_services);
    _services->Get<foundation::TimeCheatPrevention>().Initialize(_platform.config.uris.timeServer);
    _services->Get<GlobalStateMachine>().Enter<InitializeState>();
}

void Game::Restart() {
    AtFrameEnd([this] {
        _services.reset();
        Destroy(*_loader);
        Start();
    });
}

void Game::Pause(bool paused) {
    if (!paused) {
        _services->Get<foundation::TimeCheatPrevention>().RefreshCheatFreeTime();
    }
    auto* state = dynamic_cast<IPausableState*>(_services->Get<GlobalStateMachine>().CurrentState());
    if (state) {
        state->OnApplicationPause(paused);
    }
}

// The device doesn't announce its sleep, so the pause that began with it is only announced now.
void Game::WakeUp(double slept) {
    auto& time = _services->Get<foundation::TimeCheatPrevention>();
    time.lag = Duration::Seconds(slept);
    _engine.loop.paused.Raise(true);
    time.lag = {};
    _engine.loop.paused.Raise(false);
}

}  // namespace app
