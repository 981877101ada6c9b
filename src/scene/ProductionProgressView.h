#pragma once

#include "engine/core/Signal.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>
#include <vector>

class Button;
class Image;
class Label;

namespace scene {

// The round gauge of a building: a ring that fills, the goods in it, and what a cycle yields. When the goods
// are ready it glows, and a tap collects them.
class ProductionProgressView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> clicked;
    void Tap();  // for anything else that acts as the gauge

    void SetUniqueMode(bool isUnique);
    void SetResourceProduction(std::string_view label);
    void SetResourceSprite(std::string_view picture);
    void SetProgressProduction(float progress);  // from 0 to 1; below 1 nothing is ready
    void SetProductionReadyState(bool isReady);

private:
    void Created() override;
    void SetFill(float progress) const;
    void SetReady(bool isReady);
    void SetGlow(bool glows);

    Ref<Label> _resourcePerIterationText;
    Ref<Image> _resourceIconImage;
    Ref<Button> _button;
    Ref<Object> _regularFillImage;
    Ref<Object> _uniqueFillImage;
    Ref<Object> _baseBG;
    Ref<Object> _uniqueBuildingView;
    std::vector<Ref<Object>> _readyViews;
    std::vector<Ref<Object>> _palingViews;
    OptionalRef<Object> _tapArea;
    OptionalRef<Object> _centerHouse;
    Tween _glow;
    Tween _answer;  // to a tap
    bool _isReady = false;
};

}  // namespace scene
