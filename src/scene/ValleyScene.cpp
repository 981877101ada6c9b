#include "scene/ValleyScene.h"

#include "engine/core/Expect.h"
#include "engine/core/Fields.h"
#include "engine/core/Text.h"
#include "engine/stage/Image.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"

#include <algorithm>

namespace scene {

namespace {

constexpr int groundLayer = -2;
constexpr int skyLayer = 6;
constexpr float overlap = 1.01f;  // of tiles, so that no line shows between them

// Where the controls stand around a building's ground point, for one on the left of the road.
struct Controls {
    float upgradeX, upgradeY, managerX, managerY, out, gaugeY;
};
constexpr Controls farmControls{-8, -54.5f, 76, -58, 86, 74};
constexpr Controls barnControls{4, -34.5f, 88, -38, 98, 80};
constexpr Controls stationControls{-16, -36.5f, 68, -40, 104, 64};

const Controls& ControlsOf(int number) {
    return number == 0 ? stationControls : number == 1 ? barnControls : farmControls;
}

float ScaleOf(int number) { return number == 0 ? .96f : number == 1 ? .94f : .92f; }

}  // namespace

void GoodsLook::Visit(Fields& f) {
    f("goods", goods)("building", building)("icon", icon)("person", person)("figure", figure);
}

ValleyScene::ValleyScene(const definitions::Valley& valley, Views& views, Object& world)
    : _valley(valley), _views(views) {
    Object& root = world.AddChild("valley");
    root.scale = {1 / unit, 1 / unit};
    AddGround(root);
    Object& things = root.AddChild("things");
    _things = things;
    for (const definitions::Valley::Piece& prop : valley.props) {
        Add(things, prop).ground = true;
    }
    for (const definitions::Valley::Piece& plant : valley.wild) {
        Object& wild = Add(things, plant);
        wild.ground = true;
        _wild.emplace_back(wild);
    }
    AddSky(root);
}

std::string ValleyScene::Coloured(std::string_view piece) const {
    const bool plain =
        _valley.colours == "summer" || !(piece.starts_with("ground-") || piece.starts_with("prop-"));
    return std::string(piece) + (plain ? "" : "@" + _valley.colours);
}

Object& ValleyScene::Add(Object& parent, const definitions::Valley::Piece& piece) {
    Object& object = _views.Instantiate("Piece", parent, {{"pic", Coloured(piece.piece)}});
    object.Require<Image>().SetStands(true);
    object.place.position = Place(piece.at);
    object.scale = Vec2{piece.mirrored ? -1.f : 1.f, 1} * piece.scale;
    return object;
}

void ValleyScene::AddGround(Object& root) {
    Object& ground = root.AddChild("ground");
    ground.layer = groundLayer;
    const auto cover = [&](std::string_view piece, float left, float step, bool mirrored) {
        // A high screen sees a little beyond the camera's bounds.
        for (float y = _valley.camera.max.y + 6; y > _valley.camera.min.y - 6; y -= step) {
            Add(ground, {std::string(piece), {left, y}, overlap, mirrored});
        }
    };
    constexpr float tile = 180 / unit;
    for (float x = -8; x < 8; x += tile) {
        cover("ground-grass", x, tile, false);
    }
    cover("ground-slope", -8, 190 / unit, false);
    cover("ground-slope", 8, 190 / unit, true);
    for (const definitions::Valley::Piece& piece : _valley.ground) {
        Add(ground, piece);
    }
    for (float x = -8; x < 8; x += 60 / unit) {
        Add(ground, {"ground-rails", {x, _valley.train.stop.y}, overlap, false});
    }
}

void ValleyScene::AddSky(Object& root) {
    Object& sky = root.AddChild("sky");
    sky.layer = skyLayer;
    Add(sky, {"ground-fog", {-8, _valley.camera.max.y + 44 / unit}, 1, false});
    Object& fog = sky.AddChild("fog");
    _fog = fog;
    Add(fog, {"ground-fog-low", {-8, 0}, 1, false});
    Object& white = _views.Instantiate("Sheet", fog, {{"color", "#FFFDFF"}});
    white.place.size = {16 * unit, 2000};
    white.place.position = {0, -1140};
}

void ValleyScene::SetFog(bool shown, float lowest) {
    _fog->SetActive(shown);
    _fog->place.position.y = (lowest - _valley.fog) * unit;
}

Object& ValleyScene::AddSlot(const definitions::Valley::Building& building, const GoodsLook& look) {
    const Controls& controls = ControlsOf(building.number);
    const float side = building.OnLeft() ? 1.f : -1.f;
    const auto text = [](float value) { return ToText(value); };
    Object& slot = _views.Instantiate("FarmSlot", *_things,
                                      {{"number", std::to_string(building.number)},
                                       {"out", text(side * controls.out)},
                                       {"gaugeY", text(controls.gaugeY)},
                                       {"managerX", text(side * controls.managerX)},
                                       {"managerY", text(controls.managerY)},
                                       {"upgradeX", text(side * controls.upgradeX)},
                                       {"upgradeY", text(controls.upgradeY)},
                                       {"goods", look.icon}});
    slot.name = "slot" + std::to_string(building.number);
    slot.place.position = Place(building.at);
    if (_slots.size() <= static_cast<std::size_t>(building.number)) {
        _slots.resize(static_cast<std::size_t>(building.number) + 1);
    }
    _slots[static_cast<std::size_t>(building.number)] = slot;
    slot.FindObject("openedView")->SetActive(false);
    slot.FindObject("closedView")->SetActive(true);
    return slot;
}

Object& ValleyScene::Slot(int number) const {
    Expect(number >= 0 && static_cast<std::size_t>(number) < _slots.size(),
           "There is no building of that number.");
    return *_slots[static_cast<std::size_t>(number)];
}

void ValleyScene::Open(int number, const GoodsLook& look) {
    Object& slot = Slot(number);
    slot.FindObject("openedView")->SetActive(true);
    slot.FindObject("closedView")->SetActive(false);
    Object& root = *slot.FindObject("buildingRootTrf");
    Object& house = _views.Instantiate("Piece", root, {{"pic", look.building}});
    house.scale = Vec2{1, 1} * ScaleOf(number);
    const Vec2 at = slot.place.position / unit;
    for (std::size_t i = 0; i < _wild.size(); ++i) {
        if (_wild[i] && (_valley.wild[i].at - at).Length() <= _valley.clear) {
            Destroy(*_wild[i]);
        }
    }
}

}  // namespace scene
