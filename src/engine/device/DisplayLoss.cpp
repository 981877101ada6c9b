#include "engine/device/DisplayLoss.h"

#include <dlfcn.h>

#include <cstdlib>

namespace {

Callback<void()> work;

int EndProgram(void*) {
    if (const Callback<void()> last = std::move(work)) {
        last();
    }
    std::_Exit(1);  // what is still in use is not taken down
}

}  // namespace

void OnDisplayLoss(Callback<void()> lastWork) {
    work = std::move(lastWork);
    // Only X does this, and not everybody has it.
    using Handler = int (*)(void* display);
    using SetHandler = Handler (*)(Handler);
    if (const auto set = reinterpret_cast<SetHandler>(dlsym(RTLD_DEFAULT, "XSetIOErrorHandler"))) {
        set(EndProgram);
    }
}
