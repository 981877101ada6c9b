#include "persistence/RemoteLogin.h"

#include "engine/core/Fields.h"
#include "engine/core/Text.h"

#include <fmt/format.h>

namespace persistence {

void RemoteUserId::Visit(Fields& f) { f("Platform", platform)("LoginType", loginType)("Login", login); }

std::string RemoteUserId::ToText() const {
    return fmt::format("[{}: {}/{}]", NameOf(platform), NameOf(loginType), login);
}

void CloudSaveSettings::Visit(Fields& f) {
    f("_maxSaveSizeBytes", maxSaveSizeBytes)("_readOperationTimeoutSec", readOperationTimeoutSec);
    f("_writeOperationTimeoutSec", writeOperationTimeoutSec);
    f("_otherOperationTimeoutSec", otherOperationTimeoutSec)("_storageUrl", storageUrl);
    f("_fileName", fileName)("_uploadIntervalSec", uploadIntervalSec);
    f("_minimalIntervalSec", minimalIntervalSec);
}

}  // namespace persistence
