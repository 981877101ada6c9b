#pragma once

#include "engine/entity/Entity.h"

class Object;

namespace world {
struct SceneObject;
class VisualsWorld;
}  // namespace world

// Brings objects of the stage into the visuals world.
namespace scene {

class EcsSceneObject;

// An entity for each marked object in the hierarchy, also for those that are not active.
void RegisterBuildingEcsObjects(const Object& object, int buildingNumber, world::VisualsWorld& visuals);
void RegisterForBuilding(EcsSceneObject& sceneObject, int buildingNumber, world::VisualsWorld& visuals);

void CreateObjects(Entity visualObject);  // gives it what its object can do

bool IsActive(const world::SceneObject* object);  // whoever must not touch what nobody sees asks this
bool IsActive(Entity visualObject);

}  // namespace scene
