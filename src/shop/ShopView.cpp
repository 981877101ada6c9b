#include "shop/ShopView.h"

#include "definitions/Shop.h"
#include "engine/core/EnumName.h"
#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/ScrollView.h"
#include "engine/stage/UIExtensions.h"
#include "shell/TitleView.h"
#include "shop/ShopCategoryView.h"
#include "ui/BadgeController.h"
#include "ui/SettingsToggleButton.h"

#include <algorithm>

using definitions::ShopType;

namespace shop {

void ShopView::Visit(Fields& f) {
    f("filterTabs", _filterTabs)("closeBtn", _closeBtn)("scrollView", _scrollView);
    f("scrollContent", _scrollContent)("titleView", _titleView)("listMoves", _listMoves);
}

void ShopView::Created() {
    Expect(_filterTabs.size() == NamesOf(ShopType()).size(), "Each type of entries has a tab in the shop.");
    for (std::size_t i = 0; i < _filterTabs.size(); ++i) {
        const auto type = static_cast<ShopType>(i);
        _filterTabs[i]->SetTerm(GetTerm(type));
        _filterTabs[i]->clicked.Subscribe(life, [this, type] {
            filterClicked.Raise(type);
            _listMoves->PlayClip("fill");
        });
    }
    for (const Ref<Button>& button : _closeBtn) {
        button->clicked.Subscribe(life, [this] { closeClicked.Raise(); });
    }
    for (ShopCategoryView* one :
         _scrollContent->FindAllInChildren<ShopCategoryView>(Object::Inactive::Include)) {
        const bool isNew = _categories.emplace(one->Name(), one).second;
        Expect(isNew, "Sections of the shop have names of their own.");
    }
}

ShopCategoryView* ShopView::Category(std::string_view name) const {
    const auto found = _categories.find(name);
    return found == _categories.end() ? nullptr : found->second.Get();
}

void ShopView::ShowCategories(const std::vector<std::string>& names) {
    for (const auto& [name, category] : _categories) {
        category->Owner().SetActive(std::ranges::count(names, name) > 0);
    }
}

void ShopView::SetTitle(ShopType type) {
    _titleView->SetTerm("Window/Shop/Category/" + std::string(NameOf(type)));
}

void ShopView::SetFilterView(ShopType type) {
    for (std::size_t i = 0; i < _filterTabs.size(); ++i) {
        _filterTabs[i]->SetInitialToggleState(static_cast<ShopType>(i) == type);
    }
}

void ShopView::ShowFilterButton(ShopType type, bool isVisible) {
    _filterTabs[static_cast<std::size_t>(type)]->Owner().SetActive(isVisible);
}

void ShopView::SetFilterButtonEnabled(ShopType type, bool isEnabled) {
    ui::SettingsToggleButton& tab = *_filterTabs[static_cast<std::size_t>(type)];
    tab.SetInteractable(isEnabled);
    tab.Owner().grey = !isEnabled;
}

void ShopView::SetBadge(ShopType type, bool isVisible) {
    const Object& tab = _filterTabs[static_cast<std::size_t>(type)]->Owner();
    if (auto* badge = tab.FindInChildren<ui::BadgeController>(Object::Inactive::Include)) {
        badge->SetCount(isVisible ? 1 : 0);
    }
}

void ShopView::ResetScroll() { _scrollView->ScrollTo({}); }

void ShopView::Scroll(std::string_view category) {
    const ShopCategoryView* section = Category(category);
    if (!section) {
        LogWarning("Could not scroll to " + std::string(category) + "!");
    } else if (section->Owner().ActiveSelf()) {  // not every build sells everything
        ScrollToView(*_scrollView, section->Owner(), true);
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopView>() {
    return Class<shop::ShopView>("Shop.ShopView");
}
