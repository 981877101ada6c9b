#pragma once

#include "persistence/ILocalStorageService.h"

class Background;
template<class T>
class Newest;

namespace persistence {

// Reads and writes saves without holding up the screen, each after what was asked for before it.
class FileStorageService final : public ILocalStorageService {
public:
    FileStorageService(Background& background, FileStorageOptions options);

    Promise<std::string> ReadAsync(std::string fileName, SaveFiles::Check check) override;

    // A write that hasn't begun when the next is asked for is left out, and ends with that one.
    Promise<bool> WriteAsync(std::string fileName, std::string contents) override;

    void KeepAsRead(std::string fileName) override;
    void KeepServerCopy(std::string fileName, std::string contents) override;
    Promise<> DeleteAllVersions(std::string fileName) override;

    // The paths of all files that could be read.
    std::vector<std::string> GetAllVersions(const std::string& fileName) const override {
        return _files->AllVersions(fileName);
    }

    std::string GetFileNameForRead(const std::string& name) const override {
        return _files->PathForRead(name);
    }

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
