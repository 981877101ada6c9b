#pragma once

#include "persistence/ILocalStorageService.h"

#include <map>

namespace persistence {

// Profiles that are given beforehand and can only be read. Nothing uses it yet.
class MemoryStorageService final : public ILocalStorageService {
public:
    void AddFile(std::string name, std::string contents);  // throws when the name is taken

    bool CanWrite() const override { return false; }
    Promise<std::string> ReadAsync(std::string fileName, SaveFiles::Check check) override;
    Promise<bool> WriteAsync(std::string fileName, std::string contents) override;
    void KeepAsRead(std::string) override {}
    void KeepServerCopy(std::string, std::string) override {}
    Promise<> DeleteAllVersions(std::string fileName) override;
    std::string GetFileNameForRead(const std::string&) const override { return ""; }
    std::vector<std::string> GetAllVersions(const std::string& fileName) const override;

private:
    std::map<std::string, std::string> _files;  // by their names in lower case
};

}  // namespace persistence
