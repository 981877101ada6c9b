#pragma once

#include <memory>
#include <string>
#include <vector>

namespace definitions {

// What a player gets.
struct IReward {
    using KnownAs = IReward;

    virtual ~IReward() = default;

    virtual std::string ViewId() const { return ""; }  // the picture in notices and lists
    virtual std::string ToString() const;              // for logs
};
using Reward = std::shared_ptr<const IReward>;
using RewardList = std::vector<Reward>;

// The asset name of a reward's picture. A chest's ViewId alone names its animated figure.
std::string PictureNameOf(const IReward& reward);

// Lets a list show several rewards of one kind in one row. Only rewards of the same kind can be added.
struct IAddable {
    virtual Reward GetAddition(const IReward& other) const = 0;

protected:
    ~IAddable() = default;
};

struct IAnalyticsItem {
    virtual std::string ToAnalyticsString() const = 0;

protected:
    ~IAnalyticsItem() = default;
};

struct ITitledRewardNotice {
    virtual const std::string& TitleTerm() const = 0;

protected:
    ~ITitledRewardNotice() = default;
};

// Has its own button on the main screen while it is on offer.
struct IMainScreenOffer {
    virtual const std::string& OfferIconId() const = 0;

protected:
    ~IMainScreenOffer() = default;
};

struct IRewardWithViewTag {
    virtual const std::string& ViewTag() const = 0;

protected:
    ~IRewardWithViewTag() = default;
};

// How a reward is handed over. They can be combined.
enum class RewardViewOptions { Default = 0, DisableNotify = 2, ShowAds = 4 };
constexpr RewardViewOptions operator|(RewardViewOptions a, RewardViewOptions b) {
    return static_cast<RewardViewOptions>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(RewardViewOptions options, RewardViewOptions wanted) {
    return (static_cast<int>(options) & static_cast<int>(wanted)) != 0;
}

}  // namespace definitions
