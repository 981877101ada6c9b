#include "app/FirstScreen.h"

#include "app/Engine.h"
#include "app/FarmLife.h"
#include "app/Samples.h"
#include "engine/device/Document.h"
#include "engine/stage/Button.h"
#include "foundation/SheetImport.h"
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

FirstScreen::FirstScreen(Engine& engine, Scene& scene) : _engine(engine), _scene(scene) {
    ReadDocument(engine.assetFolder, "data/valleys/clover-hill.json", _valley);
    Samples samples(ReadText(engine.assetFolder, "data/first-screen.txt"));
    ShowValley(samples);
    LogMistakes(samples.GetMistakes().All());
    Camera& camera = engine.loop.cameras.world;
    camera.position = {0, std::min(_valley.camera.start.y, _valley.camera.max.y - camera.HalfHeight())};
}

FirstScreen::~FirstScreen() = default;

void FirstScreen::ShowMainScreen() {
    Samples samples(ReadText(_engine.assetFolder, "data/first-screen.txt"));
    samples.Show(*samples.Find("screen"), _scene.ui, _engine.views);
    LogMistakes(samples.GetMistakes().All());
    for (Object* root : {&_scene.world, &_scene.ui}) {
        for (Button* button : root->FindAllInChildren<Button>(Object::Inactive::Include)) {
            button->clicked.Subscribe(button->life, [this] { _engine.sounds.Play("button"); });
        }
    }
}

void FirstScreen::ShowValley(Samples& samples) {
    std::vector<scene::GoodsLook> looks;
    constexpr const char* sheet = "data/goods.csv";
    for (const foundation::RawTableRow& row :
         foundation::RawTable(sheet, ReadText(_engine.assetFolder, sheet)).Rows()) {
        looks.push_back(foundation::LoadObject<scene::GoodsLook>(row, TypeList()));
    }
    _valleyScene = std::make_unique<scene::ValleyScene>(_valley, _engine.views, _scene.world);
    _life = std::make_unique<FarmLife>(_engine, _valley, *_valleyScene);
    float lowest = 0;
    for (const definitions::Valley::Building& building : _valley.buildings) {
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
