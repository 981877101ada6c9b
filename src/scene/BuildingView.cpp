#include "scene/BuildingView.h"

#include "engine/core/Text.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/stage/Image.h"
#include "engine/stage/Label.h"
#include "foundation/ObjectPool.h"
#include "scene/BuildingAwaitingOpenView.h"
#include "scene/BuildingEffects.h"
#include "scene/BuildingManagerView.h"
#include "scene/BuildingUpgradeView.h"
#include "scene/EcsSceneObject.h"
#include "scene/Prefab.h"
#include "scene/ProductionAccumulateView.h"
#include "scene/ProductionProgressFXView.h"
#include "scene/ProductionProgressView.h"
#include "scene/Shown.h"
#include "scene/VisualsExtensions.h"

#include <algorithm>

namespace scene {

namespace {

// In real seconds after the purchase.
constexpr float farmAppearsAt = 1.5f;  // how long a cloud of dust hides the farm that is being built
constexpr float tapsFrom = 3;          // until the player can tap a new farm

}  // namespace

void BuildingView::Visit(Fields& f) {
    f("buildingNumber", _buildingNumber)("position", _position)("openedView", _openedView);
    f("closedView", _closedView)("buildingRootTrf", _buildingRootTrf)("fenceGo", _fenceGo);
    f("constructionUIBlocker", _constructionUIBlocker);
    f("disableClosedViewAfterConstructionFx", _disableClosedViewAfterConstructionFx);
    f("buildingUpgradeView", _buildingUpgradeView)("productionProgressView", _productionProgressView);
    f("productionProgressFx", _productionProgressFx)("accumulatedResources", _accumulatedResources);
    f("buildingManagerView", _buildingManagerView)("awaitingOpenView", _awaitingOpenView);
    f("cameraFocusPoint", _cameraFocusPoint)("moneyFxPos", _moneyFxPos);
    f("buildingRefPointL", _buildingRefPointL)("buildingRefPointR", _buildingRefPointR);
    f("upgradeRefPointL", _upgradeRefPointL)("upgradeRefPointR", _upgradeRefPointR);
    f("managerRefPoint", _managerRefPoint)("factorRoot", _factorRoot);
}

void BuildingView::Created() {
    Show(_constructionUIBlocker, false);
    Owner().SetActive(false);
}

void BuildingView::SpawnBuildingPrefab(const Prefab& prefab, Views& views) {
    Object& building = prefab.Instantiate(views, *_buildingRootTrf);
    _farmView = building.FindInChildren<FarmViewObject>();
    const Object* const house = _farmView ? _farmView->MainBuildingView() : nullptr;
    _house = (house ? *house : building).FindInChildren<Image>();
    _constructionEffect = building.FindInChildren<ConstructionEffectController>();
    _effectController = building.FindInChildren<UpgradeToStepEffectController>();
    if (_constructionEffect) {
        _constructionEffect->Owner().SetParent(Owner());  // it is visible before the building
        _constructionEffect->Stop();
    }
    if (_farmView) {
        Mirror(building);
    }
}

// Mirrors a yard that was drawn for the other side of the road, but not the house with its light and letters.
void BuildingView::Mirror(Object& building) {
    _buildingManagerView->SetFlippedX(_position == BuildingViewSide::Left);
    const BuildingViewSide side = _farmView->DefaultViewSide();
    if (side == BuildingViewSide::Universal || _position == BuildingViewSide::Universal) {
        return;
    }
    if (auto* manager = dynamic_cast<IManagerUpgradeView*>(_farmView.Get())) {
        manager->SetAutomationManagerPurchased(_isAutomationManagerPurchased);
    }
    _isFlippedX = side != _position;
    const Vec2 mirrored{_isFlippedX ? -1.f : 1.f, 1};
    building.scale = mirrored;
    if (Object* house = _farmView->MainBuildingView()) {
        house->scale = house->scale * mirrored;
    }
}

void BuildingView::AddEcsObject(EcsSceneObject& sceneObject) { _ecsObjects.emplace_back(sceneObject); }

void BuildingView::RegisterEcsObjects(world::VisualsWorld& visuals) const {
    RegisterBuildingEcsObjects(Owner(), _buildingNumber, visuals);
    for (const Ref<EcsSceneObject>& object : _ecsObjects) {
        RegisterForBuilding(*object, _buildingNumber, visuals);
    }
}

Promise<> BuildingView::ChangeVisibleBuilding(bool isVisible, bool isConstructed, bool isRuinedByDefault) {
    StopConstruction();
    Show(_closedView, !isVisible);
    Show(_awaitingOpenView, !isVisible);
    if (isVisible && !isConstructed && _constructionUIBlocker && _constructionEffect) {
        _shown = Deferred<>();
        Construct(isRuinedByDefault);
        return _shown.Get();
    }
    SetOpened(isVisible, isRuinedByDefault);
    return {};
}

void BuildingView::Construct(bool isRuinedByDefault) {
    Show(_constructionUIBlocker, true);
    _buildingUpgradeView->Owner().alpha = 0;  // there is nothing to upgrade yet
    Show(_constructionEffect, true);
    _constructionEffect->Play();
    _construction = Tween::Sequence(Owner());
    _construction.Wait(farmAppearsAt).Call([this, isRuinedByDefault] {
        SetOpened(true, isRuinedByDefault);
        if (!_disableClosedViewAfterConstructionFx) {
            _shown.Complete();
        }
    });
    _construction.Wait(tapsFrom - farmAppearsAt).Call([this] {
        StopConstruction();
        if (_effectController) {
            _effectController->Stop();
        }
        _shown.Complete();
    });
    _construction.InRealTime();
}

void BuildingView::StopConstruction() {
    _construction.Kill();
    Show(_constructionUIBlocker, false);
    if (_constructionEffect) {
        _constructionEffect->Stop();
    }
}

// An open place has its gauge, its goods and its manager. A closed one without a ruin may have a fence.
void BuildingView::SetOpened(bool isVisible, bool isRuinedByDefault) const {
    Show(_openedView, isVisible);
    _buildingUpgradeView->Owner().alpha = 1;
    Show(_fenceGo, !isVisible && !isRuinedByDefault);
    Show(_productionProgressView, isVisible);
    Show(_accumulatedResources, isVisible);
    Show(_buildingManagerView, isVisible && _isVisibilityManager);
}

void BuildingView::ChangeVisibilityManager(bool isVisibilityManager) {
    _isVisibilityManager = isVisibilityManager;
    Show(_buildingManagerView, _openedView->ActiveSelf() && isVisibilityManager);
}

void BuildingView::SetUniqueMode(bool isUnique) const {
    if (_farmView) {
        _farmView->SetProductionVisible(!isUnique);
    }
}

void BuildingView::SetNotifierMarker(world::BuildingManagerUpgradeNotifierState state) const {
    _buildingManagerView->ShowNotifierAvailableMarkerView(_isAutomationManagerPurchased, state);
}

// One after another, like a wave.
void BuildingView::Rejoice() const {
    constexpr float apart = .08f;  // in seconds
    float wait = 0;
    for (Animator* figure : _buildingRootTrf->FindAllInChildren<Animator>()) {
        Tween::Delay(figure->Owner(), wait, [figure] { figure->SetTrigger("happy"); });
        wait += apart;
    }
}

void BuildingView::ShowFactor(foundation::ObjectPool& pool, float factor, float room) const {
    constexpr std::string_view clip = "step";
    constexpr float height = 168;  // that the number needs above the ground
    pool.Clear(*_factorRoot);      // a quick player may still see the last one
    Object& shown = pool.Spawn("StepFactor", *_factorRoot);
    shown.FindInChildren<Label>(Object::Inactive::Include)->SetText("x" + ToText(factor));
    shown.RequireObject("number").place.position = {0, std::clamp(room - height, -height, 0.f)};
    auto& figure = shown.Require<Figure>();
    figure.Play(clip, false, 0);
    pool.Recycle(&shown, figure.DurationOf(clip));
}

void BuildingView::SetAutomationPurchased(bool automationPurchased) {
    _isAutomationManagerPurchased = automationPurchased;
    _buildingManagerView->SetAutomationView(automationPurchased);
    for (IManagerUpgradeView* view :
         Owner().FindAllInChildren<IManagerUpgradeView>(Object::Inactive::Include)) {
        view->SetAutomationManagerPurchased(automationPurchased);
    }
}

}  // namespace scene

template<>
Type Describe<scene::BuildingView>() {
    return Class<scene::BuildingView>("Scene.BuildingView");
}
