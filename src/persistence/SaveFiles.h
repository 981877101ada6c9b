#pragma once

#include "engine/core/Callback.h"
#include "persistence/FileStorageOptions.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace persistence {

// The files that belong to a save of some name. One thread at a time may use them.
//
//     Profile.save             the last write, whole at every moment
//     Profile.save.previous    the write before it
//     Profile-007.save         of an old version of the game; the highest number counts
//     Profile.save.unreadable  set aside when it was to be read, for those who want to rescue something
//     Profile.save.incomplete  the same, but most of it could be read
class SaveFiles {
public:
    using Check = Callback<bool(const std::string& contents)>;

    explicit SaveFiles(FileStorageOptions options) : _options(std::move(options)) {}

    // The contents of the first file that can be deciphered and passes the check; none when there is none.
    std::string Read(const std::string& name, const Check& usable);

    // Logs why it returns false. The last write is then still there.
    bool Write(const std::string& name, std::string_view contents);

    // Something in the file that was read got lost: the next write keeps a copy of it.
    void KeepAsRead(const std::string& name);

    void DeleteAllVersions(const std::string& name);

    // The file that would be read first. Any thread may ask.
    std::string PathForRead(const std::string& name) const;

private:
    struct AsRead {
        std::string file;
        bool keep = false;
    };

    std::string FileOf(const std::string& name) const { return name + "." + _options.saveExt; }
    std::string PathOf(const std::string& file) const { return _options.savesDirectory.Path() + "/" + file; }
    std::vector<std::string> ToRead(const std::string& name) const;
    std::vector<std::string> OldVersions(const std::string& name) const;
    bool IsOldVersion(std::string_view file, const std::string& name) const;
    std::string FreeName(const std::string& file) const;
    std::string Contents(const std::string& name, const std::string& file, const Check& usable) const;
    void LogTrouble(const std::string& name, const std::string& file, std::string_view trouble) const;

    const FileStorageOptions _options;
    std::map<std::string, AsRead> _asRead;
};

}  // namespace persistence
