#include "app/FarmLife.h"

#include "app/Engine.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Spline.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Image.h"
#include "engine/stage/Label.h"

#include <cmath>

namespace app {

namespace {

constexpr float unit = scene::ValleyScene::unit;
constexpr float cartSpeed = 2.2f;
constexpr float cartStep = 24 / unit / .72f;  // what one step of its walk covers, in a second
constexpr float trainStep = 88 / unit / .8f;

}  // namespace

FarmLife::FarmLife(Engine& engine, const definitions::Valley& valley, const scene::ValleyScene& scene)
    : _engine(engine), _valley(valley), _scene(scene) {}

Object& FarmLife::AddFigure(Object& parent, std::string_view view, Vec2 at, float scale, bool mirrored) {
    Object& figure = _engine.views.Instantiate(view, parent);
    figure.place.position = at;
    figure.scale = {mirrored ? -scale : scale, scale};
    figure.ground = true;
    return figure;
}

void FarmLife::AddAnimals(int building, const scene::GoodsLook& look) {
    Object& slot = _scene.Slot(building);
    const Vec2 at = slot.place.position;
    if (look.figure.empty()) {
        if (building == 1) {
            AddFigure(_scene.Things(), "Farmer", at + Vec2{2, -3}, .95f, false);
        }
        return;
    }
    const float high = look.figure == "Bee" ? 34.f : 0.f;
    const bool small = look.figure == "Chicken" || look.figure == "Duck";
    const auto add = [&](Vec2 by, float scale, bool mirrored) {
        LiveAsAnimal(AddFigure(_scene.Things(), look.figure, at + by, scale, mirrored).Find<Animator>());
    };
    add({-60, high - 20}, .92f, false);
    add({58, 2 * high - 16}, .9f, true);
    if (small) {
        add({22, -24}, .92f, false);
    }
}

void FarmLife::Start(int lastOpen) {
    DriveCart(lastOpen);
    RunTrain();
}

Promise<> FarmLife::LiveAsAnimal(Ref<Animator> animal) {
    constexpr const char* habits[] = {"look", "eating", "look", "happy"};
    while (animal) {
        co_await _engine.clock.Game(_random.Float(2, 8));
        if (animal) {
            animal->SetTrigger(habits[_random.Int(0, 3)]);
        }
    }
}

// Down the road with the load still to come, and up again with it.
Promise<> FarmLife::DriveCart(int farm) {
    Object& cart = _scene.Things().AddChild("cart");
    cart.ground = true;
    for (const char* view : {"CartDown", "CartUp"}) {
        _engine.views.Instantiate(view, cart).SetActive(false);
    }
    const Ref<Object> driven = cart;
    while (driven) {
        co_await Drive(driven, farm, true);
        co_await _engine.clock.Game(2);
        co_await Drive(driven, farm, false);
        co_await _engine.clock.Game(1.5);
    }
}

Promise<> FarmLife::Drive(Ref<Object> cart, int farm, bool down) {
    std::vector<Vec2> way;
    const Vec2i end = _valley.buildings[static_cast<std::size_t>(farm)].wait;
    for (const Vec2i cell : _valley.road) {
        way.push_back(_valley.PlaceOf(cell) * unit);
        if (cell == end) {
            break;
        }
    }
    const Spline road = Spline::Through(way);
    cart->FindObject("CartDown")->SetActive(down);
    cart->FindObject("CartUp")->SetActive(!down);
    Animator& donkey = *cart->FindInChildren<Animator>();
    donkey.timeScale = cartSpeed / cartStep;
    donkey.SetBool("moving", true);
    const float seconds = road.Length() / unit / cartSpeed;
    auto place = [this, cart, road, wheels = _engine.sounds.Loop("cart_wheels")](float part) mutable {
        cart->place.position = road.Point(part);
        const Camera& camera = _engine.loop.cameras.world;
        const float away = std::abs(cart->place.position.y / unit - camera.position.y);
        wheels.SetVolume(1 - away / (2 * camera.HalfHeight()));
    };
    co_await Tween(
        ChangeValue(*cart, down ? 0.f : 1.f, down ? 1.f : 0.f, seconds, std::move(place), Ease::InOutSine))
        .Finished();
    donkey.timeScale = 1;
    donkey.SetBool("moving", false);
    donkey.SetTrigger("load");
}

Promise<> FarmLife::RunTrain() {
    const definitions::Valley::Train& route = _valley.train;
    Object& train = _scene.Things().AddChild("train");
    train.ground = true;
    train.place.position = route.stop * unit;
    const Ref<Object> driven = train;
    _engine.views.Instantiate("Wagon", train).place.position = {-240, 0};
    _engine.views.Instantiate("Wagon", train).place.position = {-136, 0};
    Object& engine = _engine.views.Instantiate("Engine", train);
    Animator& boiler = engine.Require<Animator>();
    boiler.event.Subscribe(boiler.life, [this, driven](const std::string& event) {
        if (event == "puff" && driven) {
            Puff(*driven);
        }
    });
    while (driven) {
        co_await _engine.clock.Game(6);
        _engine.sounds.Play("train_whistle");
        co_await MoveTrain(driven, route.stop, route.leave);
        co_await _engine.clock.Game(1.5);
        co_await MoveTrain(driven, route.arrive, route.stop);
        PayCoins(24);
    }
}

Promise<> FarmLife::MoveTrain(Ref<Object> train, Vec2 from, Vec2 to) {
    const bool leaves = to == _valley.train.leave;
    for (Animator* wagon : train->FindAllInChildren<Animator>()) {
        wagon->timeScale = leaves ? 1 : _valley.train.speed / trainStep;
        wagon->SetBool("moving", true);
    }
    train->place.position = from * unit;
    const float seconds = (to - from).Length() / _valley.train.speed * 1.4f;
    const Ease ease = leaves ? Ease::InQuad : Ease::OutQuad;
    co_await Tween(MoveTo(*train, to * unit, seconds, ease)).Finished();
    for (Animator* wagon : train->FindAllInChildren<Animator>()) {
        wagon->timeScale = 1;
        wagon->SetBool("moving", false);
    }
}

void FarmLife::Puff(Object& train) {
    Object& steam = AddFigure(_scene.Things(), "Steam", train.place.position + Vec2{40, 104}, .8f, false);
    steam.layer = 1;
    Figure& figure = steam.Require<Figure>();
    figure.Play("rise", false);
    figure.completed.Subscribe(figure.life, [&steam](const std::string&) { Destroy(steam); });
}

// Coins rise from the station and fly into their counter, which counts with them.
Promise<> FarmLife::PayCoins(int coins) {
    Scene& scene = *_engine.stage.Scenes().back();
    const Object* counter = scene.ui.FindObject("soft");
    const Camera& camera = _engine.loop.cameras.world;
    const Vec2 middle = camera.screen / 2;
    const Vec2 start = camera.WorldToScreen(_valley.buildings[0].money) - middle;
    const Vec2 end = counter->WorldPosition() + Vec2{-60, 0};
    for (int i = 0; i < coins; i += 3) {
        Object& coin = _engine.views.Instantiate("Piece", scene.overlay, {{"pic", "icon-coin"}});
        coin.place.size = {34, 34};
        coin.place.position = start;
        const Vec2 aside = start + Vec2{_random.Float(-70, 70), _random.Float(10, 80)};
        Tween flight = Tween::Sequence(coin);
        flight.Then(MoveTo(coin, aside, .3f, Ease::OutQuad)).Then(MoveTo(coin, end, .55f, Ease::InQuad));
        flight.OnEnd([this, &coin] {
            Destroy(coin);
            _money += 3;
            _engine.sounds.Play("coin_gain");
            if (Object* text = _engine.loop.Find("soft/text")) {
                text->Require<Label>().SetText(std::to_string(_money));
                _counterPunch.Complete();  // each begins from the counter's own size
                _counterPunch = Tween(PunchScale(*text->Parent(), {.08f, .08f}, .2f, 2, .5f));
            }
        });
        co_await _engine.clock.Game(.06);
    }
}

}  // namespace app
