#pragma once

namespace definitions {
struct BaseBuildingModel;
}

namespace economy {

// What the economy wants of the notices that are shown one after another.
class INewBuildingNotice {
public:
    virtual void AddToQueue(const definitions::BaseBuildingModel& building) = 0;

protected:
    ~INewBuildingNotice() = default;
};

}  // namespace economy
