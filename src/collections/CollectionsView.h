#pragma once

#include "engine/core/Signal.h"
#include "shell/UIWindow.h"

#include <string>
#include <vector>

class Animator;
class Button;
class Fields;

namespace definitions {
enum class CollectionType;
}

namespace ui {
class BadgeController;
class SettingsToggleButton;
}  // namespace ui

namespace collections {

// A tab for each type of collection, and a row for each collection of the chosen type.
class CollectionsView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<definitions::CollectionType> filterClick;
    Signal<> backClick;

    Object& ItemRoot() const { return *_itemRoot; }
    const std::string& ItemPrefab() const { return _itemPrefab; }

    void SetFilterView(definitions::CollectionType type);
    void SetBadge(definitions::CollectionType type, bool isVisible);
    void ShowFromTop();  // after another tab was chosen

private:
    void Created() override;

    std::vector<Ref<ui::SettingsToggleButton>> _filterTabs;  // indexed by CollectionType
    std::vector<Ref<ui::BadgeController>> _filterBadges;     // found in them
    Ref<Object> _itemRoot;
    std::string _itemPrefab;
    Ref<Animator> _listMoves;
    Ref<Button> _backButton;
};

}  // namespace collections
