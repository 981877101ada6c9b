#pragma once

#include "engine/stage/Component.h"

class Fields;

namespace ui {

// Shows a second time what a figure does, in a layer of its own: in front of what stands before that one. Its
// object is made of the same view.
class SkeletonCloneRenderer final : public Component {
public:
    void Visit(Fields& f);

private:
    void Start() override;
    void LateUpdate(float deltaTime) override;

    Ref<Object> _target;
};

}  // namespace ui
