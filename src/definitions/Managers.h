#pragma once

#include "definitions/Buildings.h"

namespace definitions {

// The kinds of places that something belongs to. Those of the thematic events are called like the event.
enum class ContentFilterType { None, Default, ThematicEvent, Mistvale, Park, Mistvale_2 };
std::span<const EnumName> NamesOf(ContentFilterType);

struct ManagerLevelModel {
    void Visit(Fields& f);

    int multiplier = 1;        // of the building's income: the manager's strength
    int requiredCards = 0;     // this and the prices are for the step to the next level
    Price price;               // of the promotion, in pies
    int hardPricePerCard = 0;  // gems for a missing card
};

// Somebody or something that multiplies the income of the building of its goods. Level 0 is the one nobody
// has a card of yet.
struct ManagerModel {
    void Visit(Fields& f);

    const ManagerLevelModel& GetCurrentLevelSpec(int level) const;
    const ManagerLevelModel& GetNextLevelSpec(int level) const;  // at the last level the same again
    bool IsLastLevel(int level) const;

    std::string id;
    int sortOrder = 0;                    // his place in the list
    BuildingResourceType resourceType{};  // whose building he helps
    ManagerCardType cardType{};           // a person, an animal or a tool
    std::string iconName;                 // the portrait
    std::string buildingViewName;         // the picture of that building in his window
    std::vector<ContentFilterType> contentFilterTypes;
    std::vector<ManagerLevelModel> levels;
};

// Notices have a text for each kind of card, and one for the animals of barn and station.
std::string TermForCard(std::string_view notice, const ManagerModel& manager);

}  // namespace definitions
