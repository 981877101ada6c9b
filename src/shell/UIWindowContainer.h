#pragma once

#include "shell/UIWindow.h"

#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace shell {

// All windows that exist, by their exact class and a key. The key tells windows of one class apart, such as
// the columns of offers on the left and on the right; for nearly all it is empty.
class UIWindowContainer {
public:
    void RegisterWindow(UIWindow& window, std::string_view key = "");

    // In the order of their registration. Logs when there is none.
    template<class T>
    std::vector<T*> GetWindows(std::string_view key = "") const {
        std::vector<T*> windows;
        for (UIWindow* window : Find(typeid(T), key)) {
            windows.push_back(static_cast<T*>(window));
        }
        return windows;
    }
    template<class T>
    T* GetWindow(std::string_view key = "") const {
        const std::vector<UIWindow*> windows = Find(typeid(T), key);
        return windows.empty() ? nullptr : static_cast<T*>(windows.front());
    }
    std::vector<UIWindow*> AllWindows() const;

    // Forgets each class and key of which a window was destroyed: a new scene registers all of its own.
    void ClearUnusedWindows();

private:
    using Windows = std::vector<Ref<UIWindow>>;

    std::vector<UIWindow*> Find(const std::type_info& type, std::string_view key) const;

    std::map<std::type_index, std::map<std::string, Windows, std::less<>>> _windows;
};

}  // namespace shell
