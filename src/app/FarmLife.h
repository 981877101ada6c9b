#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Ref.h"
#include "scene/ValleyScene.h"

#include <string_view>

class Animator;

namespace app {

class Engine;

// Lets the first screen live while no rules drive it: animals, the cart on its road, the train and its coins.
class FarmLife {
public:
    FarmLife(Engine& engine, const definitions::Valley& valley, const scene::ValleyScene& scene);

    void AddAnimals(int building, const scene::GoodsLook& look);
    void Start(int lastOpen);  // the farm up to which the cart drives

    Lifetime life;

private:
    Object& AddFigure(Object& parent, std::string_view view, Vec2 at, float scale, bool mirrored);

    Promise<> LiveAsAnimal(Ref<Animator> animal);
    Promise<> DriveCart(int farm);
    Promise<> Drive(Ref<Object> cart, int farm, bool down);
    Promise<> RunTrain();
    Promise<> MoveTrain(Ref<Object> train, Vec2 from, Vec2 to);
    Promise<> PayCoins(int coins);
    void Puff(Object& train);

    Engine& _engine;
    const definitions::Valley& _valley;
    const scene::ValleyScene& _scene;
    Random _random{1};
    int _money = 186;
    Tween _counterPunch;
};

}  // namespace app
