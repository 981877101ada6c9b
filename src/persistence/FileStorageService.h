#pragma once

#include "persistence/ILocalStorageService.h"

class Background;
template<class T>
class Newest;

namespace persistence {

// Reads and writes saves without holding up the screen, in the order of the calls.
class FileStorageService final : public ILocalStorageService {
public:
    FileStorageService(Background& background, FileStorageOptions options);

    Promise<std::string> ReadAsync(std::string fileName, SaveFiles::Check check) override;

    // Skips a write that hasn't begun when the next is requested: both promises then end together.
    Promise<bool> WriteAsync(std::string fileName, std::string contents) override;

    void KeepAsRead(std::string fileName) override;
    void KeepServerCopy(std::string fileName, std::string contents) override;
    Promise<> DeleteAllVersions(std::string fileName) override;

    // The paths of all files that ReadAsync may use.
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
    std::shared_ptr<SaveFiles> _files;        // used on the background thread
    std::map<std::string, Writing> _writing;  // by name; emptied by any other request
};

}  // namespace persistence
