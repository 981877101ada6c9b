#include "scene/Prefab.h"

#include "engine/core/Text.h"
#include "engine/device/Document.h"
#include "engine/stage/Assets.h"

#include <map>

// One prefab in each line, written like a line of a view file: `cow_farm@summer Farm building=farm-cow`.
void scene::RegisterPrefabs(Assets& assets, const Folder& folder) {
    Mistakes mistakes;
    std::map<std::string, std::shared_ptr<const Prefab>, std::less<>> prefabs;
    const std::string text = ReadText(folder, "views/prefabs.txt");
    for (const std::string_view line : Split(text, '\n')) {
        const ViewLine prefab = ParseView("prefabs", line, mistakes).top;
        prefabs[prefab.kind] = std::make_shared<const Prefab>(Prefab{prefab.name, prefab.keys});
    }
    LogMistakes(mistakes.All());
    assets.Register<Prefab>([prefabs = std::move(prefabs)](std::string_view address) {
        const auto found = prefabs.find(address);
        return found == prefabs.end() ? nullptr : found->second;
    });
}
