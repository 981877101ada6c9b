#include "server/GameServer.h"
#include "shell/GameGlobalConfig.h"

#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

namespace {

volatile pid_t program = 0;

// Signals go to the program, which saves before it ends.
void PassOn(int signal) {
    if (program > 0) {
        kill(program, signal);
    }
}

}  // namespace

// Serves one program on any free port, until the program ends: game-server build/release/barnroad
int main(int count, char** arguments) {
    if (count < 2) {
        std::fprintf(stderr, "usage: game-server PROGRAM [ARGUMENTS]\n");
        return 2;
    }
    const auto config = shell::GameGlobalConfig::Load(Folder::Persistent("barnroad"));
    const server::GameServer server(Folder::Persistent("barnroad.server"), 0,
                                    config.platform.applicationSecretProd,
                                    Folder::Documents().Read("default_config.json").value_or(""));
    setenv("BARNROAD_SERVER", server.Address().c_str(), 1);
    pid_t started = 0;
    if (posix_spawn(&started, arguments[1], nullptr, nullptr, arguments + 1, environ) != 0) {
        std::perror(arguments[1]);
        return 1;
    }
    program = started;
    for (const int request : {SIGINT, SIGTERM, SIGHUP}) {
        if (signal(request, PassOn) == SIG_IGN) {
            signal(request, SIG_IGN);
        }
    }
    int status = 0;
    waitpid(program, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : 1;
}
