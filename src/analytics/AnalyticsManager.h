#pragma once

#include "engine/core/Turns.h"

class Scope;

namespace analytics {

// Connects what happens in a level to AnalyticsController.
class AnalyticsManager final : public IInitialise {
public:
    explicit AnalyticsManager(Scope& scope) : _scope(scope) {}

    void OnInitialise() override;

    // From here on, what changes is the player's doing: their save has been read.
    void InitializeAfterDeserialize();

private:
    Scope& _scope;
};

}  // namespace analytics
