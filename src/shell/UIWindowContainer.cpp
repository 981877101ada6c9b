#include "shell/UIWindowContainer.h"

#include "engine/core/Log.h"
#include "engine/core/Type.h"

#include <algorithm>

namespace shell {

namespace {

void AddLiving(const std::vector<Ref<UIWindow>>& windows, std::vector<UIWindow*>& living) {
    for (const Ref<UIWindow>& window : windows) {
        if (window) {
            living.push_back(window.Get());
        }
    }
}

}  // namespace

void UIWindowContainer::RegisterWindow(UIWindow& window, std::string_view key) {
    _windows[typeid(window)][std::string(key)].emplace_back(window);
}

std::vector<UIWindow*> UIWindowContainer::Find(const std::type_info& type, std::string_view key) const {
    const auto keys = _windows.find(type);
    if (keys == _windows.end()) {
        LogError("Key not found: type: " + ShortNameOf(type));
        return {};
    }
    const auto windows = keys->second.find(key);
    if (windows == keys->second.end()) {
        LogError("Key not found: type: " + ShortNameOf(type) + "; key: '" + std::string(key) + "'");
        return {};
    }
    std::vector<UIWindow*> living;
    AddLiving(windows->second, living);
    return living;
}

std::vector<UIWindow*> UIWindowContainer::AllWindows() const {
    std::vector<UIWindow*> all;
    for (const auto& [type, keys] : _windows) {
        for (const auto& [key, windows] : keys) {
            AddLiving(windows, all);
        }
    }
    return all;
}

void UIWindowContainer::ClearUnusedWindows() {
    for (auto& [type, keys] : _windows) {
        std::erase_if(keys, [](const auto& entry) {
            const Windows& windows = entry.second;
            return std::any_of(windows.begin(), windows.end(), [](const Ref<UIWindow>& one) { return !one; });
        });
    }
}

}  // namespace shell

template<>
Type Describe<shell::UIWindowContainer>() {
    return Class<shell::UIWindowContainer>("Shell.UIWindowContainer");
}
