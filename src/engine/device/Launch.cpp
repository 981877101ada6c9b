#include "engine/device/Launch.h"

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
    pid_t program = 0;
    const bool started =
        posix_spawnp(&program, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0;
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
    }).detach();  // an ended program stays until somebody asks
    return true;
}

bool Run(const std::vector<std::string>& words) {
    const pid_t program = Start(words);
    int status = 0;
    return program != 0 && waitpid(program, &status, 0) == program && WIFEXITED(status) &&
           WEXITSTATUS(status) == 0;
}
