#pragma once

namespace tutorial {

// Whoever wants to know how far players get.
class IStatistics {
public:
    virtual void TutorialStep(int step) = 0;

protected:
    ~IStatistics() = default;
};

}  // namespace tutorial
