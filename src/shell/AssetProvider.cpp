#include "shell/AssetProvider.h"

#include "engine/core/Text.h"
#include "engine/device/Document.h"
#include "engine/draw/Kit.h"
#include "engine/stage/Assets.h"

namespace shell {

AssetProvider::AssetProvider(Assets& assets, const Folder& folder, const Kit& kit)
    : _assets(assets), _kit(kit) {
    for (const auto& [sprite, picture] : ReadWordTable(ReadText(folder, "art/sprites.txt"))) {
        _pictures.emplace(ToLower(sprite), picture);
    }
    assets.Register<Sprite>([](std::string_view picture) {
        return std::make_shared<const Sprite>(Sprite{std::string(picture)});
    });
}

void AssetProvider::Preload(std::span<const std::string> keys) {
    for (const std::string& key : keys) {
        _kit.Find(PictureOf(key));
    }
}

void AssetProvider::Unload(std::string_view category) { _assets.Release(category); }

std::shared_ptr<const void> AssetProvider::Find(Kind kind, std::string_view key, std::string_view category) {
    const std::string_view address = kind.id == IdOf<Sprite>() ? PictureOf(key) : key;
    return _assets.Load(kind.id, kind.name, address, category);
}

std::vector<std::string> AssetProvider::KeysOf(std::string_view label) const {
    return _assets.AddressesOf(label);
}

// The case of names doesn't matter. A name that isn't in the table is itself that of a picture.
std::string_view AssetProvider::PictureOf(std::string_view sprite) const {
    const auto known = _pictures.find(ToLower(sprite));
    return known == _pictures.end() ? sprite : known->second;
}

}  // namespace shell
