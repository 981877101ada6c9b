#include "scene/EcsSceneObject.h"

#include "engine/stage/ViewFiller.h"

void scene::EcsSceneObject::Visit(Fields& f) {
    f("ecsViewsInChildren", _ecsViewsInChildren)("additionalEcsViews", _additionalEcsViews);
}

template<>
Type Describe<scene::EcsSceneObject>() {
    return Class<scene::EcsSceneObject>("Scene.EcsSceneObject");
}
