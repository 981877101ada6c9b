#pragma once

#include "quests/Goal.h"
#include "quests/Quest.h"

#include <optional>

class Localisation;

namespace quests {

// A quest of the town: completed as soon as its goal is reached, unless its time runs out first.
class LevelQuest final : public Quest {
public:
    LevelQuest(const definitions::Quest& model, world::GameWorld& game, const Localisation& texts);

    void Start();  // it may be completed at once
    bool IsStarted() const { return _isStarted; }
    void Complete();
    void Interrupt();

    const definitions::Quest& Model() const override { return _model; }
    std::string Title() const override;
    std::string Description() const override;
    bool IsCompleted() const override { return _isCompleted; }
    bool IsInterrupted() const override { return _isInterrupted; }
    const QuestProgress& Progress() const override { return _progress; }

private:
    std::string Translate(const std::string& term) const;

    const definitions::Quest& _model;
    world::GameWorld& _game;
    const Localisation& _texts;
    std::optional<Goal> _goal;  // without one, others call `Complete`
    QuestProgress _progress;
    bool _isStarted = false;
    bool _isCompleted = false;
    bool _isInterrupted = false;
    Lifetime _life;
};

}  // namespace quests
