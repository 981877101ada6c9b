#include "collections/CollectionsView.h"

#include "definitions/Collections.h"
#include "engine/core/Expect.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/ScrollView.h"
#include "engine/stage/ViewFiller.h"
#include "ui/BadgeController.h"
#include "ui/SettingsToggleButton.h"

using definitions::CollectionType;

namespace collections {

void CollectionsView::Visit(Fields& f) {
    f("filterTabs", _filterTabs)("itemRoot", _itemRoot)("itemPrefab", _itemPrefab);
    f("listMoves", _listMoves)("backButton", _backButton);
}

void CollectionsView::Created() {
    const std::size_t types = NamesOf(CollectionType{}).size();
    if (_filterTabs.size() != types) {
        Fail("Array must contain " + std::to_string(types) + " items!");
    }
    for (std::size_t i = 0; i < types; ++i) {
        const auto type = static_cast<CollectionType>(i);
        ui::SettingsToggleButton& tab = *_filterTabs[i];
        tab.SetTerm(GetTerm(type));
        _filterBadges.emplace_back(
            tab.Owner().FindInChildren<ui::BadgeController>(Object::Inactive::Include));
        tab.clicked.Subscribe(life, [this, type] {
            SetFilterView(type);
            filterClick.Raise(type);
            _listMoves->PlayClip("fill");
        });
        SetBadge(type, false);
    }
    _backButton->clicked.Subscribe(life, [this] { backClick.Raise(); });
}

void CollectionsView::SetFilterView(CollectionType type) {
    for (std::size_t i = 0; i < _filterTabs.size(); ++i) {
        _filterTabs[i]->SetInitialToggleState(i == static_cast<std::size_t>(type));
    }
}

void CollectionsView::SetBadge(CollectionType type, bool isVisible) {
    if (const Ref<ui::BadgeController>& badge = _filterBadges[static_cast<std::size_t>(type)]) {
        badge->SetCount(isVisible);
    }
}

void CollectionsView::ShowFromTop() {
    if (ScrollView* list = _itemRoot->FindInParents<ScrollView>()) {
        list->ScrollTo({});
    }
}

}  // namespace collections

template<>
Type Describe<collections::CollectionsView>() {
    return Class<collections::CollectionsView>("Collections.CollectionsView");
}
