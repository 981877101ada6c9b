#pragma once

#include "engine/stage/Component.h"

class Fields;

namespace ui {

// Shows a copy of a moving figure in a layer of its own, in front of what covers the original. Its object is
// made from the same view.
class SkeletonCloneRenderer final : public Component {
public:
    void Visit(Fields& f);

private:
    void Start() override;
    void LateUpdate(float deltaTime) override;

    Ref<Object> _target;
};

}  // namespace ui
