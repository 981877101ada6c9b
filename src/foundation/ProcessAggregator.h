#pragma once

#include "foundation/PausableFlow.h"

#include <memory>
#include <string>
#include <vector>

namespace foundation {

// The flows of one owner: each has a name, and all end with the owner. Nothing uses it yet.
class ProcessAggregator {
public:
    explicit ProcessAggregator(Clock& clock) : _clock(clock) {}

    // `start` is the same as for a PausableFlow. The name is for developers.
    template<class F>
    std::shared_ptr<PausableFlow> RegisterCoroutine(std::string name, F start) {
        return Add(std::move(name), std::make_shared<PausableFlow>(_clock, std::move(start)));
    }

    // Calls it in the next frame, or that many frames after it.
    std::shared_ptr<PausableFlow> FireOnNextFrame(Callback<void()> call, int frames = 0);

    // Stops the flow. False when it had already ended or is not one of these.
    bool UnregisterCoroutineProcessor(PausableFlow& flow);
    void Uninit();  // stops all

    std::string GetDebugInfo();  // the name of each that has not ended, line by line

private:
    struct Process {
        std::string name;
        std::shared_ptr<PausableFlow> flow;
    };

    std::shared_ptr<PausableFlow> Add(std::string name, std::shared_ptr<PausableFlow> flow);
    void ForgetEnded();

    Clock& _clock;
    std::vector<Process> _processes;  // in the order of their start
};

}  // namespace foundation
