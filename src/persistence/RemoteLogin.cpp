#include "persistence/RemoteLogin.h"

#include "engine/core/Fields.h"
#include "engine/core/Text.h"

namespace persistence {

void RemoteUserId::Visit(Fields& f) { f("Platform", platform)("LoginType", loginType)("Login", login); }

std::string RemoteUserId::ToText() const {
    return Fill("[{0}: {1}/{2}]", {NameOf(platform), NameOf(loginType), login});
}

void CloudSaveSettings::Visit(Fields& f) {
    f("_maxSaveSizeBytes", maxSaveSizeBytes)("_readOperationTimeoutSec", readOperationTimeoutSec);
    f("_writeOperationTimeoutSec", writeOperationTimeoutSec);
    f("_otherOperationTimeoutSec", otherOperationTimeoutSec)("_storageUrl", storageUrl);
    f("_fileName", fileName)("_uploadIntervalSec", uploadIntervalSec);
    f("_minimalIntervalSec", minimalIntervalSec);
}

}  // namespace persistence
