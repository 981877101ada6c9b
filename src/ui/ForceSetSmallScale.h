#pragma once

#include "engine/stage/Component.h"

class Fields;

namespace ui {

// Keeps its object at one scale, whatever animations do to it.
class ForceSetSmallScale final : public Component {
public:
    void Visit(Fields& f);

    void SetScale(float scale);

private:
    void Created() override { SetScale(_scale); }
    void Update(float) override { SetScale(_scale); }

    float _scale = 0;
};

}  // namespace ui
