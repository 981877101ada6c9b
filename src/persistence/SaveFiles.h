#pragma once

#include "engine/core/Callback.h"
#include "persistence/FileStorageOptions.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace persistence {

// The files that belong to a save of a given name, and what becomes of corrupt ones. Only one thread at a
// time may use them.
//
//     Profile.save             the last write, whole at every moment
//     Profile.save.previous    the write before it
//     Profile-007.save         of an old version of the game; the highest number counts
//     Profile.save.unreadable  set aside when it couldn't be read, in case something can be rescued
//     Profile.save.incomplete  the same, but most of it could be read
//     Profile.save.server      the server's copy, set aside likewise
class SaveFiles {
public:
    enum class Quality { Unusable, Damaged, Whole };
    using Check = Callback<Quality(const std::string& contents)>;

    explicit SaveFiles(FileStorageOptions options) : _options(std::move(options)) {}

    // The contents of the first whole file, or of the first damaged one when none is whole; empty when there
    // is nothing to use. Old versions count only when no newer file is of any use. If there is no file of
    // this name, the files of "Profile" are read, and stay as they are.
    std::string Read(const std::string& name, const Check& check);

    // Logs why it returns false. The previous save is then still there.
    bool Write(const std::string& name, std::string_view contents);

    // Some records of the file could not be loaded: the next write keeps a copy of the file.
    void KeepAsRead(const std::string& name);

    // Sets aside a copy that came from the server.
    void KeepServerCopy(const std::string& name, std::string_view contents);

    void DeleteAllVersions(const std::string& name);

    // The file that would be read first. Any thread may ask.
    std::string PathForRead(const std::string& name) const;

    std::vector<std::string> AllVersions(
        const std::string& name) const;  // the paths of all that Read may use

    // The files left by an old version of the game, where those are read automatically.
    FullSaveGameInfo GetVersionFiles(int version) const;

private:
    struct AsRead {
        std::string file;
        bool keep = false;
    };

    std::string FileOf(const std::string& name) const { return name + "." + _options.saveExt; }
    std::string PathOf(const std::string& file) const { return _options.savesDirectory.Path() + "/" + file; }
    std::string SourceOf(const std::string& name) const;
    std::vector<std::string> Newest(const std::string& name) const;
    std::vector<std::string> OldVersions(const std::string& name) const;
    std::string FileOfVersion(const std::string& name, int version) const;
    bool IsOldVersion(std::string_view file, const std::string& name) const;
    std::string FreeName(const std::string& file) const;
    std::string ReadBest(const std::string& name, const std::vector<std::string>& files, const Check& check,
                         bool isOwn);
    std::pair<std::string, Quality> Look(const std::string& name, const std::string& file,
                                         const Check& check) const;
    void LogTrouble(const std::string& name, const std::string& file, std::string_view trouble) const;

    const FileStorageOptions _options;
    std::map<std::string, AsRead> _asRead;
};

}  // namespace persistence
