#pragma once

#include "definitions/Shop.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

class Button;
class Label;

namespace ui {
class BadgeController;
class UIMaterialReplace;
}  // namespace ui

namespace shop {

// A tab of the shop that can stand by itself. No view uses it: the tabs of ShopView are switches.
class ShopCategoryButton final : public Component {
public:
    void Visit(Fields& f);

    definitions::ShopType ShopType() const { return _shopType; }

    Signal<definitions::ShopType> btnClicked;

    void SetCoasterState(definitions::ShopType chosen);
    void SetActiveState(bool isActive);  // it can be tapped, and has its colours
    void SetBadgeState(bool isVisible);
    void ApplyTerm();

private:
    void Created() override;

    Ref<ui::UIMaterialReplace> _materialReplace;
    Ref<ui::BadgeController> _badgeController;
    std::vector<Ref<Object>> _activeObjects;
    std::vector<Ref<Object>> _inactiveObjects;
    std::vector<Ref<Label>> _texts;
    Ref<Button> _categoryButton;
    definitions::ShopType _shopType{};
    std::string _nameTerm;
};

}  // namespace shop
