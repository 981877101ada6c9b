#include "notices/NoticeParts.h"

#include "engine/motion/Figure.h"
#include "engine/stage/Label.h"

namespace notices {

void ExtraBuildingLevelNoticeView::Visit(Fields& f) {
    f("buildingImage", _buildingImage)("additionalLevelsTxt", _additionalLevelsTxt);
}

void ExtraBuildingLevelNoticeView::SetBuildingImage(std::string_view picture) {
    _buildingImage->SetPicture(picture);
}

void ExtraBuildingLevelNoticeView::SetExtraLevelText(std::string_view text) {
    _additionalLevelsTxt->SetText(text);
}

void AdsBoostNoticeView::Visit(Fields& f) { f("multiplierText", _multiplierText); }

void AdsBoostNoticeView::SetMultiplier(int multiplier) {
    _multiplierText->SetText("x" + std::to_string(multiplier));
}

void TimeRewindFxView::Visit(Fields& f) {
    f("durationText", _durationText)("rewardText", _rewardText)("animation", _animation);
}

void TimeRewindFxView::Enabled() {
    if (_animation) {
        _animation->Play("rewind", false, 0);
    }
}

void TimeRewindFxView::SetDurationLabel(std::string_view duration) { _durationText->SetText(duration); }
void TimeRewindFxView::SetRewardLabel(std::string_view label) { _rewardText->SetText(label); }

}  // namespace notices

template<>
Type Describe<notices::ExtraBuildingLevelNoticeView>() {
    return Class<notices::ExtraBuildingLevelNoticeView>("Notices.ExtraBuildingLevelNoticeView");
}
template<>
Type Describe<notices::AdsBoostNoticeView>() {
    return Class<notices::AdsBoostNoticeView>("Notices.AdsBoostNoticeView");
}
template<>
Type Describe<notices::TimeRewindFxView>() {
    return Class<notices::TimeRewindFxView>("Notices.TimeRewindFxView");
}
