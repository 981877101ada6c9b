#pragma once

#include "engine/stage/ViewFiller.h"

#include <string_view>

class Fields;
class Figure;
class Graphic;
class Label;

// Views that stand in the notice of a reward in place of a picture.
namespace notices {

class ExtraBuildingLevelNoticeView final : public Component {
public:
    void Visit(Fields& f);

    void SetBuildingImage(std::string_view picture);
    void SetExtraLevelText(std::string_view text);

private:
    Ref<Graphic> _buildingImage;
    Ref<Label> _additionalLevelsTxt;
};

class AdsBoostNoticeView final : public Component {
public:
    void Visit(Fields& f);

    void SetMultiplier(int multiplier);

private:
    Ref<Label> _multiplierText;
};

class TimeRewindFxView final : public Component {
public:
    void Visit(Fields& f);

    void SetDurationLabel(std::string_view duration);
    void SetRewardLabel(std::string_view label);

private:
    void Enabled() override;  // the clock runs back each time

    Ref<Label> _durationText;
    Ref<Label> _rewardText;
    OptionalRef<Figure> _animation;
};

}  // namespace notices
