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

// Creates an entity for each marked object in the hierarchy, even for inactive ones.
void RegisterBuildingEcsObjects(const Object& object, int buildingNumber, world::VisualsWorld& visuals);
void RegisterForBuilding(EcsSceneObject& sceneObject, int buildingNumber, world::VisualsWorld& visuals);

void CreateObjects(Entity visualObject);  // gives the entity the abilities of its object

bool IsActive(const world::SceneObject* object);  // for callers that must not touch hidden objects
bool IsActive(Entity visualObject);

}  // namespace scene
