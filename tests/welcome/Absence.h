#pragma once

#include "../economy/Level.h"
#include "economy/BuildingParamController.h"
#include "engine/device/Device.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/TempFolder.h"
#include "engine/device/Web.h"
#include "foundation/TimeCheatPrevention.h"
#include "welcome/WelcomeBackEcsController.h"
#include "world/Player.h"

namespace economy {

// Time that passes while a level is closed.
class Absence : TempFolder {
public:
    std::shared_ptr<const world::UnclaimedIncome> Pass(Level& level, double seconds) {
        level.game.Replace<world::MissionSerializationTime>(_time.GetDateTimeUTC());
        level.game.Replace<world::GlobalSerializationTime>(_time.GetDateTimeUTC());
        _device.sinceBoot += seconds;
        welcome::WelcomeBackEcsController welcome(level.game, level.Get<world::EcsRunner>(), _time,
                                                  level.Get<shell::DefinitionsHolder>(),
                                                  level.Get<BuildingParamController>());
        welcome.CalculateGlobalTimers();
        return welcome.Calculate();
    }

private:
    FakeDeviceClock _device;
    Clock _clock;
    Background _background;
    Preferences _preferences{folder, _background, _clock};
    Device _phone{folder};
    Web _web;
    foundation::TimeCheatPrevention _time{_device, _preferences, _phone, _web, _clock};
};

}  // namespace economy
