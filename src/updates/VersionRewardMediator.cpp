#include "updates/VersionRewardMediator.h"

#include "engine/device/Localisation.h"
#include "updates/VersionRewardDialogView.h"

#include <stdexcept>

namespace updates {

Promise<> VersionRewardMediator::ShowModalDialog(std::string titleTerm, std::string textTerm,
                                                 std::string buttonTextTerm, double hardReward,
                                                 double fameReward, std::string extraRewardTextTerm) {
    if (_isOpen) {
        throw std::runtime_error("Another dialog already shown!");
    }
    const Ref<VersionRewardDialogView> view = *_view;
    const std::string extra = extraRewardTextTerm.empty() ? "" : _texts.Translate(extraRewardTextTerm);
    view->SetData(_texts.Translate(titleTerm), _texts.Translate(textTerm), _texts.Translate(buttonTextTerm),
                  hardReward, fameReward, extra);
    _isOpen = true;
    view->Show();
    Deferred<> closed;
    Lifetime dialog;
    view->closed.Subscribe(dialog, [&closed] { closed.Complete(); });
    co_await closed.Get();
    dialog.End();
    view->Hide();
    _isOpen = false;
}

}  // namespace updates

template<>
Type Describe<updates::VersionRewardMediator>() {
    return Class<updates::VersionRewardMediator>("Updates.VersionRewardMediator")
        .Needs<Lifetime, shell::ViewContainer<updates::VersionRewardDialogView>, Localisation>();
}
