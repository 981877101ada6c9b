#pragma once

#include "definitions/Buildings.h"

namespace definitions {

// The kinds of towns that something belongs to. Those of thematic events are named after the event.
enum class ContentFilterType { None, Default, ThematicEvent, Mistvale, Park, Mistvale_2 };
std::span<const EnumName> NamesOf(ContentFilterType);

struct ManagerLevelModel {
    void Visit(Fields& f);

    int multiplier = 1;        // of the building's income: the manager's strength
    int requiredCards = 0;     // this and the prices below are for reaching the next level
    Price price;               // of the promotion, in pies
    int hardPricePerCard = 0;  // gems for a missing card
};

// A person, animal or tool that multiplies the income of its building. At level 0 the player has no card yet.
struct ManagerModel {
    void Visit(Fields& f);

    const ManagerLevelModel& GetCurrentLevelSpec(int level) const;
    const ManagerLevelModel& GetNextLevelSpec(int level) const;  // at the last level, that one again
    bool IsLastLevel(int level) const;

    std::string id;
    int sortOrder = 0;                    // the place in the list
    BuildingResourceType resourceType{};  // the goods of its building
    ManagerCardType cardType{};           // a person, an animal or a tool
    std::string iconName;                 // the portrait
    std::string buildingViewName;         // the picture of that building in the manager's window
    std::vector<ContentFilterType> contentFilterTypes;
    std::vector<ManagerLevelModel> levels;
};

// Notices have a text for each kind of card, and one for the animals of barn and station.
std::string TermForCard(std::string_view notice, const ManagerModel& manager);

}  // namespace definitions
