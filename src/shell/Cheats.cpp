#include "shell/Cheats.h"

#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Loop.h"
#include "foundation/BuildInfo.h"
#include "shell/Console.h"

#include <algorithm>
#include <iterator>

namespace shell {

Cheats::Cheats(Console& console, Loop& loop, Localisation& texts, const foundation::BuildInfo& build)
    : _loop(loop) {
    for (const std::string& language : texts.Languages()) {
        console.RegisterAction("Set " + language + " localization",
                               [&texts, &language] { texts.Choose(language); });
    }
    console.RegisterVariable({"Internet Enabled ", true});
    console.RegisterVariable({"Disable OnPause", false});
    console.RegisterAction("[+] Increase Speed", [this] { SetSpeed(_currentSpeed + 1); });
    console.RegisterAction("[-] Increase Speed", [this] { SetSpeed(_currentSpeed - 1); });
    console.RegisterAction("Reset Speed", [this] { SetSpeed(defaultSpeed); });
    console.RegisterAction("Get build info", [text = build.ToString(true)] { LogWarning(text); });
}

void Cheats::SetSpeed(int index) {
    _currentSpeed = std::clamp(index, 0, static_cast<int>(std::size(timeScale)) - 1);
    _loop.timeScale = timeScale[_currentSpeed];
}

}  // namespace shell
