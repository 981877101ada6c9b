#include "engine/device/DisplayLoss.h"

#include <dlfcn.h>

#include <cstdlib>

namespace {

Callback<void()> work;

int EndProgram(void*) {
    if (const Callback<void()> last = std::move(work)) {
        last();
    }
    std::_Exit(1);  // without destroying what is still in use
}

// Only X does this, and not every system has it. Returns the previous handler.
template<class Handler>
Handler SetHandler(const char* function, Handler handler) {
    const auto set = reinterpret_cast<Handler (*)(Handler)>(dlsym(RTLD_DEFAULT, function));
    return set ? set(handler) : nullptr;
}

}  // namespace

void OnDisplayLoss(Callback<void()> lastWork) {
    work = std::move(lastWork);
    SetHandler("XSetIOErrorHandler", EndProgram);
}

DisplayMayRefuse::DisplayMayRefuse()
    : _before(SetHandler<Handler>("XSetErrorHandler", [](void*, void*) { return 0; })) {}
DisplayMayRefuse::~DisplayMayRefuse() { SetHandler("XSetErrorHandler", _before); }
