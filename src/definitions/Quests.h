#pragma once

#include "definitions/IReward.h"

#include <span>

class Fields;
struct EnumName;

namespace definitions {

enum class QuestIconType {
    AddManager,
    AddManagers,
    AutomateFarm,
    CollectCards,
    PurchaseFarm,
    CollectHard,
    CollectPie,
    SpendPie,
    CollectSoft,
    UpgradeCard,
    UpgradeFarm,
    UpgradeFarms,
    UpgradeManager,
    AdViews,
    CollectEventPie
};
std::span<const EnumName> NamesOf(QuestIconType);

// The picture of a quest. Quests for a single building may show that building's picture instead.
std::string GetQuestIconName(QuestIconType type, const std::string& viewName = "");

// The goal of a quest. What it watches is defined in quests/, which knows the world.
struct IQuestTrigger {
    using KnownAs = IQuestTrigger;

    virtual ~IQuestTrigger() = default;
};

struct Quest {
    void Visit(Fields& f);

    int id = 0;  // unique in its level
    std::string term;
    std::string titleTerm;
    QuestIconType questIcon{};                          // its picture
    std::shared_ptr<const IQuestTrigger> questTrigger;  // what the player has to do, and how often
    Reward reward;
    float durationTime = 0;  // in seconds; 0 or less: no limit
};

}  // namespace definitions
