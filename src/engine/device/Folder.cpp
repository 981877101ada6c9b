#include "engine/device/Folder.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>

namespace {

namespace fs = std::filesystem;

bool Trouble(std::string_view doing, const std::string& path, int error) {
    LogError(std::string(doing) + " " + path + ": " + std::strerror(error));
    return false;
}

class File {
public:
    File(const std::string& path, int flags) : _descriptor(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
    ~File() { Close(); }
    File(const File&) = delete;

    bool IsOpen() const { return _descriptor >= 0; }
    bool Close() { return close(std::exchange(_descriptor, -1)) == 0; }
    bool Flush() const { return fsync(_descriptor) == 0; }

    bool Write(std::string_view bytes) const {
        while (!bytes.empty()) {
            const ssize_t written = write(_descriptor, bytes.data(), bytes.size());
            if (written < 0 && errno != EINTR) {
                return false;
            }
            bytes.remove_prefix(static_cast<std::size_t>(std::max<ssize_t>(written, 0)));
        }
        return true;
    }

    bool Read(std::string& bytes) const {
        char part[65536];
        for (;;) {
            const ssize_t count = read(_descriptor, part, sizeof part);
            if (count == 0 || (count < 0 && errno != EINTR)) {
                return count == 0;
            }
            bytes.append(part, static_cast<std::size_t>(std::max<ssize_t>(count, 0)));
        }
    }

private:
    int _descriptor;
};

void MakeFolderOf(const std::string& path) { Folder(fs::path(path).parent_path()).Make(); }

std::string Variable(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

fs::path FolderOfProgram() {
    std::error_code error;
    return fs::read_symlink("/proc/self/exe", error).parent_path();
}

}  // namespace

Folder Folder::Persistent(std::string_view application) {
    std::string data = Variable("XDG_DATA_HOME");
    if (data.empty()) {
        data = Variable("HOME") + "/.local/share";
    }
    const Folder folder(data + "/" + std::string(application));
    std::error_code ignored;  // the folder may be missing, or its file system may know no permissions
    fs::permissions(folder.Path(), fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove,
                    ignored);
    return folder;
}

Folder Folder::Documents() { return Folder(FolderOfProgram() / "documents"); }

Folder Folder::Assets() {
    std::error_code error;
    fs::path folder = FolderOfProgram();
    while (!fs::is_directory(folder / "assets", error) && folder.has_relative_path()) {
        folder = folder.parent_path();
    }
    if (!folder.has_relative_path()) {
        LogError("There is no folder \"assets\" beside the program or above it.");
    }
    return Folder(folder / "assets");
}

std::optional<std::string> Folder::Locate(std::string_view name) const {
    const std::vector<std::string_view> parts = Split(name, '/');
    const bool leadsOut = name.starts_with('/') || name.find('\0') != name.npos ||
                          std::find(parts.begin(), parts.end(), "..") != parts.end();
    if (leadsOut) {
        LogError("A file's name must not lead out of its folder: " + std::string(name));
        return std::nullopt;
    }
    return _path + "/" + std::string(name);
}

// If this fails, the step that needs the folder reports why.
void Folder::Make() const {
    if (mkdir(_path.c_str(), S_IRWXU) != 0 && errno == ENOENT && _path.find('/', 1) != _path.npos) {
        MakeFolderOf(_path);
        mkdir(_path.c_str(), S_IRWXU);
    }
}

bool Folder::Has(std::string_view name) const {
    std::error_code error;
    const std::optional<std::string> path = Locate(name);
    return path && fs::is_regular_file(*path, error);
}

std::optional<std::string> Folder::Read(std::string_view name) const {
    const std::optional<std::string> path = Locate(name);
    if (!path) {
        return std::nullopt;
    }
    const File file(*path, O_RDONLY);
    if (!file.IsOpen() && errno == ENOENT) {
        return std::nullopt;
    }
    std::string bytes;
    if (!file.IsOpen() || !file.Read(bytes)) {
        Trouble("Can't read", *path, errno);
        return std::nullopt;
    }
    return bytes;
}

std::vector<std::string> Folder::List(std::string_view name) const {
    std::vector<std::string> names;
    std::error_code error;
    if (const std::optional<std::string> path = Locate(name)) {
        for (fs::directory_iterator entry(*path, error), end; !error && entry != end;
             entry.increment(error)) {
            if (entry->is_regular_file(error)) {
                names.push_back(entry->path().filename());
            }
        }
    }
    std::sort(names.begin(), names.end());
    return names;
}

std::optional<DateTime> Folder::ChangedAt(std::string_view name) const {
    struct stat facts {};
    const std::optional<std::string> path = Locate(name);
    return path && stat(path->c_str(), &facts) == 0 ? std::optional(DateTime::FromUnix(facts.st_mtime))
                                                    : std::nullopt;
}

bool Folder::Write(std::string_view name, std::string_view contents) const {
    const std::optional<std::string> path = Locate(name);
    if (!path) {
        return false;
    }
    MakeFolderOf(*path);
    const std::string aside = *path + ".new";
    File file(aside, O_WRONLY | O_CREAT | O_TRUNC);
    const bool safe = file.IsOpen() && file.Write(contents) && file.Flush() && file.Close();
    if (!safe || rename(aside.c_str(), path->c_str()) != 0) {
        const int error = errno;
        unlink(aside.c_str());
        return Trouble("Can't write", *path, error);
    }
    // Without this the new name may be forgotten when the power fails; the old file would then still be
    // whole.
    File(fs::path(*path).parent_path(), O_RDONLY).Flush();
    if (_watcher) {
        (*_watcher)();
    }
    return true;
}

bool Folder::Append(std::string_view name, std::string_view contents) const {
    const std::optional<std::string> path = Locate(name);
    if (!path) {
        return false;
    }
    MakeFolderOf(*path);
    const File file(*path, O_WRONLY | O_CREAT | O_APPEND);
    return (file.IsOpen() && file.Write(contents)) || Trouble("Can't write", *path, errno);
}

bool Folder::Rename(std::string_view name, std::string_view newName) const {
    const std::optional<std::string> from = Locate(name);
    const std::optional<std::string> to = Locate(newName);
    if (!from || !to) {
        return false;
    }
    MakeFolderOf(*to);
    return rename(from->c_str(), to->c_str()) == 0 || Trouble("Can't rename", *from, errno);
}

bool Folder::Remove(std::string_view name) const {
    const std::optional<std::string> path = Locate(name);
    return path && (unlink(path->c_str()) == 0 || errno == ENOENT || Trouble("Can't remove", *path, errno));
}

bool Folder::Copy(std::string_view name, std::string_view copyName) const {
    const std::optional<std::string> from = Locate(name);
    const std::optional<std::string> to = Locate(copyName);
    if (!from || !to || !Remove(copyName)) {
        return false;
    }
    MakeFolderOf(*to);
    if (link(from->c_str(), to->c_str()) == 0) {
        return true;
    }
    const std::optional<std::string> bytes = Read(name);  // not every file system has hard links
    return bytes && Write(copyName, *bytes);
}
