#pragma once

#include <vector>

namespace definitions {
struct LevelModel;
}

namespace economy {

// What the economy wants of the campaign: its cities in their order, and the one that the player has come to.
class ICampaign {
public:
    virtual const std::vector<const definitions::LevelModel*>& CampaignLevels() const = 0;
    virtual int CampaignLevelIndex() const = 0;

protected:
    ~ICampaign() = default;
};

}  // namespace economy
