#include "engine/stage/Assets.h"

#include "engine/core/Expect.h"
#include "engine/core/Log.h"

std::shared_ptr<const void> Assets::Load(ClassId kind, std::string_view kindName, std::string_view address,
                                         std::string_view category) {
    Entry& entry = _entries[{kind, std::string(address)}];
    std::shared_ptr<const void> asset = entry.asset.lock();
    if (!asset) {
        const auto maker = _makers.find(kind);
        Expect(maker != _makers.end(), "Assets can load only the kinds that were registered.");
        asset = maker->second(address);
        if (!asset) {
            LogOnce(LogLevel::Error, "No " + std::string(kindName) + " \"" + std::string(address) + "\"");
            return nullptr;
        }
        entry.asset = asset;
    }
    entry.held.insert_or_assign(std::string(category), asset);
    return asset;
}

void Assets::Label(std::string_view label, std::vector<std::string> addresses) {
    _labels.insert_or_assign(std::string(label), std::move(addresses));
}

std::vector<std::string> Assets::AddressesOf(std::string_view label) const {
    const auto found = _labels.find(label);
    if (found == _labels.end()) {
        LogOnce(LogLevel::Error, "No assets have the label \"" + std::string(label) + "\"");
        return {};
    }
    return found->second;
}

void Assets::Release(std::string_view category) {
    for (auto entry = _entries.begin(); entry != _entries.end();) {
        if (const auto held = entry->second.held.find(category); held != entry->second.held.end()) {
            entry->second.held.erase(held);
        }
        entry = entry->second.asset.expired() ? _entries.erase(entry) : std::next(entry);
    }
}
