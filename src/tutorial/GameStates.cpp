#include "tutorial/GameStates.h"

#include "states/CoreGameState.h"
#include "towns/AvailableNextLevelCampaignGameState.h"

const Type& tutorial::ClassOf(definitions::GameStatesEnum state) {
    static const Type* const classes[] = {&TypeOf<states::CoreGameState>(),
                                          &TypeOf<towns::AvailableNextLevelCampaignGameState>()};
    return *classes[static_cast<std::size_t>(state)];
}
