#pragma once

#include "../economy/Level.h"
#include "app/Engine.h"
#include "engine/device/TempFolder.h"
#include "foundation/ObjectPool.h"
#include "scene/BuildingView.h"
#include "scene/Classes.h"
#include "scene/ValleyScene.h"
#include "scene/WagonView.h"
#include "shell/AssetProvider.h"
#include "shell/FarmSoundAccentController.h"
#include "shell/SoundController.h"
#include "ui/CameraMove.h"
#include "ui/CameraZoom.h"

#include <gtest/gtest.h>

namespace play {

// The first town with all its rules, its valley on the screen, and a player who taps.
class Valley : public testing::Test, public economy::Level {
protected:
    Valley() {
        _scope.Give(engine.sounds).Give(engine.clock).Give(engine.stage);
        _scope.Give(engine.views).Give(engine.loop.cameras).Give(engine.loop.touch).Give(_scene);
        _scope.Give<shell::IAssetProvider>(_assets);
        _scope.Add(scene::Classes()).Add<ui::CameraMove, ui::CameraZoom, foundation::ObjectPool>();
        _scope.Add<shell::FarmSoundAccentController, shell::SoundController>();
        engine.loop.ticked.Subscribe(_life, [this](float seconds) { _scope.Tick(seconds); });
        engine.loop.lateTicked.Subscribe(_life, [this](float seconds) { _scope.LateTick(seconds); });
        game.Replace<world::SoftCurrency>(BigInt(60));
        engine.loop.SetScreen({54, 96});  // nobody looks, and small pictures are drawn faster
    }

    void Play(float seconds) {
        for (; seconds > 1e-3f; seconds -= .1f) {
            engine.loop.Step(std::min(seconds, .1f));
        }
    }
    void Tap(const std::string& path) {
        const Loop::Tapped tapped = engine.loop.Tap(path);
        EXPECT_TRUE(tapped.hit) << path << ": " << tapped.blockedBy;
    }
    void Open(int farm) {  // without paying
        Building(farm).Set<world::Closed>(false);
        Building(farm).Set<world::Opened>(true);
    }
    bool Sees(const std::string& path) {
        const Object* object = engine.loop.Find(path);
        return object && object->ActiveInHierarchy();
    }
    std::string Text(const std::string& path) { return engine.loop.Text(path); }

    TempFolder temp;
    app::Engine engine{nullptr, temp.folder};

private:
    shell::AssetProvider _assets{engine.assets, engine.assetFolder, engine.kit};
    Scene& _scene = engine.stage.OpenScene("Valley", Stage::Load::Alone);
    Lifetime _life;
};

}  // namespace play
