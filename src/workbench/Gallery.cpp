#include "workbench/Gallery.h"

#include "app/Engine.h"
#include "engine/core/Log.h"
#include "engine/motion/Puppeteer.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

#include <algorithm>

namespace workbench {

namespace {

// The texts, prices and amounts that the gallery shows in windows, where the game would write its own.
constexpr std::string_view samplesFile = "tools/gallery/samples.txt";
constexpr float figureScale = 4;  // how much larger figures are shown than in the valley

std::string ReadSamples() {
    // Only developers have the file: it lies beside the sources, not among the assets.
    return Folder(".").Read(samplesFile).value_or("");
}

}  // namespace

Gallery::Gallery(app::Engine& engine) : _engine(engine), _samples(ReadSamples()) {
    _engine.loop.back.Subscribe(_life, [this] { ShowList(); });
}

std::vector<std::string> Gallery::Names() const {
    std::vector<std::string> names;
    for (const std::string_view sample : _samples.Names()) {
        names.emplace_back(sample);
    }
    for (const std::string_view view : _engine.views.Names()) {
        names.emplace_back(view);
        if (const std::shared_ptr<const ClipFile> clips =
                _engine.assetFolder.Has("views/" + std::string(view) + ".anim")
                    ? _engine.assets.Load<ClipFile>(view, "Gallery")
                    : nullptr) {
            for (const Clip& clip : clips->clips) {
                names.push_back(std::string(view) + "/" + clip.name);
            }
        }
    }
    return names;
}

Scene& Gallery::Clear() {
    Scene& scene = _engine.stage.OpenScene("Gallery", Stage::Load::Alone);
    _engine.loop.cameras.world.position = {};
    return scene;
}

bool Gallery::ShowSample(std::string_view name, Scene& scene) {
    const ViewLine* sample = _samples.Find(name);
    if (!sample) {
        return false;
    }
    // These keys say what lies around the window in the designs. The view doesn't know them.
    ViewLine shown = *sample;
    const std::string* behind = shown.Find("behind");
    const bool dark = !behind || !behind->empty();
    std::erase_if(shown.keys, [](const ViewLine::Key& key) {
        return key.name == "behind" || key.name == "dim" || key.name == "counters";
    });
    if (dark) {
        _engine.views.Instantiate("Sheet", scene.ui, {{"color", "#2B1530A8"}}).place = Place::Fill();
    }
    _samples.Show(shown, scene.ui, _engine.views).SetActive(true);
    return true;
}

bool Gallery::ShowFigure(std::string_view name, Scene& scene) {
    const std::size_t slash = std::min(name.find('/'), name.size());
    const std::string_view view = name.substr(0, slash);
    if (!_engine.views.Find(view)) {
        return false;
    }
    Object& object = _engine.views.Instantiate(view, scene.ui);
    object.SetActive(true);
    const bool small = object.place.size == Vec2() && object.place.lower == object.place.upper;  // no window
    if (object.Find<Puppeteer>()) {
        if (small) {
            object.scale = {figureScale, figureScale};
            object.place.position = {0, -120};
        }
        IClipPlayer* player = object.Find<IClipPlayer>();
        if (player && slash < name.size()) {
            player->PlayClip(name.substr(slash + 1));
        }
    }
    return true;
}

bool Gallery::Show(std::string_view name) {
    Scene& scene = Clear();
    const bool shown = ShowSample(name, scene) || ShowFigure(name, scene);
    for (const std::string& mistake : _samples.GetMistakes().All()) {
        LogOnce(LogLevel::Error, mistake);
    }
    return shown;
}

void Gallery::ShowList() {
    Scene& scene = Clear();
    Object& list = _engine.views.Instantiate("GalleryList", scene.ui);
    Object& content = list.RequireObject("names");
    for (const std::string& name : Names()) {
        Object& entry = _engine.views.Instantiate("GalleryEntry", content, {{"text", name}});
        Button& button = *entry.FindInChildren<Button>();
        button.clicked.Subscribe(button.life, [this, name] { Show(name); });
    }
}

bool Gallery::WritePicture(std::string_view name, const std::string& file) {
    if (!Show(name)) {
        return false;
    }
    for (int frame = 0; frame < 40; ++frame) {
        _engine.loop.Step(1 / 60.f);
    }
    return WritePng(_engine.loop.Picture(), file);
}

int Gallery::WriteAll(const std::string& folder) {
    int failed = 0;
    for (const std::string& name : Names()) {
        std::string file = name;
        std::replace(file.begin(), file.end(), '/', '-');
        failed += !WritePicture(name, folder + "/" + file + ".png");
    }
    return failed;
}

}  // namespace workbench
