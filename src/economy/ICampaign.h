#pragma once

#include <vector>

namespace definitions {
struct LevelModel;
}

namespace economy {

// What the economy needs from the campaign: its cities in order, and the one that the player has reached.
class ICampaign {
public:
    virtual const std::vector<const definitions::LevelModel*>& CampaignLevels() const = 0;
    virtual int CampaignLevelIndex() const = 0;

protected:
    ~ICampaign() = default;
};

}  // namespace economy
