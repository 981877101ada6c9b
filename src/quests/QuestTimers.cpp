#include "quests/QuestTimers.h"

#include "definitions/Quests.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/entity/System.h"
#include "foundation/TimeCheatPrevention.h"
#include "quests/GlobalQuestController.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <fmt/format.h>

namespace quests {

using world::QuestTimer;

void QuestTimers::Start(const definitions::Quest& quest) {
    if (!FindBy(_game.Select<QuestTimer>(), &QuestTimer::questId, quest.id).Alive()) {
        _game.Create().Add<QuestTimer>(quest.id, quest.durationTime, _trustedClock.GetDateTimeUTC());
        LogInfo(
            fmt::format("[GlobalQuestController] Quest timer was created for quest Id = {} time left = {}",
                        quest.id, ToText(quest.durationTime)));
    }
}

void QuestTimers::Stop(int questId) {
    const Entity timer = FindBy(_game.Select<QuestTimer>(), &QuestTimer::questId, questId);
    if (timer.Alive()) {
        timer.Destroy();
    }
}

float QuestTimers::TimeLeft(const QuestTimer& timer) const {
    return timer.durationTimeSec -
           static_cast<float>(_trustedClock.GetSecondsSinceTimeUTC(timer.startTimeUtc));
}

class QuestTimersUpdateSystem final : public System {
public:
    QuestTimersUpdateSystem(world::GameWorld& game, QuestTimers& timers, GlobalQuestController& quests)
        : _running(game.Select<QuestTimer>()), _timers(timers), _quests(quests) {}

    void Execute() override {
        for (const Entity entity : _running) {
            const QuestTimer timer = entity.Get<QuestTimer>();
            const float left = _timers.TimeLeft(timer);
            if (left < 0) {
                LogInfo("[QuestTimersSystem] Quest Id = " + std::to_string(timer.questId) + " is expired!");
                entity.Destroy();
                _quests.InterruptQuest(timer.questId);
            } else {
                _quests.UpdateQuestTimer(timer.questId, left);
            }
        }
    }

private:
    const Group& _running;
    QuestTimers& _timers;
    GlobalQuestController& _quests;
};

}  // namespace quests

using namespace quests;

template<>
Type Describe<QuestTimers>() {
    return Class<QuestTimers>("Quests.QuestTimers")
        .Needs<world::GameWorld, foundation::TimeCheatPrevention>();
}
template<>
Type Describe<QuestTimersUpdateSystem>() {
    return Class<QuestTimersUpdateSystem>("Quests.QuestTimersUpdateSystem")
        .Needs<world::GameWorld, QuestTimers, GlobalQuestController>();
}
