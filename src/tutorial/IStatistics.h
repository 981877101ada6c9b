#pragma once

namespace tutorial {

// Those who want to know how far players come.
class IStatistics {
public:
    virtual void TutorialStep(int step) = 0;

protected:
    ~IStatistics() = default;
};

}  // namespace tutorial
