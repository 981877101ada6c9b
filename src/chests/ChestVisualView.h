#pragma once

#include "engine/stage/ViewFiller.h"

#include <string_view>

class Figure;

namespace chests {

// The chest itself, closed or open.
class ChestVisualView final : public Component {
public:
    void Visit(Fields& f);

    void SetOpen(bool isOpen);
    void Play(std::string_view clip, bool loop);  // if the chest can move

private:
    Ref<Object> _closed;
    Ref<Object> _open;
    OptionalRef<Figure> _moves;
};

}  // namespace chests
