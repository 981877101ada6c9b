#pragma once

#include "engine/core/Type.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace shell {

// Assets that belong together are loaded under one category and released together.
namespace AssetCategory {
constexpr std::string_view Persistent = "Persistent";  // for the whole run
constexpr std::string_view Level = "Level";
}  // namespace AssetCategory

// A picture as the game's data names it. A missing picture is drawn so that it can't be overlooked.
struct Sprite {
    std::string picture;  // of the art kit
};

// Gives game code the assets that are made from files. They are there immediately, and all callers share the
// same object, which never changes. The game's data itself is in the DefinitionsHolder.
class IAssetProvider {
public:
    virtual ~IAssetProvider() = default;

    // Null when it is missing, which is logged once.
    template<class T>
    std::shared_ptr<const T> Load(std::string_view key,
                                  std::string_view category = AssetCategory::Persistent) {
        return std::static_pointer_cast<const T>(Find({IdOf<T>(), CompilerName<T>()}, key, category));
    }

    // The picture of a sprite: `image.SetPicture(assets.Picture(model.iconName))`.
    std::string Picture(std::string_view sprite) { return Load<Sprite>(sprite)->picture; }

    // All assets with the label, in the label's order.
    template<class T>
    std::vector<std::shared_ptr<const T>> LoadByLabel(std::string_view label,
                                                      std::string_view category = AssetCategory::Persistent) {
        std::vector<std::shared_ptr<const T>> assets;
        for (const std::string& key : KeysOf(label)) {
            assets.push_back(Load<T>(key, category));
        }
        return assets;
    }

    // Reads the art of these sprites now, so that nothing stalls when they are seen for the first time. For
    // the windows of a level Loop::Rehearse does that.
    virtual void Preload(std::span<const std::string> keys) = 0;

    // An asset that is still in use elsewhere stays alive, and Load finds it for as long.
    virtual void Unload(std::string_view category) = 0;

protected:
    struct Kind {
        ClassId id;
        std::string_view name;
    };
    virtual std::shared_ptr<const void> Find(Kind kind, std::string_view key, std::string_view category) = 0;
    virtual std::vector<std::string> KeysOf(std::string_view label) const = 0;
};

}  // namespace shell
