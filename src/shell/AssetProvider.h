#pragma once

#include "engine/stage/Looks.h"
#include "shell/IAssetProvider.h"

class Assets;
class Folder;
class Kit;

namespace shell {

// Takes everything from the engine's assets, and finds sprites by the names in `art/sprites.txt`.
class AssetProvider final : public IAssetProvider {
public:
    AssetProvider(Assets& assets, const Folder& folder, const Kit& kit);

    void Preload(std::span<const std::string> keys) override;
    void Unload(std::string_view category) override;

private:
    std::shared_ptr<const void> Find(Kind kind, std::string_view key, std::string_view category) override;
    std::vector<std::string> KeysOf(std::string_view label) const override;
    std::string_view PictureOf(std::string_view sprite) const;

    Assets& _assets;
    const Kit& _kit;
    WordTable _pictures;  // by the names of sprites in lower case
};

}  // namespace shell
