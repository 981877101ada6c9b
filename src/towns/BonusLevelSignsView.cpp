#include "towns/BonusLevelSignsView.h"

#include "engine/stage/Graphic.h"

namespace towns {

void BonusLevelSignsView::Visit(Fields& f) { f("seasonStamp", _seasonStamp)("resourceIcon", _resourceIcon); }

void BonusLevelSignsView::Show(std::string_view stamp, std::string_view goods) {
    _seasonStamp->SetPicture(stamp);
    _resourceIcon->SetPicture(goods);
    _resourceIcon->Owner().Parent()->SetActive(!goods.empty());
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelSignsView>() {
    return Class<towns::BonusLevelSignsView>("Towns.BonusLevelSignsView");
}
