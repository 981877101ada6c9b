#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "engine/device/Sounds.h"
#include "engine/stage/Camera.h"
#include "scene/ValleyScene.h"
#include "scene/WagonView.h"

#include <algorithm>
#include <cmath>

namespace scene {

// The sound of the cart's wheels: the nearer the cart is to what the camera looks at, the louder; far away it
// is quiet.
class CartWheels final : public ILateTick {
public:
    CartWheels(ValleyScene& valley, Sounds& sounds, const Cameras& cameras)
        : _valley(valley), _sounds(sounds), _cameras(cameras) {}

    void OnLateTick(float) override {
        const WagonView& wagon = _valley.Wagon();
        if (wagon.Donkey().IsMoving() != _rolls) {
            _rolls = !_rolls;
            _rolling = _rolls ? _sounds.Loop("cart_wheels") : SoundLoop();
        }
        if (_rolls) {
            const float away = std::abs(wagon.Owner().WorldPosition().y - _cameras.world.position.y);
            _rolling.SetVolume(std::max(0.f, 1 - away / (2 * _cameras.world.HalfHeight())));
        }
    }

private:
    ValleyScene& _valley;
    Sounds& _sounds;
    const Cameras& _cameras;
    SoundLoop _rolling;
    bool _rolls = false;
};

}  // namespace scene

template<>
Type Describe<scene::CartWheels>() {
    return Class<scene::CartWheels>("Scene.CartWheels").Needs<scene::ValleyScene, Sounds, Cameras>();
}
