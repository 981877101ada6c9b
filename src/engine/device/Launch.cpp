#include "engine/device/Launch.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

bool Launch(const std::vector<std::string>& words) {
    std::vector<char*> arguments;
    for (const std::string& word : words) {
        arguments.push_back(const_cast<char*>(word.c_str()));
    }
    arguments.push_back(nullptr);
    pid_t program = 0;
    if (posix_spawnp(&program, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0) {
        return false;
    }
    std::thread([program] {
        waitpid(program, nullptr, 0);
    }).detach();  // an ended program stays until somebody asks
    return true;
}
