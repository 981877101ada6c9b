#pragma once

namespace tutorial {

// Counts how far players get in the tutorial.
class IStatistics {
public:
    virtual void TutorialStep(int step) = 0;

protected:
    ~IStatistics() = default;
};

}  // namespace tutorial
