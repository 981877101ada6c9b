#include "engine/stage/Sight.h"

#include "engine/stage/Camera.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Stage.h"

#include <algorithm>

namespace {

// How far in front something stands: 1 far up the valley, and more the lower its ground is. 0 is reserved for
// things that lie flat.
std::uint64_t GroundKey(float y) {
    constexpr float steps = 256;  // per unit of the world
    constexpr float middle = 1 << 23;
    return static_cast<std::uint64_t>(std::clamp(middle - y * steps, 1.f, 2 * middle - 1));
}

std::uint64_t Byte(int value) { return static_cast<std::uint64_t>(std::clamp(value + 128, 0, 255)); }

}  // namespace

void Sight::Look(const Stage& stage, const Cameras& cameras) {
    _seen.clear();
    _scenes = stage.Scenes();
    // Objects that are kept across scenes lie in front.
    std::rotate(_scenes.begin(), _scenes.begin() + 1, _scenes.end());
    const Rect screen{0, 0, cameras.ui.screen.x, cameras.ui.screen.y};
    for (const Scene* scene : _scenes) {
        if (cameras.world.on) {
            Collect(scene->world, {cameras.world.ToScreen(), screen, 1, false, 0, 0, 0}, true);
        }
    }
    std::sort(_seen.begin(), _seen.end(), [](const Seen& a, const Seen& b) { return a.order < b.order; });
    _uiBegins = _seen.size();
    const auto collect = [this, &screen](const Camera& camera, Object& root) {
        if (camera.on) {
            Collect(root, {camera.ToScreen(), screen, 1, false, 0, 0, 0}, false);
        }
    };
    for (const Scene* scene : _scenes) {
        collect(cameras.ui, scene->ui);
    }
    for (const Scene* scene : _scenes) {
        collect(cameras.overlay, scene->overlay);
    }
}

void Sight::LookAt(Object& hidden, const Matrix& toScreen) {
    _seen.clear();
    const Rect screen;
    if (hidden.GetGraphic() && hidden.GetGraphic()->Present()) {
        _seen.push_back({&hidden, toScreen, screen, 1, hidden.grey, 0});
    }
    for (const std::unique_ptr<Object>& child : hidden.Children()) {
        Collect(*child, {toScreen, screen, 1, hidden.grey, 0, 0, 0}, false);
    }
}

void Sight::Collect(Object& object, const Inherited& from, bool sorted) {
    const Graphic* graphic = object.GetGraphic();
    const float alpha = from.alpha * object.alpha * object.pose.alpha;
    if (!object.ActiveSelf() || alpha <= 0 || (graphic && !graphic->Present())) {
        return;
    }
    Inherited own{.toScreen = from.toScreen * object.ToParent(),
                  .clip = from.clip,
                  .alpha = alpha,
                  .grey = from.grey || object.grey,
                  .layer = from.layer + object.layer,
                  .order = from.order + object.order,
                  .ground = object.ground ? GroundKey(object.WorldPosition().y) : from.ground};
    if (graphic && graphic->Clips()) {
        own.clip = Intersection(own.clip, Bounds(own.toScreen, object.Bounds()));
    }
    if (graphic) {
        const std::uint64_t order =
            sorted ? Byte(own.layer) << 56 | Byte(own.order) << 48 | own.ground << 24 | _seen.size() : 0;
        _seen.push_back({&object, own.toScreen, from.clip, alpha, own.grey, order});
    }
    for (const std::unique_ptr<Object>& child : object.Children()) {
        Collect(*child, own, sorted);
    }
}
