#include "shelter/UnitAnimationsController.h"

#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "engine/device/Sounds.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Particles.h"
#include "engine/stage/Stage.h"
#include "foundation/ObjectPool.h"
#include "shelter/ShelterRunner.h"
#include "shelter/ShelterView.h"
#include "shelter/Shots.h"
#include "shelter/UnitsController.h"

#include <algorithm>

namespace shelter {

namespace {

constexpr float maxAnimationDuration = 1.5f;  // seconds until a defender shoots again, at the latest
constexpr float speedWhileMultiplied = 3;     // how much faster defenders shoot during a damage boost
constexpr float heightOfStars = 40;           // above a defender that got better

}  // namespace

UnitAnimationsController::UnitAnimationsController(Lifetime& scopeLife, ShelterView& view,
                                                   UnitsController& units, ShelterRunner& runner,
                                                   Shots& shots, foundation::ObjectPool& pool,
                                                   IRandom& random)
    : life(scopeLife),
      _view(view),
      _units(units),
      _runner(runner),
      _shots(shots),
      _pool(pool),
      _random(random) {}

void UnitAnimationsController::OnInitialise() {
    for (const UnitAnimationPair& pair : _view.world->units) {
        pair.target->Owner().SetActive(false);
        if (Unit* unit = _units.Find(pair.id)) {
            _animations.push_back({&pair, unit});
        } else {
            LogWarning("The data has no unit " + pair.id);
        }
    }
    for (UnitAnimation& animation : _animations) {  // no more are added, so references to them stay valid
        Initialize(animation);
    }
    _runner.dealingPhaseEnded.Subscribe(life, [this] { _view.world->house->SetTrigger("cheer"); });
}

void UnitAnimationsController::Initialize(UnitAnimation& animation) {
    const UnitAnimationPair& pair = *animation.pair;
    pair.target->event.Subscribe(life, [this, &pair](const std::string& event) { HandleEvent(pair, event); });
    pair.target->Owner().SetActive(animation.unit->IsBought());
    pair.target->PlayClip("idle");
    animation.unit->levelChanged.Subscribe(life, [this, &animation] { HandleLevelChanged(animation); });
}

void UnitAnimationsController::HandleEvent(const UnitAnimationPair& pair, std::string_view event) {
    if (event == "shoot") {
        _view.Owner().OnStage().sounds->Play(pair.sound);
        _shots.Fire(pair);
    } else if (event == "stars") {
        Object& stars = _pool.Spawn("Sparks", pair.place->Owner(), {0, heightOfStars});
        stars.Require<ParticleSystem>().Play();
        _pool.Recycle(&stars, 1);
    }
}

// The joy about one level doesn't start over with the next: a held button buys them quickly.
void UnitAnimationsController::HandleLevelChanged(UnitAnimation& animation) const {
    Object& figure = animation.pair->target->Owner();
    if (!figure.ActiveSelf() && animation.unit->IsBought()) {
        figure.SetActive(true);
        PlayOnce(animation, "arrive");
    } else if (!animation.shoots && animation.timeLeft <= 0) {
        PlayOnce(animation, "joy");
    } else {
        animation.pair->place->Play("bump", false, 0);
    }
}

void UnitAnimationsController::PlayOnce(UnitAnimation& animation, std::string_view clip) {
    Figure& figure = *animation.pair->target;
    figure.Play(clip, false);
    figure.Queue("idle", true);
    animation.timeLeft = figure.DurationOf(clip);
}

void UnitAnimationsController::OnTick(float seconds) {
    const float speed = _units.HasDamageMultiplication() ? speedWhileMultiplied : 1;
    for (UnitAnimation& animation : _animations) {
        animation.pair->target->timeScale = speed;
        animation.timeLeft -= seconds * speed;
        const bool isEnding = animation.shoots && !_runner.IsDealingPhase();
        if (isEnding || (animation.timeLeft <= 0 && _runner.IsDealingPhase())) {
            UpdateAnimation(animation);
        }
    }
}

// One random shot follows another while the runner deals damage.
void UnitAnimationsController::UpdateAnimation(UnitAnimation& animation) const {
    Figure& figure = *animation.pair->target;
    animation.shoots = _runner.IsDealingPhase();
    if (!animation.shoots) {
        figure.Play("idle", true, .25f);
        animation.timeLeft = 0;
        return;
    }
    const std::string_view shot = _random.Bool() ? "attack" : "attack-2";
    figure.Play(shot, false);
    animation.timeLeft = std::min(figure.DurationOf(shot), maxAnimationDuration);
}

}  // namespace shelter

template<>
Type Describe<shelter::UnitAnimationsController>() {
    using namespace shelter;
    return Class<UnitAnimationsController>("Shelter.UnitAnimationsController")
        .Needs<Lifetime, ShelterView, UnitsController, ShelterRunner, Shots, foundation::ObjectPool,
               IRandom>();
}
