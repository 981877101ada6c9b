#pragma once

#include "engine/core/Promise.h"
#include "persistence/SaveFiles.h"

class Background;
template<class T>
class Newest;

namespace persistence {

// Reads and writes saves without holding up the screen, each after what was asked for before it.
class FileStorageService {
public:
    FileStorageService(Background& background, FileStorageOptions options);

    // The contents of the best file, with up to 15 zero bytes after them; nothing when there is none. The
    // check runs on another thread.
    Promise<std::string> ReadAsync(std::string fileName, SaveFiles::Check check);

    // False when it failed, which was logged. The last write is then still there. A write that hasn't begun
    // when the next is asked for is left out, and ends with that one.
    Promise<bool> WriteAsync(std::string fileName, std::string contents);

    // Something in the file that was read got lost: the next write keeps a copy of it.
    void KeepAsRead(std::string fileName);

    void KeepServerCopy(std::string fileName, std::string contents);

    Promise<> DeleteAllVersions(std::string fileName);

    // The path of the file that would be read first.
    std::string GetFileNameForRead(const std::string& name) const { return _files->PathForRead(name); }

private:
    struct Writing {
        std::shared_ptr<Newest<std::string>> newest;
        Promise<bool> written = false;
    };

    template<class F>
    auto Run(F work);

    Background& _background;
    std::shared_ptr<SaveFiles> _files;        // used by the other thread
    std::map<std::string, Writing> _writing;  // by the names; nothing else was asked for since
};

}  // namespace persistence
