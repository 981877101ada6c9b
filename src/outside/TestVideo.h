#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/Component.h"

class Button;
class Fields;
class Figure;

namespace outside {

// Stands in for an advertisement: the donkey pulls its cart over a meadow. It is silent, and nothing behind
// it can be tapped.
class TestVideo final : public Component {
public:
    void Visit(Fields& f);

    Signal<bool> closed;  // by its cross or because it is over; true: it was watched for long enough

private:
    void Created() override;
    void Start() override;
    void Update(float deltaTime) override;

    Ref<Figure> _moves;
    Ref<Object> _ring;
    Ref<Button> _close;
    float _seconds = 0;
    bool _isWatched = false;
};

}  // namespace outside
