#include "engine/device/Launch.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

namespace {

// 0 when it can't be started.
pid_t Start(const std::vector<std::string>& words) {
    std::vector<char*> arguments;
    for (const std::string& word : words) {
        arguments.push_back(const_cast<char*>(word.c_str()));
    }
    arguments.push_back(nullptr);
    // Its complaints, such as about a desktop without timers, don't belong in the player's terminal.
    posix_spawn_file_actions_t quietly;
    posix_spawn_file_actions_init(&quietly);
    posix_spawn_file_actions_addopen(&quietly, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
    pid_t program = 0;
    const bool started =
        posix_spawnp(&program, arguments[0], &quietly, nullptr, arguments.data(), environ) == 0;
    posix_spawn_file_actions_destroy(&quietly);
    return started ? program : 0;
}

}  // namespace

bool Launch(const std::vector<std::string>& words) {
    const pid_t program = Start(words);
    if (program == 0) {
        return false;
    }
    std::thread([program] {
        waitpid(program, nullptr, 0);
    }).detach();  // an ended program lingers until somebody waits for it
    return true;
}

bool Run(const std::vector<std::string>& words) {
    const pid_t program = Start(words);
    int status = 0;
    return program != 0 && waitpid(program, &status, 0) == program && WIFEXITED(status) &&
           WEXITSTATUS(status) == 0;
}
