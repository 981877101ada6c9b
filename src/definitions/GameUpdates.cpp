#include "definitions/GameUpdates.h"

#include "engine/core/Fields.h"

using namespace definitions;

void IUpdateCondition::Visit(Fields& f) { f("_value", value); }

void PlayCampaignLevelFromStartAction::Visit(Fields& f) { f("_levelId", levelId); }
std::string PlayCampaignLevelFromStartAction::ToString() const {
    return "PlayCampaignLevelFromStartAction #" + std::to_string(levelId);
}

void ShowDialogAction::Visit(Fields& f) { f("_titleTerm", titleTerm)("_descTerm", descTerm); }

void TakeRewardAction::Visit(Fields& f) { f("_reward", reward); }
std::string TakeRewardAction::ToString() const {
    return "TakeRewardAction " + (reward ? reward->ToString() : "");
}

void UpdateVersionModel::Visit(Fields& f) {
    f("_id", id)("_isEnabled", isEnabled)("_conditions", conditions)("_actions", actions);
}

void GameUpdateVersionListModel::Visit(Fields& f) { f("_versions", versions); }

template<>
Type Describe<LevelCondition>() {
    return Class<LevelCondition>("Models.GameUpdate.LevelCondition");
}
template<>
Type Describe<NewVersionCondition>() {
    return Class<NewVersionCondition>("Models.GameUpdate.NewVersionCondition");
}
template<>
Type Describe<PrevVersionCondition>() {
    return Class<PrevVersionCondition>("Models.GameUpdate.PrevVersionCondition");
}
template<>
Type Describe<ResetProfileAction>() {
    return Class<ResetProfileAction>("Models.GameUpdate.ResetProfileAction");
}
template<>
Type Describe<PlayCampaignLevelFromStartAction>() {
    return Class<PlayCampaignLevelFromStartAction>("Models.GameUpdate.PlayCampaignLevelFromStartAction");
}
template<>
Type Describe<SetTutorialCompletedAction>() {
    return Class<SetTutorialCompletedAction>("Models.GameUpdate.SetTutorialCompletedAction");
}
template<>
Type Describe<ShowDialogAction>() {
    return Class<ShowDialogAction>("Models.GameUpdate.ShowDialogAction");
}
template<>
Type Describe<TakeRewardAction>() {
    return Class<TakeRewardAction>("Models.GameUpdate.TakeRewardAction");
}
