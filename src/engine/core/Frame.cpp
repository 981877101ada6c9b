#include "engine/core/Frame.h"

#include "engine/core/Failure.h"

#include <vector>

namespace {

std::vector<Callback<void()>>& Waiting() {
    static std::vector<Callback<void()>> waiting;
    return waiting;
}

}  // namespace

void AtFrameEnd(Callback<void()> call) { Waiting().push_back(std::move(call)); }

void EndFrame() {
    while (!Waiting().empty()) {
        std::vector<Callback<void()>> calls = std::exchange(Waiting(), {});
        for (Callback<void()>& call : calls) {
            Guarded("the end of a frame", call);
        }
    }
}
