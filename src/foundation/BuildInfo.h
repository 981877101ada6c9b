#pragma once

#include "engine/core/DateTime.h"

#include <string>
#include <vector>

class Fields;
class Folder;

namespace foundation {

// Which build the player runs, as recorded among the documents when it was built.
struct BuildInfo {
    static BuildInfo Load(const Folder& documents);

    std::string ToString(bool isDevelopmentBuild) const;
    void Visit(Fields& fields);

    DateTime buildTimestamp;
    std::string bundleIdentifier = "Unknown";
    std::string bundleVersion = "Unknown";
    std::string sourceCodeVersion = "Unknown";
    std::string buildJob = "Manual build";
    int buildNumber = -1;
    std::vector<std::string> buildDefines = {"UNKNOWN", "UNKNOWN", "UNKNOWN"};
    std::string milestoneCodename = "Unknown";
};

}  // namespace foundation
