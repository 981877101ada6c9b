#include "persistence/MemoryStorageService.h"

#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace persistence {

void MemoryStorageService::AddFile(std::string name, std::string contents) {
    const bool isNew = _files.emplace(ToLower(name), std::move(contents)).second;
    Expect(isNew, "A profile in memory has one name.");
}

Promise<std::string> MemoryStorageService::ReadAsync(std::string fileName, SaveFiles::Check check) {
    // As SaveFiles logs it, with the name in place of a path.
    LogInfo(fileName + " Try load data (" + fileName + ")");
    const auto file = _files.find(ToLower(fileName));
    if (file == _files.end()) {
        LogInfo("file not exists: " + fileName);
        return std::string();
    }
    return check(file->second) == SaveFiles::Quality::Unusable ? std::string() : file->second;
}

Promise<bool> MemoryStorageService::WriteAsync(std::string, std::string) {
    Fail("MemoryStorageService: Cannot write to read-only storage!");
}

Promise<> MemoryStorageService::DeleteAllVersions(std::string fileName) {
    _files.erase(ToLower(fileName));
    return {};
}

std::vector<std::string> MemoryStorageService::GetAllVersions(const std::string& fileName) const {
    return _files.contains(ToLower(fileName)) ? std::vector{fileName} : std::vector<std::string>();
}

}  // namespace persistence
