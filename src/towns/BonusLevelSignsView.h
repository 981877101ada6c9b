#pragma once

#include "engine/stage/ViewFiller.h"

#include <string_view>

class Graphic;

namespace towns {

// The signs by which players recognise a bonus level: the stamp of its season, and the goods it is about.
class BonusLevelSignsView final : public Component {
public:
    void Visit(Fields& f);

    void Show(std::string_view stamp, std::string_view goods);  // without goods their place is hidden

private:
    Ref<Graphic> _seasonStamp;
    Ref<Graphic> _resourceIcon;
};

}  // namespace towns
