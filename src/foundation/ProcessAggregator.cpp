#include "foundation/ProcessAggregator.h"

namespace foundation {

namespace {

Promise<> Fire(Lifetime&, Clock& clock, int frames, Callback<void()> call) {
    co_await clock.Frames(frames);
    call();
}

}  // namespace

std::shared_ptr<PausableFlow> ProcessAggregator::FireOnNextFrame(Callback<void()> call, int frames) {
    return RegisterCoroutine("FireOnNextFrame", [&](Lifetime& life, Clock& clock) {
        return Fire(life, clock, frames + 1, std::move(call));
    });
}

bool ProcessAggregator::UnregisterCoroutineProcessor(PausableFlow& flow) {
    ForgetEnded();
    flow.Stop();
    const std::size_t before = _processes.size();
    ForgetEnded();
    return _processes.size() < before;
}

void ProcessAggregator::Uninit() {
    for (const Process& process : std::exchange(_processes, {})) {
        process.flow->Stop();
    }
}

std::string ProcessAggregator::GetDebugInfo() {
    ForgetEnded();
    std::string info;
    for (const Process& process : _processes) {
        info += process.name + "\n";
    }
    return info;
}

std::shared_ptr<PausableFlow> ProcessAggregator::Add(std::string name, std::shared_ptr<PausableFlow> flow) {
    ForgetEnded();
    _processes.push_back({std::move(name), flow});
    return flow;
}

void ProcessAggregator::ForgetEnded() {
    std::erase_if(_processes,
                  [](const Process& process) { return process.flow->State() == CoroutineState::Completed; });
}

}  // namespace foundation
