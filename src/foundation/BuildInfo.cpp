#include "foundation/BuildInfo.h"

#include "engine/device/Document.h"
#include "engine/device/Folder.h"

#include <fmt/format.h>

namespace foundation {

BuildInfo BuildInfo::Load(const Folder& documents) {
    constexpr std::string_view name = "BuildInfo.json";
    BuildInfo info;
    if (documents.Has(name)) {
        ReadDocument(documents, name, info);
    }
    return info;
}

std::string BuildInfo::ToString(bool isDevelopmentBuild) const {
    return "BundleIdentifier: " + bundleIdentifier +      //
           "\nBundleVersion: " + bundleVersion +          //
           "\nSourceCodeVersion: " + sourceCodeVersion +  //
           "\nBuildJob: " + buildJob +                    //
           "\nIsDevelopmentBuild: " + (isDevelopmentBuild ? "True" : "False") +
           "\nBuildNumber: " + std::to_string(buildNumber) +  //
           "\nBuildDefines: " + fmt::format("{}", fmt::join(buildDefines, ", ")) +
           "\nMilestoneCodename: " + milestoneCodename;
}

void BuildInfo::Visit(Fields& f) {
    f("BuildTimestamp", buildTimestamp)("BundleIdentifier", bundleIdentifier)("BundleVersion", bundleVersion);
    f("SourceCodeVersion", sourceCodeVersion)("BuildJob", buildJob)("BuildNumber", buildNumber);
    f("BuildDefines", buildDefines)("MilestoneCodename", milestoneCodename);
}

}  // namespace foundation
