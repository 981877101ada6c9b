#pragma once

class Object;

namespace definitions {
struct IReward;
}

namespace chests {

// Rewards as cards, for notices: filled and with nothing to tap.
class IRewardCards {
public:
    virtual Object* SpawnReward(const definitions::IReward& reward, Object& parent) = 0;  // null: no card

protected:
    ~IRewardCards() = default;
};

}  // namespace chests
