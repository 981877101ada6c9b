#include "persistence/FileStorageService.h"

#include "engine/device/Background.h"
#include "engine/device/Newest.h"

namespace persistence {

FileStorageService::FileStorageService(Background& background, FileStorageOptions options)
    : _background(background), _files(std::make_shared<SaveFiles>(std::move(options))) {}

// A later write must not overtake this work.
template<class F>
auto FileStorageService::Run(F work) {
    _writing.clear();
    return _background.Run([files = _files, work = std::move(work)] { return work(*files); });
}

Promise<std::string> FileStorageService::ReadAsync(std::string fileName, SaveFiles::Check check) {
    return Run([name = std::move(fileName), check = std::move(check)](SaveFiles& files) {
        return files.Read(name, check);
    });
}

Promise<bool> FileStorageService::WriteAsync(std::string fileName, std::string contents) {
    Writing& writing = _writing[fileName];
    if (!writing.newest) {
        writing.newest = std::make_shared<Newest<std::string>>();
    }
    if (writing.newest->Put(std::move(contents))) {
        writing.written =
            _background.Run([files = _files, name = std::move(fileName), newest = writing.newest] {
                return files->Write(name, newest->Take());
            });
    }
    return writing.written;
}

void FileStorageService::KeepAsRead(std::string fileName) {
    Run([name = std::move(fileName)](SaveFiles& files) { files.KeepAsRead(name); });
}

void FileStorageService::KeepServerCopy(std::string fileName, std::string contents) {
    Run([name = std::move(fileName), contents = std::move(contents)](SaveFiles& files) {
        files.KeepServerCopy(name, contents);
    });
}

Promise<> FileStorageService::DeleteAllVersions(std::string fileName) {
    return Run([name = std::move(fileName)](SaveFiles& files) { files.DeleteAllVersions(name); });
}

}  // namespace persistence
