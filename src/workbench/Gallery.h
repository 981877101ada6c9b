#pragma once

#include "engine/core/Lifetime.h"
#include "workbench/Samples.h"

#include <string>
#include <string_view>
#include <vector>

struct Scene;

namespace app {
class Engine;
}

namespace workbench {

// Shows single things: a window filled with samples, any view file, or a figure with one of its clips, such
// as `shop-goods`, `FarmSlot`, `Cow` and `Cow/eat`.
class Gallery {
public:
    explicit Gallery(app::Engine& engine);

    std::vector<std::string> Names() const;
    bool Show(std::string_view name);  // false when there is no such thing
    void ShowList();                   // of all names; a tap opens one, the back key leads back

    bool WritePicture(std::string_view name, const std::string& file);
    int WriteAll(const std::string& folder);  // how many could not be written

private:
    Scene& Clear();
    bool ShowSample(std::string_view name, Scene& scene);
    bool ShowFigure(std::string_view name, Scene& scene);

    app::Engine& _engine;
    Samples _samples;
    Lifetime _life;
};

}  // namespace workbench
