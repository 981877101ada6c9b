#include "engine/core/Needs.h"
#include "services/IEditorAdsView.h"
#include "services/SystemQuestions.h"

namespace services {

class EditorAdsView final : public IEditorAdsView {
public:
    EditorAdsView(Lifetime& scopeLife, SystemQuestions& questions) : life(scopeLife), _questions(questions) {}

    // One dialog answers all callers that wait for one.
    void Show() override {
        if (!std::exchange(_isOpen, true)) {
            Ask();
        }
    }

    Lifetime& life;

private:
    Promise<> Ask() {
        const bool isWatched = co_await _questions.Ask(
            "Question",
            {.title = "Advertisement", .body = "Has it been watched?", .yes = "OK", .no = "Cancel"});
        _isOpen = false;
        (isWatched ? completed : rejected).Raise();
    }

    SystemQuestions& _questions;
    bool _isOpen = false;
};

}  // namespace services

template<>
Type Describe<services::EditorAdsView>() {
    return Class<services::EditorAdsView>("Services.EditorAdsView")
        .Is<services::IEditorAdsView>()
        .Needs<Lifetime, services::SystemQuestions>();
}
