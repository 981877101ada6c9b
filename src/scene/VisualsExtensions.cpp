#include "scene/VisualsExtensions.h"

#include "scene/Capabilities.h"
#include "scene/EcsSceneObject.h"
#include "scene/TrainViewController.h"
#include "world/EcsWorlds.h"
#include "world/Visuals.h"

namespace scene {

namespace {

template<class Component, class Capability, class... A>
void Attach(Entity entity, const EcsSceneObject& object, A... fields) {
    if (Capability* found = object.FindEcsComponent<Capability>()) {
        entity.Replace<Component>(Ref<Capability>(found), fields...);
    }
}

}  // namespace

void RegisterBuildingEcsObjects(const Object& object, int buildingNumber, world::VisualsWorld& visuals) {
    for (EcsSceneObject* sceneObject : object.FindAllInChildren<EcsSceneObject>(Object::Inactive::Include)) {
        RegisterForBuilding(*sceneObject, buildingNumber, visuals);
    }
}

void RegisterForBuilding(EcsSceneObject& sceneObject, int buildingNumber, world::VisualsWorld& visuals) {
    const Entity entity = visuals.Create();
    entity.Add<world::BuildingRef>(buildingNumber);
    entity.Add<world::SceneObject>(Ref<EcsSceneObject>(sceneObject));
    CreateObjects(entity);
}

// Groups hear of the entity in this order.
void CreateObjects(Entity visualObject) {
    const EcsSceneObject& object = *visualObject.Get<world::SceneObject>().object;
    Attach<world::RandomIdleAnimator, IRandomIdleAnimator>(visualObject, object);
    Attach<world::ProductionStateAnimator, IProductionStateAnimator>(visualObject, object);
    Attach<world::TrainAnimator, TrainViewController>(visualObject, object);
    Attach<world::ProductionAnimator, IProductionAnimator>(visualObject, object);
    Attach<world::AccumulatedView, IProductionAccumulatedView>(visualObject, object);
    Attach<world::UpgradeView, IBuildingUpgradeView>(visualObject, object, 0, 0, false, false);
    Attach<world::AnimalUpgradeView, IAnimalUpgradeView>(visualObject, object);
    Attach<world::GoldenUpgradeView, IGoldenUpgradeView>(visualObject, object);
    Attach<world::EatAnimator, IEatAnimator>(visualObject, object);
    Attach<world::RuinedBuildingViewRef, IRuinedBuildingView>(visualObject, object);
}

bool IsActive(const world::SceneObject* object) {
    return object && object->object && object->object->IsActive();
}

bool IsActive(Entity visualObject) { return IsActive(visualObject.Try<world::SceneObject>()); }

}  // namespace scene
