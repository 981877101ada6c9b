#pragma once

#include "foundation/PausableFlow.h"

#include <memory>
#include <string>
#include <vector>

namespace foundation {

// The flows of one owner, which can be told apart and end with him.
class ProcessAggregator {
public:
    explicit ProcessAggregator(Clock& clock) : _clock(clock) {}

    // The start is that of a PausableFlow. The name is for developers.
    template<class F>
    std::shared_ptr<PausableFlow> RegisterCoroutine(std::string name, F start) {
        return Add(std::move(name), std::make_shared<PausableFlow>(_clock, std::move(start)));
    }

    // In the next frame, or so many later.
    std::shared_ptr<PausableFlow> FireOnNextFrame(Callback<void()> call, int frames = 0);

    // Stops it. False when it had ended or was none of these.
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
