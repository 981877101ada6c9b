#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <string_view>

namespace ui {

// The tabs of the shop that other screens lead to.
namespace ShopCategory {
constexpr std::string_view timeRewind = "TimeRewind";
constexpr std::string_view hard = "Hard";
constexpr std::string_view pie = "Pie";
}  // namespace ShopCategory

// The screens of a level, for counters and notices.
class IScreens {
public:
    virtual ~IScreens() = default;

    virtual bool ShowsFarm() const = 0;       // itself, with no other screen, window, scene or pause over it
    virtual Promise<> FarmShown() const = 0;  // done when the farm is first shown in this town
    virtual bool OpensChest() const = 0;      // or will, as soon as it can
    virtual void OpenShop(std::string_view category) = 0;
    virtual bool ShopSells(std::string_view category) const = 0;  // else nobody is sent there

    Signal<> changing;  // before another screen is shown
    Signal<> changed;
    Signal<> pauseChanged;  // what lies over the screens: an absence, a pause, a daily gift
    Signal<> hidingWindows;
};

}  // namespace ui
