#include "shelter/Shots.h"

#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "foundation/ObjectPool.h"
#include "shelter/ShelterView.h"

namespace shelter {

namespace {

constexpr Vec2 besideFace{24, 30};  // where shots hit, from a zombie's feet: its face stays free
constexpr float goneAfter = 1;      // seconds that a shot stays where it has hit

// A shot that flies to the left is mirrored, and may be turned to its line of flight.
void Aim(Object& shot, Vec2 way, bool turns) {
    const float side = way.x < 0 ? -1.f : 1.f;
    shot.scale = {side, 1};
    shot.rotation = turns ? (way * side).Degrees() : 0;
}

}  // namespace

void Shots::Fire(const UnitAnimationPair& unit) {
    const WaveGroups::Zombie* const zombie = _zombies.OneInSight(_random);
    if (!zombie) {
        return;
    }
    const Vec2 start = _view.world->shots->ToRoot().Inverse() * unit.muzzle->WorldPosition();
    Object& shot = _pool.Spawn(unit.shot, *_view.world->shots, start);
    const Vec2 rest = shot.place.position - start;
    Aim(shot, TargetOn(*zombie->place, start.x).position - start, unit.turns);
    shot.Require<Figure>().PlayClip("fly");

    const auto move = [this, &shot, start, rest, side = shot.scale.x, place = zombie->place](float part) {
        const Target target = TargetOn(*place, start.x);
        shot.place.position = rest + Mix(start, target.position, part);
        shot.scale = Vec2{side, 1} * Mix(1, target.scale, part);
    };
    Tween::Sequence(shot)
        .Then(ChangeValue(shot, 0, 1, unit.flight, move, Ease::Linear))
        .Call([this, &shot, figure = zombie->figure, &unit] { Land(shot, *figure, unit.reaction); });
}

Shots::Target Shots::TargetOn(const Object& zombie, float from) const {
    const Matrix stands = _view.world->shots->ToRoot().Inverse() * zombie.ToRoot();
    const float scale = stands.up.Length();
    const float side = from < stands.origin.x ? -1.f : 1.f;
    return {stands.origin + Vec2{besideFace.x * side, besideFace.y} * scale, scale};
}

// A zombie that is already dizzy, or on its way home, is left alone.
void Shots::Land(Object& shot, Figure& zombie, const std::string& reaction) {
    shot.rotation = 0;
    shot.Require<Figure>().Play("hit", false, 0);
    _pool.Recycle(&shot, goneAfter);
    const std::string before(zombie.Playing());
    if (before == "walk" || before == "idle") {
        zombie.Play(reaction, false);
        zombie.Queue(before, true);
    }
}

}  // namespace shelter

template<>
Type Describe<shelter::Shots>() {
    using namespace shelter;
    return Class<Shots>("Shelter.Shots").Needs<ShelterView, WaveGroups, foundation::ObjectPool, IRandom>();
}
