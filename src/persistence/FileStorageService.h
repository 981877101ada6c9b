#pragma once

#include "engine/core/Promise.h"
#include "persistence/SaveFiles.h"

class Background;

namespace persistence {

// Reads and writes saves without holding up the screen, each after what was asked for before it.
class FileStorageService {
public:
    FileStorageService(Background& background, FileStorageOptions options);

    // The contents of the newest file that can be read and passes the check, with up to 15 zero bytes after
    // them; nothing when there is none. The check runs on another thread.
    Promise<std::string> ReadAsync(std::string fileName, SaveFiles::Check usable);

    // False when it failed, which was logged. The last write is then still there.
    Promise<bool> WriteAsync(std::string fileName, std::string contents);

    // Something in the file that was read got lost: the next write keeps a copy of it.
    void KeepAsRead(std::string fileName);

    Promise<> DeleteAllVersions(std::string fileName);

    // The path of the file that would be read first.
    std::string GetFileNameForRead(const std::string& name) const { return _files->PathForRead(name); }

private:
    Background& _background;
    std::shared_ptr<SaveFiles> _files;  // used by the other thread
};

}  // namespace persistence
