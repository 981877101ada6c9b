#pragma once

#include "engine/core/Promise.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "scene/FarmViewObject.h"

#include <vector>

class Image;
class Views;

namespace foundation {
class ObjectPool;
}

namespace world {
class VisualsWorld;
enum class BuildingManagerUpgradeNotifierState;
}  // namespace world

namespace scene {

class BuildingAwaitingOpenView;
class BuildingManagerView;
class BuildingUpgradeView;
class ConstructionEffectController;
class EcsSceneObject;
class ProductionAccumulateView;
class ProductionProgressFXView;
class ProductionProgressView;
class UpgradeToStepEffectController;
struct Prefab;

// The place of a building in the valley: a ruin with a sign while it is closed, later the building itself,
// with the controls around it. It stays hidden until the rules have a building for it.
class BuildingView final : public Component {
public:
    void Visit(Fields& f);

    int BuildingNumber() const { return _buildingNumber; }
    bool IsFlippedX() const { return _isFlippedX; }

    BuildingUpgradeView& UpgradeView() const { return *_buildingUpgradeView; }
    ProductionProgressView& ProgressView() const { return *_productionProgressView; }
    ProductionProgressFXView& ProductionProgressFx() const { return *_productionProgressFx; }
    ProductionAccumulateView& AccumulatedResources() const { return *_accumulatedResources; }
    BuildingManagerView& ManagerView() const { return *_buildingManagerView; }
    BuildingAwaitingOpenView* AwaitingOpenView() const { return _awaitingOpenView.Get(); }
    FarmViewObject* Farm() const { return _farmView.Get(); }
    const Image* MainBuildingView() const { return _house.Get(); }  // without the snow on it
    UpgradeToStepEffectController* UpgradeToStepEffect() const { return _effectController.Get(); }

    // Places in the world, and objects that an arrow can point to.
    Vec2 CameraFocusPosition() const { return PlaceOf(_cameraFocusPoint); }
    Vec2 MoneyFxPos() const { return PlaceOf(_moneyFxPos); }
    Object& BuildingRefPoint() const { return OfSide(_buildingRefPointL, _buildingRefPointR); }
    Object& UpgradeRefPoint() const { return OfSide(_upgradeRefPointL, _upgradeRefPointR); }
    Object& ManagerRefPoint() const { return *_managerRefPoint; }

    void SetVisiblePoint() { Owner().SetActive(true); }
    void SpawnBuildingPrefab(const Prefab& prefab, Views& views);

    // Things that belong to the building but stand elsewhere, such as the train.
    void AddEcsObject(EcsSceneObject& sceneObject);
    void RegisterEcsObjects(world::VisualsWorld& visuals) const;

    // A building that hasn't been constructed yet shows its construction. Done when there is something new to
    // see; another call takes over from one that still runs.
    Promise<> ChangeVisibleBuilding(bool isVisible, bool isConstructed, bool isRuinedByDefault);

    void ChangeVisibilityManager(bool isVisibilityManager);
    void SetUniqueMode(bool isUnique) const;
    void SetNotifierMarker(world::BuildingManagerUpgradeNotifierState state) const;
    void SetAutomationPurchased(bool automationPurchased);
    void Rejoice() const;  // all who live there
    // Lets a number such as x3 jump above the roof: the factor by which a new step multiplies what the
    // building makes. `room` is the free space above the ground, in units of the interface.
    void ShowFactor(foundation::ObjectPool& pool, float factor, float room) const;

private:
    void Created() override;
    void SetOpened(bool isVisible, bool isRuinedByDefault) const;
    void Construct(bool isRuinedByDefault);
    void StopConstruction();
    void Mirror(Object& building);
    Vec2 PlaceOf(const Ref<Object>& point) const { return (point ? *point : Owner()).WorldPosition(); }
    Object& OfSide(const Ref<Object>& left, const Ref<Object>& right) const {
        return _position == BuildingViewSide::Right ? *right : *left;
    }

    int _buildingNumber = 0;
    BuildingViewSide _position = BuildingViewSide::Universal;
    Ref<Object> _openedView;
    Ref<Object> _closedView;
    Ref<Object> _buildingRootTrf;
    OptionalRef<Object> _fenceGo;
    OptionalRef<Object> _constructionUIBlocker;
    bool _disableClosedViewAfterConstructionFx = false;

    Ref<BuildingUpgradeView> _buildingUpgradeView;
    Ref<ProductionProgressView> _productionProgressView;
    Ref<ProductionProgressFXView> _productionProgressFx;
    Ref<ProductionAccumulateView> _accumulatedResources;
    Ref<BuildingManagerView> _buildingManagerView;
    OptionalRef<BuildingAwaitingOpenView> _awaitingOpenView;

    OptionalRef<Object> _cameraFocusPoint;
    OptionalRef<Object> _moneyFxPos;
    Ref<Object> _buildingRefPointL;
    Ref<Object> _buildingRefPointR;
    Ref<Object> _upgradeRefPointL;
    Ref<Object> _upgradeRefPointR;
    Ref<Object> _managerRefPoint;
    Ref<Object> _factorRoot;

    Ref<FarmViewObject> _farmView;
    Ref<Image> _house;
    Ref<ConstructionEffectController> _constructionEffect;
    Ref<UpgradeToStepEffectController> _effectController;
    std::vector<Ref<EcsSceneObject>> _ecsObjects;
    Tween _construction;
    Deferred<> _shown;
    bool _isFlippedX = false;
    bool _isAutomationManagerPurchased = false;
    bool _isVisibilityManager = false;
};

}  // namespace scene
