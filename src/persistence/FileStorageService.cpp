#include "persistence/FileStorageService.h"

#include "engine/device/Background.h"

namespace persistence {

FileStorageService::FileStorageService(Background& background, FileStorageOptions options)
    : _background(background), _files(std::make_shared<SaveFiles>(std::move(options))) {}

Promise<std::string> FileStorageService::ReadAsync(std::string fileName, SaveFiles::Check usable) {
    return _background.Run([files = _files, name = std::move(fileName), usable = std::move(usable)] {
        return files->Read(name, usable);
    });
}

Promise<bool> FileStorageService::WriteAsync(std::string fileName, std::string contents) {
    return _background.Run([files = _files, name = std::move(fileName), contents = std::move(contents)] {
        return files->Write(name, contents);
    });
}

void FileStorageService::KeepAsRead(std::string fileName) {
    _background.Run([files = _files, name = std::move(fileName)] { files->KeepAsRead(name); });
}

Promise<> FileStorageService::DeleteAllVersions(std::string fileName) {
    return _background.Run([files = _files, name = std::move(fileName)] { files->DeleteAllVersions(name); });
}

}  // namespace persistence
