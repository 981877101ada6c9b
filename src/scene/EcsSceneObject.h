#pragma once

#include "engine/stage/Object.h"

#include <vector>

class Fields;

namespace scene {

// Marks an object of the valley that has an entity in the visuals world. The entity gets its abilities from
// the object itself, from everything below it if the view file says so, and from further objects.
class EcsSceneObject final : public Component {
public:
    void Visit(Fields& f);

    bool IsActive() const { return Owner().ActiveInHierarchy(); }

    template<class T>
    T* FindEcsComponent() const {
        T* found = FindIn<T>(Owner());
        for (std::size_t i = 0; !found && i < _additionalEcsViews.size(); ++i) {
            if (const Object* object = _additionalEcsViews[i].Get()) {
                found = FindIn<T>(*object);
            }
        }
        return found;
    }

private:
    template<class T>
    T* FindIn(const Object& object) const {
        return _ecsViewsInChildren ? object.FindInChildren<T>(Object::Inactive::Include) : object.Find<T>();
    }

    bool _ecsViewsInChildren = false;
    std::vector<Ref<Object>> _additionalEcsViews;
};

}  // namespace scene
