#include "tutorial/GameStates.h"

#include "engine/core/Scope.h"
#include "states/IGameState.h"

const Type* tutorial::FindState(const Scope& scope, definitions::GameStatesEnum state) {
    constexpr std::string_view names[] = {"CoreGameState", "AvailableNextLevelCampaignGameState"};
    return scope.Classes<states::IGameState>().Find(names[static_cast<std::size_t>(state)]);
}
