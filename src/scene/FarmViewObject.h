#pragma once

#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

#include <string_view>
#include <vector>

class Image;
class ParticleSystem;

namespace scene {

// The side of the road that a slot lies on, or that a farm was drawn for.
enum class BuildingViewSide { Universal, Left, Right };
std::span<const EnumName> NamesOf(BuildingViewSide);

// The yard of a farm: food in the trough, goods in the box, and what is added as the farm grows.
class FarmViewObject : public Component, public IBuildingUpgradeView, public IProductionStateAnimator {
public:
    struct LevelInfo {
        void Visit(Fields& f);

        int minLevel = 0;
        std::vector<Ref<Object>> enabledObjects;
    };

    void Visit(Fields& f);

    BuildingViewSide DefaultViewSide() const { return _defaultViewSide; }
    Object* MainBuildingView() const { return _mainView.Get(); }

    void SetBuildingData(int level, bool isBuildingPurchased) override;

    void PlayProductionReady() override {}
    void PlayProductionRemoved() override { SetResourceBoxFilled(false, true); }

    void SetFoodVisible(bool visible, bool animated);
    void SetResourceBoxFilled(bool isFilled, bool animated);
    Promise<> BringProduct(float speed = 1);  // the goods fly up, and then the box is full
    void SetProductionVisible(bool visible);

    void SetBoxResourcesView(std::string_view picture);
    void SetBigResourcesView(std::string_view picture);  // an empty name hides it
    void SetFxResourcesView(std::string_view picture);

protected:
    void Created() override;

private:
    BuildingViewSide _defaultViewSide = BuildingViewSide::Universal;
    OptionalRef<Object> _mainView;  // the house itself
    OptionalRef<Object> _food;
    OptionalRef<Object> _resourcesInBox;
    OptionalRef<Image> _bigResourceView;
    OptionalRef<Object> _productionBox;
    OptionalRef<ParticleSystem> _productionReadyFx;
    float _productionReadyFxTime = 1;  // how long finished goods sparkle, in seconds
    std::vector<LevelInfo> _openingLevels;
};

}  // namespace scene
