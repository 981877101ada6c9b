#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A folder of the device with everything below it, such as the one the game writes to or its assets. Names
// are relative, with '/' between folders. A name that would lead out of the folder is logged and finds
// nothing, so names from outside need no check of their own. Contents are bytes; a whole file is read or
// written at once.
class Folder {
public:
    // Called after each successful Write, on the thread that wrote the file.
    using Watcher = std::shared_ptr<const Callback<void()>>;

    explicit Folder(std::string path, Watcher watcher = nullptr)
        : _path(std::move(path)), _watcher(std::move(watcher)) {}

    // The player's own data for that application. Other users of the computer can't read it: they could use
    // it to play as this player.
    static Folder Persistent(std::string_view application);
    static Folder Assets();     // beside the program or above it
    static Folder Documents();  // the game's data, beside the program

    const std::string& Path() const { return _path; }
    Folder Inner(std::string_view name) const { return Folder(_path + "/" + std::string(name), _watcher); }

    void Make() const;  // if it is missing, and only for its owner

    bool Has(std::string_view name) const;
    std::optional<DateTime> ChangedAt(std::string_view name) const;

    // Nothing when the file is missing. Other problems are logged.
    std::optional<std::string> Read(std::string_view name) const;

    // The files of one folder in the order of their names, without those of deeper folders.
    std::vector<std::string> List(std::string_view name = "") const;

    // The old file stays whole until the new one is safe on the disk. A file may have only one writer at a
    // time. This and the following functions make the folders they need, and log why they return false.
    bool Write(std::string_view name, std::string_view contents) const;
    bool Append(std::string_view name, std::string_view contents) const;
    bool Rename(std::string_view name, std::string_view newName) const;  // replaces what is there
    bool Remove(std::string_view name) const;                            // also true when there was nothing

    // Replaces what is there. Both names may stand for the same bytes until one is written again, so neither
    // may be appended to.
    bool Copy(std::string_view name, std::string_view copyName) const;

private:
    std::optional<std::string> Locate(std::string_view name) const;

    std::string _path;
    Watcher _watcher;
};
