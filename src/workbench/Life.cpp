#include "workbench/Life.h"

#include <algorithm>
#include <utility>

namespace workbench {

namespace {

// Simulated players need no tutorial.
void Arrive(Session& run) {
    while (!run.IsOnFarm()) {
        run.Play(1);
    }
    run.SkipTutorial();
}

}  // namespace

void Live(const Habit& habit, const LifePlan& plan, std::uint64_t seed, Callback<void(const Visit&)> tell) {
    Machine machine;
    const DateTime firstMidnight = machine.clock.Now().Midnight();
    bool isNew = true;
    const auto visit = [&](int day, const VisitTime& time) {
        const DateTime begin =
            firstMidnight + Duration::Seconds(Duration::secondsInHour * (24 * (day - 1) + time.hour));
        machine.clock.Pass(std::max(0., (begin - machine.clock.Now()).TotalSeconds()));
        Session run(machine);
        run.engine.random = Random(seed++);
        run.engine.loop.SetScreen({54, 96});  // small, because nobody looks
        if (std::exchange(isNew, false)) {
            Arrive(run);
        }
        Visitor visitor(run, habit);
        visitor.Play(time.minutes * 60);
        run.Close();
        tell({day, time, visitor.Notes()});
    };
    visit(1, plan.first);
    for (int day = 2; day <= plan.days; ++day) {
        for (const VisitTime& time : plan.visits) {
            visit(day, time);
        }
    }
}

}  // namespace workbench
