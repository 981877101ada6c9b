#include "engine/device/FolderClaim.h"

#include "engine/device/Folder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

FolderClaim::FolderClaim(const Folder& folder, double seconds) {
    folder.Make();
    _descriptor = open(folder.Path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    using Time = std::chrono::steady_clock;
    const Time::time_point end =
        Time::now() + std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(seconds));
    while (flock(_descriptor, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        if (Time::now() >= end) {
            _granted = false;
            return;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}

FolderClaim::~FolderClaim() {
    if (_descriptor >= 0) {
        close(_descriptor);
    }
}
