#include "persistence/SaveFiles.h"

#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "persistence/IPersistentStorage.h"
#include "persistence/MakeWay.h"

#include <fmt/format.h>

#include <algorithm>

namespace persistence {

namespace {

const std::string usualName = "Profile";
constexpr std::string_view previous = ".previous";
constexpr std::string_view lastMaxVersionCode = "200";

}  // namespace

std::string SaveFiles::Read(const std::string& wanted, const Check& check) {
    const std::string name = SourceOf(wanted);
    const std::vector<std::string> newest = Newest(name);
    const std::vector<std::string> old = OldVersions(name);
    if (newest.empty() && old.empty()) {
        LogInfo("file not exists: " + name);
    }
    const bool isOwn = name == wanted;
    std::string contents = ReadBest(name, newest, check, isOwn);
    return contents.empty() ? ReadBest(name, old, check, isOwn) : contents;
}

// Files that aren't used are set aside: the next write would otherwise replace a good previous save with a
// bad one. Files of another name stay as they are.
std::string SaveFiles::ReadBest(const std::string& name, const std::vector<std::string>& files,
                                const Check& check, bool isOwn) {
    const auto setAside = [this, isOwn](const std::string& file, const char* ending) {
        if (isOwn) {
            _options.savesDirectory.Rename(file, FreeName(file + ending));
        }
    };
    std::string best;
    AsRead source;
    for (const std::string& file : files) {
        auto [contents, quality] = Look(name, file, check);
        if (quality == Quality::Whole) {
            if (!best.empty()) {
                setAside(source.file, ".incomplete");
            }
            source = {file};
            best = std::move(contents);
            break;
        }
        if (quality == Quality::Damaged && best.empty()) {
            source = {file, true};
            best = std::move(contents);
        } else {
            setAside(file, quality == Quality::Damaged ? ".incomplete" : ".unreadable");
        }
    }
    if (isOwn && !best.empty()) {
        _asRead[name] = source;
    }
    return best;
}

std::pair<std::string, SaveFiles::Quality> SaveFiles::Look(const std::string& name, const std::string& file,
                                                           const Check& check) const {
    LogInfo(name + " Try load data (" + PathOf(file) + ")");
    try {
        const std::optional<std::string> bytes = _options.savesDirectory.Read(file);
        std::string contents = bytes ? _options.storage->Decode(PathOf(file), *bytes) : "";
        const Quality quality = contents.empty() ? Quality::Unusable : check(contents);
        if (quality != Quality::Unusable) {
            return {std::move(contents), quality};
        }
        LogTrouble(name, file, "it holds nothing that can be used");
    } catch (const std::exception& error) {
        LogTrouble(name, file, error.what());
    }
    return {"", Quality::Unusable};
}

bool SaveFiles::Write(const std::string& name, std::string_view contents) {
    Expect(_options.versionHandling != VersionHandling::SaveGameInfo, "Old versions are only read.");
    const Folder& folder = _options.savesDirectory;
    const std::string file = FileOf(name);
    if (const AsRead& read = _asRead[name]; read.keep) {
        folder.Copy(read.file, FreeName(read.file + ".incomplete"));
    } else if (folder.Has(file)) {
        folder.Copy(file, file + std::string(previous));
    }
    _asRead.erase(name);
    const std::string bytes = _options.storage->Encode(contents);
    if (!folder.Write(file, bytes) && !(MakeWay(folder, file) && folder.Write(file, bytes))) {
        LogTrouble(name, file, "it can't be written");
        return false;
    }
    LogInfo("Success save " + name);
    return true;
}

void SaveFiles::KeepAsRead(const std::string& name) {
    _asRead.try_emplace(name, AsRead{FileOf(name)}).first->second.keep = true;
}

void SaveFiles::KeepServerCopy(const std::string& name, std::string_view contents) {
    _options.savesDirectory.Write(FreeName(FileOf(name) + ".server"), _options.storage->Encode(contents));
}

void SaveFiles::DeleteAllVersions(const std::string& name) {
    const std::string newest = FileOf(name);
    for (const std::string& file : _options.savesDirectory.List()) {
        // Copies of a file begin with its name.
        const std::string_view origin = std::string_view(file).substr(0, file.find('.', newest.size()));
        if (origin == newest || IsOldVersion(origin, name)) {
            _options.savesDirectory.Remove(file);
        }
    }
    _asRead.erase(name);
}

// A name that has no save yet begins with that of the usual player.
std::string SaveFiles::SourceOf(const std::string& name) const {
    const bool isNew = _options.versionHandling == VersionHandling::Automatic && Newest(name).empty();
    return isNew && _options.savesDirectory.Has(FileOf(usualName)) ? usualName : name;
}

std::string SaveFiles::PathForRead(const std::string& wanted) const {
    const std::string name = SourceOf(wanted);
    std::vector<std::string> files = Newest(name);
    if (files.empty()) {
        files = OldVersions(name);
    }
    return PathOf(files.empty() ? FileOf(name) : files.front());
}

std::vector<std::string> SaveFiles::AllVersions(const std::string& name) const {
    std::vector<std::string> paths;
    for (const auto& files : {Newest(name), OldVersions(name)}) {
        for (const std::string& file : files) {
            paths.push_back(PathOf(file));
        }
    }
    return paths;
}

FullSaveGameInfo SaveFiles::GetVersionFiles(int version) const {
    FullSaveGameInfo found;
    found.version = version;
    if (_options.versionHandling != VersionHandling::Automatic) {
        return found;
    }
    for (const std::string& file : _options.savesDirectory.List()) {
        const std::string name = file.substr(0, file.rfind('-'));
        if (file == FileOfVersion(name, version)) {
            found.fileNames.push_back(name);
            found.filePaths.push_back(PathOf(file));
        }
    }
    return found;
}

std::vector<std::string> SaveFiles::Newest(const std::string& name) const {
    std::vector<std::string> files = {FileOf(name), FileOf(name) + std::string(previous)};
    if (_options.versionHandling == VersionHandling::SaveGameInfo) {
        const FullSaveGameInfo& info = _options.saveGameInfo;
        const auto inside = std::ranges::find_if(
            info.fileNames, [&name](const std::string& file) { return file.starts_with(name); });
        files.assign(inside != info.fileNames.end(), "");
        for (std::string& file : files) {
            file = FileOfVersion(*inside, info.version);
        }
    }
    std::erase_if(files, [this](const std::string& file) { return !_options.savesDirectory.Has(file); });
    return files;
}

std::string SaveFiles::FileOfVersion(const std::string& name, int version) const {
    return version > 0 ? fmt::format("{}-{:03}.{}", name, version, _options.saveExt) : FileOf(name);
}

// The highest number first.
std::vector<std::string> SaveFiles::OldVersions(const std::string& name) const {
    if (_options.versionHandling != VersionHandling::Automatic) {
        return {};
    }
    std::vector<std::string> files = _options.savesDirectory.List();
    std::erase_if(files, [&](const std::string& file) {
        return !IsOldVersion(file, name) || file.substr(name.size() + 1, 3) > lastMaxVersionCode;
    });
    std::ranges::reverse(files);
    return files;
}

bool SaveFiles::IsOldVersion(std::string_view file, const std::string& name) const {
    return file.size() == FileOf(name).size() + 4 && file.starts_with(name + "-") &&
           file.ends_with("." + _options.saveExt);
}

std::string SaveFiles::FreeName(const std::string& file) const {
    std::string name = file;
    for (int i = 2; _options.savesDirectory.Has(name); ++i) {
        name = file + "-" + std::to_string(i);
    }
    return name;
}

void SaveFiles::LogTrouble(const std::string& name, const std::string& file, std::string_view trouble) const {
    LogError(fmt::format("File {} at path {} generated exception {}.", name, PathOf(file), trouble));
}

}  // namespace persistence
