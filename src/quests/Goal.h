#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Signal.h"
#include "quests/Quantities.h"
#include "quests/Quest.h"

#include <optional>
#include <string>
#include <string_view>

class Localisation;

namespace definitions {
struct IQuestTrigger;
struct TargetTrigger;
}  // namespace definitions

namespace quests {

// Counts how far the player is with the goal of a quest, and notices when it is reached. The amount that it
// started from is saved with the town.
class Goal {
public:
    Goal(const definitions::IQuestTrigger& model, world::GameWorld& game);

    void Start();      // reports the progress at once
    bool IsReached();  // at this moment; doesn't watch for changes

    Signal<const QuestProgress&> progressed;
    Signal<> reached;  // again with each report, as long as the target is met

private:
    template<class Number>
    struct Measure {
        Number counted;
        Number target;

        bool IsMet() const { return counted >= target; }
    };

    std::optional<std::string> Begin();  // the quantity to count, if the goal can be reached at all
    void Report(const Amount& amount);
    template<class Number>
    void Report(const Measure<Number>& measure) const;
    template<class Number>
    Measure<Number> Count(const Number& now);
    template<class Number>
    Number StartValue(const Number& now);

    const definitions::TargetTrigger& _model;
    world::GameWorld& _game;
    const bool _countsFromStart;  // not what was there before
    Lifetime _life;
};

// Whether a goal is reached at this moment.
bool IsReached(const definitions::IQuestTrigger& goal, world::GameWorld& game);

// A text with the goal's target in it, preceded by the name of its building if it has one.
std::string GetTranslation(const definitions::IQuestTrigger& goal, std::string_view term,
                           world::GameWorld& game, const Localisation& texts);

}  // namespace quests
