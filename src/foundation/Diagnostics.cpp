#include "foundation/Diagnostics.h"

#include "engine/core/Text.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "foundation/BuildInfo.h"

#include <fmt/format.h>

namespace foundation {

namespace {

// The last part of the application's id with "idle" in it: it tells apart games that differ in their looks.
std::string_view ReskinOf(std::string_view applicationId) {
    std::string_view reskin;
    for (const std::string_view part : Split(applicationId, '.')) {
        reskin = part.find("idle") == part.npos ? reskin : part;
    }
    return reskin;
}

std::string Known(int number, std::string_view unit = "") {
    return number > 0 ? fmt::format("{}{}", number, unit) : "";
}

// The lines of each log file about the player's device and its graphics card.
std::string ReportOf(const DeviceFacts& device) {
    const GraphicsFacts& graphics = device.graphics;
    const std::pair<std::string_view, std::string> lines[] = {
        {"DeviceModel", device.model},
        {"DeviceName", device.name},
        {"Operating System", device.system},
        {"Processor Name", device.processor},
        {"Processor Count", Known(device.processors)},
        {"System Memory Size", Known(device.memory, " MB")},
        {"Graphics Device Type", graphics.type},
        {"Graphics Device Name", graphics.name},
        {"Graphics Device Vendor", graphics.vendor},
        {"Graphics Device Version", graphics.version},
        {"Graphics Memory Size", Known(graphics.memory, " MB")},
        {"Graphics Max Cubemap Size", Known(graphics.maxCubemapSize)},
        {"Graphics Max Texture Size", Known(graphics.maxTextureSize)},
    };
    std::string report;
    for (const auto& [label, value] : lines) {
        report += fmt::format("{}: {}\n", label, value);
    }
    return report;
}

}  // namespace

Diagnostics::Diagnostics(const Application& application, std::string_view buildType,
                         const DeviceFacts& device, const IDeviceClock& clock, const Folder& player,
                         const BuildInfo& build)
    : _log(
          {.folder = player, .fileName = fmt::format("Log_{} Build_{}", buildType, ReskinOf(application.id))},
          fmt::format("BuildType: {}Build, Reskin: {}\n{}\n BuildInfo: {}", buildType,
                      ReskinOf(application.id), ReportOf(device), build.ToString(application.development)),
          clock) {
    errors.RegisterProcessor(_logExceptions, 1);
}

}  // namespace foundation
