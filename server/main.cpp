#include "server/GameServer.h"
#include "shell/GameGlobalConfig.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

// Serves one program, until that ends: game-server build/release/barnroad
int main(int count, char** arguments) {
    if (count < 2) {
        std::fprintf(stderr, "usage: game-server PROGRAM [ARGUMENTS]\n");
        return 2;
    }
    const auto config = shell::GameGlobalConfig::Load(Folder::Persistent("barnroad"));
    const server::GameServer server(Folder::Persistent("barnroad.server"), 0,
                                    config.platform.applicationSecretProd);
    setenv("BARNROAD_SERVER", server.Address().c_str(), 1);
    pid_t program = 0;
    if (posix_spawn(&program, arguments[1], nullptr, nullptr, arguments + 1, environ) != 0) {
        std::perror(arguments[1]);
        return 1;
    }
    int status = 0;
    waitpid(program, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : 1;
}
