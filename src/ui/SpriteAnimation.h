#pragma once

#include "engine/stage/Component.h"

#include <limits>
#include <string>
#include <vector>

class Fields;

namespace ui {

// Shows pictures one after another on its object, in the interface or in the world.
class SpriteAnimation final : public Component {
public:
    void Visit(Fields& f);

    void StartAnimation() { _isEnabled = true; }
    void StopAnimation() { _isEnabled = false; }  // the present picture stays

private:
    void Update(float deltaTime) override;

    std::vector<std::string> _sprites;
    float _framePerSeconds = 0;
    bool _isEnabled = false;
    float _since = std::numeric_limits<float>::max();  // the last step; the first one comes at once
    std::size_t _curFrame = 0;
};

}  // namespace ui
