#pragma once

#include "definitions/IReward.h"
#include "foundation/Range.h"

namespace definitions {

// Repairs or rewards profiles after an update of the game, once for each profile.
struct IUpdateCondition {
    using KnownAs = IUpdateCondition;

    virtual ~IUpdateCondition() = default;
    void Visit(Fields& f);

    foundation::Range value;
};
struct LevelCondition final : IUpdateCondition {};  // of the campaign
struct NewVersionCondition final : IUpdateCondition {};
struct PrevVersionCondition final : IUpdateCondition {};

struct IUpdateActionModel {
    using KnownAs = IUpdateActionModel;

    virtual ~IUpdateActionModel() = default;
    virtual std::string ToString() const = 0;
};
struct ResetProfileAction final : IUpdateActionModel {
    std::string ToString() const override { return "ResetProfileAction"; }
};
struct PlayCampaignLevelFromStartAction final : IUpdateActionModel {
    void Visit(Fields& f);
    std::string ToString() const override;

    int levelId = 0;
};
struct SetTutorialCompletedAction final : IUpdateActionModel {
    std::string ToString() const override { return "SetTutorialCompletedAction"; }
};
struct ShowDialogAction final : IUpdateActionModel {
    void Visit(Fields& f);
    std::string ToString() const override { return "ShowDialogAction " + titleTerm + "/" + descTerm; }

    std::string titleTerm;
    std::string descTerm;
};
struct TakeRewardAction final : IUpdateActionModel {
    void Visit(Fields& f);
    std::string ToString() const override;

    Reward reward;
};

struct UpdateVersionModel {
    void Visit(Fields& f);

    int id = 0;
    bool isEnabled = false;
    std::vector<std::shared_ptr<const IUpdateCondition>> conditions;
    std::vector<std::shared_ptr<const IUpdateActionModel>> actions;
};

struct GameUpdateVersionListModel {
    void Visit(Fields& f);

    std::vector<UpdateVersionModel> versions;
};

}  // namespace definitions
