#pragma once

#include "engine/stage/Object.h"

namespace scene {

// Shows or hides something that a view may lack.
inline void Show(const Ref<Object>& object, bool shown) {
    if (object) {
        object->SetActive(shown);
    }
}
template<class T>
void Show(const Ref<T>& component, bool shown) {
    if (component) {
        component->Owner().SetActive(shown);
    }
}

}  // namespace scene
