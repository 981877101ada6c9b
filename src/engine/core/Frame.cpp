#include "engine/core/Frame.h"

#include "engine/core/Failure.h"

#include <mutex>
#include <thread>
#include <vector>

namespace {

const std::thread::id mainThread = std::this_thread::get_id();
int frameNumber = 0;

struct Queue {
    std::mutex mutex;
    std::vector<Callback<void()>> calls;
};

Queue& Waiting() {
    static Queue waiting;
    return waiting;
}

std::vector<Callback<void()>> TakeWaiting() {
    const std::lock_guard lock(Waiting().mutex);
    return std::exchange(Waiting().calls, {});
}

}  // namespace

void AtFrameEnd(Callback<void()> call) {
    const std::lock_guard lock(Waiting().mutex);
    Waiting().calls.push_back(std::move(call));
}

bool OnMainThread() { return std::this_thread::get_id() == mainThread; }
int FrameNumber() { return frameNumber; }

void EndFrame() {
    for (std::vector<Callback<void()>> calls = TakeWaiting(); !calls.empty(); calls = TakeWaiting()) {
        for (Callback<void()>& call : calls) {
            Guarded("the end of a frame", call);
        }
    }
    ++frameNumber;
}
