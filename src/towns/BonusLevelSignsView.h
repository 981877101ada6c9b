#pragma once

#include "engine/stage/ViewFiller.h"

#include <string_view>

class Graphic;

namespace towns {

// By what players know a bonus level again: the stamp of its season, and the goods that it is about.
class BonusLevelSignsView final : public Component {
public:
    void Visit(Fields& f);

    void Show(std::string_view stamp, std::string_view goods);  // the place of no goods is hidden

private:
    Ref<Graphic> _seasonStamp;
    Ref<Graphic> _resourceIcon;
};

}  // namespace towns
