#include "app/FirstScreen.h"

#include "app/Engine.h"
#include "app/FarmLife.h"
#include "app/Samples.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "scene/ValleyScene.h"

#include <algorithm>

namespace app {

namespace {

constexpr const char* openGoods[] = {"Train", "Barn", "Milk"};
constexpr const char* closedGoods[] = {"Eggs", "Wool", "Honey", "Feathers", "Mushrooms"};

const scene::GoodsLook& LookOf(const std::vector<scene::GoodsLook>& looks, std::string_view goods) {
    return *std::find_if(looks.begin(), looks.end(),
                         [goods](const auto& look) { return look.goods == goods; });
}

}  // namespace

FirstScreen::FirstScreen(Engine& engine)
    : _engine(engine), _scene(engine.stage.OpenScene("First", Stage::Load::Alone)) {
    JsonMistakes mistakes;
    constexpr std::string_view file = "data/valleys/clover-hill.json";
    ReadJson(file, engine.assetFolder.Read(file).value_or(""), TypeList(), _valley, mistakes);
    for (const std::string& mistake : mistakes) {
        LogError(mistake);
    }
    Samples samples(engine.assetFolder.Read("data/first-screen.txt").value_or(""));
    ShowValley(samples);
    samples.Show(*samples.Find("screen"), _scene.ui, engine.views);
    for (const std::string& mistake : samples.GetMistakes().All()) {
        LogError(mistake);
    }
    engine.sounds.StartMusic("farm");
    Camera& camera = engine.loop.cameras.world;
    camera.position = {0, std::min(_valley.camera.start.y, _valley.camera.max.y - camera.HalfHeight())};
}

FirstScreen::~FirstScreen() = default;

void FirstScreen::ShowValley(Samples& samples) {
    const std::vector<scene::GoodsLook> looks =
        scene::ReadGoodsLooks(_engine.assetFolder.Read("data/goods.csv").value_or(""));
    _valleyScene = std::make_unique<scene::ValleyScene>(_valley, _engine.views, _scene.world);
    _life = std::make_unique<FarmLife>(_engine, _valley, *_valleyScene);
    float lowest = 0;
    for (const scene::Valley::Building& building : _valley.buildings) {
        const auto number = static_cast<std::size_t>(building.number);
        const bool open = number < std::size(openGoods);
        const std::size_t closed = (number - std::size(openGoods)) % std::size(closedGoods);
        const scene::GoodsLook& look = LookOf(looks, open ? openGoods[number] : closedGoods[closed]);
        Object& slot = _valleyScene->AddSlot(building, look);
        if (open) {
            _valleyScene->Open(building.number, look);
            _life->AddAnimals(building.number, look);
            lowest = std::min(lowest, building.at.y);
        }
        const ViewLine* sample = samples.Find(slot.name);
        samples.Fill(slot, *(sample ? sample : samples.Find("slot-closed")), _engine.views);
    }
    _valleyScene->SetFog(true, lowest);
    _life->Start(static_cast<int>(std::size(openGoods)) - 1);
}

}  // namespace app
