#include "shell/ReskinTypeInfo.h"

#include "engine/core/Text.h"

#include <stdexcept>

namespace shell {

ReskinTypeInfoList ReskinTypeInfo::Get(std::string_view applicationId) {
    const std::string id = ToLower(applicationId);
    if (id.find("zombie") != id.npos) {
        return ReskinTypeInfoList::Zombie;
    }
    if (id.find("farm") != id.npos) {
        return ReskinTypeInfoList::Farm;
    }
    throw std::runtime_error("RESKIN TYPE NOT DEFINED");
}

}  // namespace shell
