#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

class Animator;
class Button;
class ScrollView;

namespace definitions {
enum class ShopType;
}

namespace shell {
class TitleView;
}

namespace ui {
class SettingsToggleButton;
}

namespace shop {

class ShopCategoryView;

// The shop: three tabs over one list, which has a section for each category.
class ShopView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<definitions::ShopType> filterClicked;
    Signal<> closeClicked;

    ShopCategoryView* Category(std::string_view name) const;     // null when there is none
    void ShowCategories(const std::vector<std::string>& names);  // and no others

    void SetTitle(definitions::ShopType type);
    void SetFilterView(definitions::ShopType type);  // the chosen tab
    void ShowFilterButton(definitions::ShopType type, bool isVisible);
    void SetFilterButtonEnabled(definitions::ShopType type, bool isEnabled);
    void SetBadge(definitions::ShopType type, bool isVisible);

    void ResetScroll();
    void Scroll(std::string_view category);  // to its place in the last layout

private:
    void Created() override;

    std::vector<Ref<ui::SettingsToggleButton>> _filterTabs;  // indexed by type
    std::vector<Ref<Button>> _closeBtn;
    Ref<ScrollView> _scrollView;
    Ref<Object> _scrollContent;
    Ref<Animator> _listMoves;
    Ref<shell::TitleView> _titleView;
    std::map<std::string, Ref<ShopCategoryView>, std::less<>> _categories;
};

}  // namespace shop
