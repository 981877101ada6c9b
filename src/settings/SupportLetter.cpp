#include "settings/SupportLetter.h"

#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Folder.h"
#include "engine/device/Localisation.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/SaveGameUtils.h"
#include "shell/GameGlobalConfig.h"
#include "ui/SystemDialogMediator.h"

#include <filesystem>

namespace settings {

std::string SupportLetter::ClientInfo() const {
    return "Version: " + _application.version +
           "\nPlatform: Linux\nCurrentLevel: " + std::to_string(_levels.LevelId()) + "\n";
}

void SupportLetter::Write(const std::string& ids) {
    if (_letter.Pending()) {
        LogInfo("The last letter is still being handed over.");
        return;
    }
    _letter = HandOver(ids);
}

// The copy stays in the player's folder until the next letter: a mail program may read it late.
std::string SupportLetter::Attachment() const {
    const std::filesystem::path save = _globals.GetRawSaveFilePath();
    const Folder folder(save.parent_path().string());
    const std::optional<std::string> contents = folder.Read(save.filename().string());
    const std::string name(persistence::SaveGameUtils::GetFileName());
    if (!contents || !folder.Write(name, persistence::SaveGameUtils::GetEncodedData(*contents))) {
        LogError("Error composing mail message");
        LogError(contents ? "The attachment can't be written." : "There is no save that could be read.");
        return "";
    }
    return (save.parent_path() / name).string();
}

Promise<> SupportLetter::HandOver(std::string ids) {
    const bool isTaken = co_await _device.Compose({.address = _config.uris.supportEMail,
                                                   .subject = _application.name,
                                                   .text = ClientInfo() + ids,
                                                   .attachment = Attachment()});
    if (isTaken) {
        co_return;
    }
    LogError("Cannot compose message - no mail program detected!");
    const std::string terms = "Window/Settings/NoMailDialog/";
    co_await _dialogs.ShowModalDialog(_texts.Translate(terms + "Title"), _texts.Translate(terms + "Text"),
                                      _texts.Translate(terms + "Button"), true);
}

}  // namespace settings

template<>
Type Describe<settings::SupportLetter>() {
    return Class<settings::SupportLetter>("Settings.SupportLetter")
        .Needs<Lifetime, IDevice, Application, shell::GameGlobalConfig, economy::LevelsService,
               persistence::PlayerGlobalsService, Localisation, ui::SystemDialogMediator>();
}
