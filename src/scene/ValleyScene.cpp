#include "scene/ValleyScene.h"

#include "definitions/Buildings.h"
#include "economy/LevelsService.h"
#include "engine/core/Expect.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/stage/Image.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "foundation/Picks.h"
#include "scene/BuildingView.h"
#include "scene/CameraBounds.h"
#include "scene/EcsSceneObject.h"
#include "scene/FogOfWarView.h"
#include "scene/TilemapDynamicPropsView.h"
#include "scene/TrainViewController.h"
#include "scene/WagonView.h"
#include "shell/DefinitionsHolder.h"

#include <algorithm>
#include <cmath>

using definitions::BuildingTypeEnum;
using definitions::Valley;

namespace scene {

namespace {

constexpr int groundLayer = -2;   // grass, road and rails: behind all that stands on them
constexpr int skyLayer = 6;       // the fog: in front of all
constexpr float fogRow = 2.4f;    // from one row of clouds to the next
constexpr float overlap = 1.01f;  // of tiles, so that no line shows between them

// Where price, level, manager and gauge stand around a building's ground point, for a building on the left of
// the road.
struct Controls {
    float upgradeX, upgradeY, managerX, managerY, out, gaugeY;
    float stock;  // from the gauge towards the road, to the stock's label ...
    float ahead;  // ... which stands this far in front of the waiting cart
};
constexpr Controls farmControls{-8, -54.5f, 76, -58, 93, 74, 26, 0};
constexpr Controls barnControls{4, -34.5f, 88, -38, 98, 80, -2, 40};  // the cart waits beside it
constexpr Controls stationControls{-16, -36.5f, 68, -40, 104, 64, 26, 0};

const Controls& ControlsOf(int number) {
    const BuildingTypeEnum type = definitions::GetBuildingType(number);
    return type == BuildingTypeEnum::Train  ? stationControls
           : type == BuildingTypeEnum::Barn ? barnControls
                                            : farmControls;
}

// The sides of the screen belong to icons. Near them, a building's price and manager move towards the road by
// this much; house and gauge stay.
float ShiftToRoad(const Valley::Building& building, const Controls& controls) {
    constexpr float middle = 138;  // how far from the road's axis the middle of a price may be
    constexpr float most = 60;
    const float price = std::abs(building.at.x) * ValleyScene::unit - controls.upgradeX;
    return std::clamp(price - middle, 0.f, most);
}

const Valley& ValleyOf(const shell::DefinitionsHolder& definitions, int level) {
    const Valley* valley = definitions.Find(&Valley::level, level);
    if (!valley) {
        Fail("Level " + std::to_string(level) + " has no valley in the data.");
    }
    return *valley;
}

}  // namespace

ValleyScene::ValleyScene(const Valley& valley, Views& views, Object& world) : _valley(valley), _views(views) {
    Object& root = world.AddChild("valley");
    root.scale = {1 / unit, 1 / unit};
    AddGround(root);
    AddThings(root.AddChild("things"));
    AddSky(root);
}

ValleyScene::ValleyScene(Scene& scene, Views& views, const shell::DefinitionsHolder& definitions,
                         const economy::LevelsService& levels)
    : ValleyScene(ValleyOf(definitions, levels.LevelId()), views, scene.world) {}

std::string ValleyScene::Coloured(std::string_view piece) const {
    const bool plain =
        _valley.colours == "summer" || !(piece.starts_with("ground-") || piece.starts_with("prop-"));
    std::string coloured(piece);
    return plain ? coloured : coloured.insert(std::min(piece.find('#'), piece.size()), "@" + _valley.colours);
}

Object& ValleyScene::Add(Object& parent, const Valley::Piece& piece) {
    Object& object = _views.Instantiate("Piece", parent, {{"pic", Coloured(piece.piece)}});
    object.Require<Image>().SetStands(true);
    object.place.position = piece.at * unit;
    object.scale = Vec2{piece.mirrored ? -1.f : 1.f, 1} * piece.scale;
    return object;
}

Object& ValleyScene::AddProp(Object& things, const Valley::Piece& prop) {
    Object& object = things.AddChild(prop.piece);
    object.ground = true;
    object.place.position = prop.at * unit;
    object.scale = Vec2{prop.mirrored ? -1.f : 1.f, 1} * prop.scale;
    Add(object, {prop.piece, {}, 1, false});
    if (const std::string snow = SnowOn(prop.piece); !snow.empty()) {
        Add(object, {snow, {}, 1, false});
    }
    return object;
}

std::string ValleyScene::SnowOn(std::string_view piece) const {
    constexpr std::string_view snowy[] = {"prop-bush", "prop-fence",     "prop-plot-sign", "prop-rocks",
                                          "prop-ruin", "prop-tree-pine", "prop-tree-round"};
    return _valley.colours == "winter" && std::ranges::count(snowy, piece) > 0 ? std::string(piece) + "-snow"
                                                                               : "";
}

void ValleyScene::AddGround(Object& root) {
    Object& ground = root.AddChild("ground");
    ground.layer = groundLayer;
    const auto cover = [&](std::string_view piece, float left, float step, bool mirrored) {
        // A tall screen shows a little beyond the camera's bounds.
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
    for (const Valley::Piece& piece : _valley.ground) {
        Add(ground, piece);
    }
    for (const Valley::Piece& piece : _valley.ground) {  // ruts cover the ends of the yards' paths
        if (piece.piece.starts_with("ground-road")) {
            Add(ground, {piece.piece + "#ruts", piece.at, piece.scale, piece.mirrored});
        }
    }
    for (float x = -8; x < 8; x += 60 / unit) {
        Add(ground, {"ground-rails", {x, _valley.train.stop.y}, overlap, false});
    }
}

void ValleyScene::AddSky(Object& root) {
    Object& sky = root.AddChild("sky");
    sky.layer = skyLayer;
    const auto addWhite = [this](Object& parent, float middle) {  // where there is nothing but fog
        Object& white = _views.Instantiate("Sheet", parent, {{"color", "#FFFDFF"}});
        white.place.size = {16 * unit, 2000};
        white.place.position = {0, middle};
    };
    addWhite(sky, _valley.camera.max.y * unit + 1040);
    Add(sky, {"ground-fog", {-8, _valley.camera.max.y + 44 / unit}, 1, false});
    Object& fog = sky.AddChild("fog");
    Object& edge = fog.AddChild("edge");
    _fog = fog.Add<FogOfWarView>(edge, unit, _valley.fog);
    addWhite(edge, -_valley.fog * unit - 1140);
    Add(edge, {"ground-fog-low", {-8, -_valley.fog}, 1, false});
    bool mirrored = true;
    for (float y = fogRow; y < 2000 / unit; y += fogRow, mirrored = !mirrored) {
        Add(edge, {"ground-fog-low#clouds", {mirrored ? 8.f : -8.f, -_valley.fog - y}, 1, mirrored}).alpha =
            .6f;
    }
}

void ValleyScene::AddThings(Object& things) {
    for (const Valley::Piece& prop : _valley.props) {
        AddProp(things, prop);
    }
    AddMeadow(things);
    _wild = things.AddChild("wild").Add<TilemapDynamicPropsView>(_valley.clear);
    for (const Valley::Piece& plant : _valley.wild) {
        _wild->Add(AddProp(things, plant));
    }
    AddEnd(things);
    for (const Valley::Building& building : _valley.buildings) {
        AddSlot(things, building);
    }
    _train = _views.Instantiate("Train", things).Require<TrainViewController>();
    _train->SetRoute(_valley.train, unit);
    if (BuildingView* station =
            FindBuilding(definitions::GetIndexSpecifiedBuildings(BuildingTypeEnum::Train))) {
        station->AddEcsObject(_train->Owner().Require<EcsSceneObject>());
    }
    Object& cart = _views.Instantiate("Cart", things);
    cart.SetActive(false);  // until the rules have one
    _wagon = cart.Require<WagonView>();
}

// The same plants in the same places each time.
void ValleyScene::AddMeadow(Object& things) {
    constexpr float step = 1.7f;   // from one plant of the meadow to the next
    constexpr float road = 2.9f;   // half its width, with its bends: no plant stands there
    constexpr float hills = 6.4f;  // how far plants grow to both sides
    const Valley::Meadow& meadow = _valley.meadow;
    _meadow =
        things.AddChild("meadow").Add<TilemapDynamicPropsView>(meadow.clear, meadow.singleBuildingPropMode);
    Random random(static_cast<std::uint64_t>(_valley.level));
    constexpr float end = 6;  // this much of the valley's lower end is laid out by hand
    const auto isDry = [this](Vec2 place) {
        return std::ranges::none_of(_valley.ground, [place](const Valley::Piece& piece) {
            const Vec2 way = piece.at - place;
            const bool isWater = piece.piece == "ground-pond" || piece.piece == "ground-ice";
            return isWater && std::abs(way.x) < 2.8f && std::abs(way.y) < 1.6f;
        });
    };
    for (float y = _valley.train.stop.y - 2 * step; y > _valley.camera.min.y + end; y -= step) {
        for (float x = -hills; x < hills; x += step) {
            const Vec2 place{x + random.Float(-.5f, .5f), y + random.Float(-.5f, .5f)};
            const bool grows = random.Float(0, 1) < meadow.part && std::abs(place.x) > road && isDry(place);
            if (grows && !meadow.pieces.empty()) {
                _meadow->Add(AddProp(things, {foundation::RandomItem(meadow.pieces, random), place,
                                              random.Float(.5f, .7f), random.Bool()}));
            }
        }
    }
}

void ValleyScene::AddEnd(Object& things) {
    _cameraBounds = things.AddChild("cameraBounds").Add<CameraBoundsVariants>(_valley.camera, unit);
    Object& end = things.AddChild("end");
    _endOfLevel = end.Add<EndOfLevelView>();
    for (const Valley::Piece& piece : _valley.end) {
        AddProp(end, piece);
    }
}

void ValleyScene::AddSlot(Object& things, const Valley::Building& building) {
    const Controls& controls = ControlsOf(building.number);
    const float side = building.OnLeft() ? 1.f : -1.f;
    const float shift = ShiftToRoad(building, controls);
    const auto from = [&](Vec2 place) {
        const Vec2 way = (place - building.at) * unit;
        return ToText(way.x) + "," + ToText(way.y);
    };
    Object& slot = _views.Instantiate("FarmSlot", things,
                                      {{"number", std::to_string(building.number)},
                                       {"side", building.OnLeft() ? "Left" : "Right"},
                                       {"out", ToText(side * controls.out)},
                                       {"gaugeY", ToText(controls.gaugeY)},
                                       {"stockX", ToText(side * controls.stock)},
                                       {"ahead", ToText(controls.ahead)},
                                       {"stockY", ToText(-54 - controls.ahead)},
                                       {"managerX", ToText(side * (controls.managerX + shift))},
                                       {"managerY", ToText(controls.managerY)},
                                       {"upgradeX", ToText(side * (controls.upgradeX + shift))},
                                       {"upgradeY", ToText(controls.upgradeY)},
                                       {"camera", from(building.camera)},
                                       {"money", from(building.money)},
                                       {"ruin", Coloured("prop-ruin")},
                                       {"ruinSnow", SnowOn("prop-ruin")},
                                       {"sign", Coloured("prop-plot-sign")},
                                       {"signSnow", SnowOn("prop-plot-sign")}});
    slot.name = "slot" + std::to_string(building.number);
    slot.place.position = building.at * unit;
    _buildings.emplace_back(slot.Require<BuildingView>());
}

BuildingView* ValleyScene::FindBuilding(int number) const {
    const auto found = std::ranges::find_if(
        _buildings, [number](const auto& view) { return view && view->BuildingNumber() == number; });
    return found == _buildings.end() ? nullptr : found->Get();
}

}  // namespace scene

template<>
Type Describe<scene::ValleyScene>() {
    return Class<scene::ValleyScene>("Scene.ValleyScene")
        .Needs<Scene, Views, shell::DefinitionsHolder, economy::LevelsService>();
}
