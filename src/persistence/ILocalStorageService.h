#pragma once

#include "engine/core/Promise.h"
#include "persistence/SaveFiles.h"

namespace persistence {

// Saves by name. Storages without files ignore the case of names.
class ILocalStorageService {
public:
    virtual ~ILocalStorageService() = default;

    virtual bool CanWrite() const { return true; }

    // The contents of the best copy, with up to 15 zero bytes after them; empty when there is none. The check
    // may run on another thread.
    virtual Promise<std::string> ReadAsync(std::string fileName, SaveFiles::Check check) = 0;

    // False when it failed, which is logged; the previous save is then still there. Throws where CanWrite()
    // is false.
    virtual Promise<bool> WriteAsync(std::string fileName, std::string contents) = 0;

    // Some records of the save could not be loaded: the next write keeps a copy of the old file.
    virtual void KeepAsRead(std::string fileName) = 0;

    // Sets the server's copy aside, in case something in it can be rescued.
    virtual void KeepServerCopy(std::string fileName, std::string contents) = 0;

    virtual Promise<> DeleteAllVersions(std::string fileName) = 0;

    // The path of the file that would be read first; empty where there are no files.
    virtual std::string GetFileNameForRead(const std::string& name) const = 0;
    virtual std::vector<std::string> GetAllVersions(const std::string& fileName) const = 0;
};

}  // namespace persistence
