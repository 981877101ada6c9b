#pragma once

#include <cstddef>
#include <vector>

// The time that passed since the last frame: as the game counts it, and as the clock on the wall does.
struct StepTime {
    float game = 0;
    float real = 0;
};

// Something that moves objects on the stage, after all rules have had their turn. It enters and leaves its
// list by itself.
class Stepper {
public:
    Stepper(const Stepper&) = delete;
    Stepper& operator=(const Stepper&) = delete;

protected:
    Stepper() = default;
    virtual ~Stepper() { Leave(); }

    void Join(class StepList& list);
    void Leave();

private:
    friend StepList;
    virtual void Step(StepTime time) = 0;
    virtual void ListEnded() {}  // the stage is gone; may destroy this object

    StepList* _list = nullptr;
    std::size_t _index = 0;
};

// Steps its members in the order in which they joined. Those that join during a step wait for the next one.
class StepList {
public:
    ~StepList();
    void Step(StepTime time);

    template<class F>
    void Each(const F& call) const {
        for (std::size_t i = 0; i < _steppers.size(); ++i) {
            if (_steppers[i]) {
                call(*_steppers[i]);
            }
        }
    }

private:
    friend Stepper;
    std::vector<Stepper*> _steppers;  // the places of those that left stay empty until the step ends
    bool _holes = false;
};
