#pragma once

#include "engine/core/Turns.h"

class Scope;

namespace analytics {

// Connects what happens in a level to AnalyticsController.
class AnalyticsManager final : public IInitialise {
public:
    explicit AnalyticsManager(Scope& scope) : _scope(scope) {}

    void OnInitialise() override;

    // Follows the buildings once the save has been read: from then on, their changes are the player's doing.
    void InitializeAfterDeserialize();

private:
    Scope& _scope;
};

}  // namespace analytics
