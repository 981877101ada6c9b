#include "settings/SupportFacts.h"

#include "engine/device/Application.h"
#include "engine/device/Localisation.h"
#include "persistence/IAuthController.h"
#include "settings/IPlatformIds.h"
#include "settings/SettingsView.h"
#include "shell/GameGlobalConfig.h"

namespace settings {

std::string SupportFacts::Ids() const {
    std::string ids;
    if (!_config.IsGeneralBuild()) {
        return ids;
    }
    if (_account.UserId() > 0) {
        ids = _texts.Translate("Window/Settings/UserId", {std::to_string(_account.UserId())}) + "\n";
    }
    if (const std::string id = _platform ? _platform->AttributionId() : ""; !id.empty()) {
        ids += "AF ID: " + id + "\n";
    }
    return ids;
}

void SupportFacts::Show(SettingsView& view) {
    Write(view);
    _texts.changed.Subscribe(_shown.Begin(view.life), [this, &view] { Write(view); });
}

void SupportFacts::Write(SettingsView& view) const {
    view.SetVersion(_application.version);
    view.SetIds(Ids());
    view.SetPlayerId(_platform ? _platform->PlayerId() : "");

    constexpr std::string_view between = "__";
    const std::string calver = _platform ? _platform->ConfigCalver() : "";
    const std::size_t end = calver.find(between);
    view.SetConfigCalver(calver.substr(0, end));
    view.SetABBlockUuid(end == calver.npos ? "" : calver.substr(end + between.size()));
}

}  // namespace settings

template<>
Type Describe<settings::SupportFacts>() {
    return Class<settings::SupportFacts>("Settings.SupportFacts")
        .Needs<persistence::IAuthController, shell::GameGlobalConfig, Application, Localisation,
               Maybe<settings::IPlatformIds>>();
}
