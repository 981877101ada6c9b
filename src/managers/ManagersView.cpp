#include "managers/ManagersView.h"

#include "engine/stage/Button.h"

namespace managers {

void ManagersView::Visit(Fields& f) {
    f("managersContent", _managersContent)("backButton", _backButton)("comingSoonCards", _comingSoonCards);
}

void ManagersView::Created() {
    _backButton->clicked.Subscribe(life, [this] { backClicked.Raise(); });
}

void ManagersView::RefreshComingSoonCards() {
    for (const Ref<Object>& card : _comingSoonCards) {
        card->SetLast();
    }
}

}  // namespace managers

template<>
Type Describe<managers::ManagersView>() {
    return Class<managers::ManagersView>("Managers.ManagersView");
}
