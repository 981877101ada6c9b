#include "scene/BuildingEffects.h"

#include "scene/VfxPlayers.h"

#include <algorithm>

namespace scene {

namespace {

void StopAll(const std::vector<Ref<AbstractVfxPlayer>>& players) {
    for (const Ref<AbstractVfxPlayer>& player : players) {
        if (player) {
            player->Stop();
        }
    }
}

void PlayAll(const std::vector<Ref<AbstractVfxPlayer>>& players) {
    for (const Ref<AbstractVfxPlayer>& player : players) {
        if (player) {
            player->Owner().SetActive(true);
            player->Play();
        }
    }
}

}  // namespace

void ConstructionEffectController::Visit(Fields& f) { f("abstractVfxPlayers", _abstractVfxPlayers); }
void ConstructionEffectController::Play() const { PlayAll(_abstractVfxPlayers); }
void ConstructionEffectController::Stop() const { StopAll(_abstractVfxPlayers); }

Promise<> ConstructionEffectController::TryShowConstructionVfx() {
    for (const Ref<AbstractVfxPlayer>& player : _abstractVfxPlayers) {
        if (player) {
            player->Owner().SetActive(true);
            player->Play();
            co_await Tween::Sequence(Owner()).Wait(player->GetDuration()).Finished();
            player->Stop();
        }
    }
}

void UpgradeToStepEffectController::Visit(Fields& f) { f("abstractVfxPlayers", _abstractVfxPlayers); }
void UpgradeToStepEffectController::Stop() const { StopAll(_abstractVfxPlayers); }

void UpgradeToStepEffectController::TryShowUpgradeToStepVfx() {
    if (_playing.Running()) {
        return;
    }
    float longest = 0;
    for (const Ref<AbstractVfxPlayer>& player : _abstractVfxPlayers) {
        longest = std::max(longest, player ? player->GetDuration() : 0);
    }
    PlayAll(_abstractVfxPlayers);
    _playing = Tween::Delay(Owner(), longest, [this] { Stop(); });
}

}  // namespace scene

template<>
Type Describe<scene::ConstructionEffectController>() {
    return Class<scene::ConstructionEffectController>("Scene.ConstructionEffectController");
}
template<>
Type Describe<scene::UpgradeToStepEffectController>() {
    return Class<scene::UpgradeToStepEffectController>("Scene.UpgradeToStepEffectController");
}
