#pragma once

#include "engine/core/Promise.h"
#include "persistence/SaveFiles.h"

namespace persistence {

// Saves by their names, whose letters may have any case where they aren't files.
class ILocalStorageService {
public:
    virtual ~ILocalStorageService() = default;

    virtual bool CanWrite() const { return true; }

    // The contents of the best copy, with up to 15 zero bytes after them; nothing when there is none. The
    // check may run on another thread.
    virtual Promise<std::string> ReadAsync(std::string fileName, SaveFiles::Check check) = 0;

    // False when it failed, which was logged. The last write is then still there. Where CanWrite() is false
    // it throws.
    virtual Promise<bool> WriteAsync(std::string fileName, std::string contents) = 0;

    // Something in what was read got lost: the next write keeps a copy of it.
    virtual void KeepAsRead(std::string fileName) = 0;

    // Sets a copy of the server's aside for those who want to rescue something.
    virtual void KeepServerCopy(std::string fileName, std::string contents) = 0;

    virtual Promise<> DeleteAllVersions(std::string fileName) = 0;

    // The path of the file that would be read first; empty where there are no files.
    virtual std::string GetFileNameForRead(const std::string& name) const = 0;
    virtual std::vector<std::string> GetAllVersions(const std::string& fileName) const = 0;
};

}  // namespace persistence
