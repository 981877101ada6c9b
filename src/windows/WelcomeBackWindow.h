#pragma once

#include "engine/core/Needs.h"
#include "shell/DelayedButtonHandler.h"
#include "shell/ViewContainer.h"
#include "states/IWelcomeBack.h"

namespace definitions {
struct GlobalConstants;
}
namespace economy {
class IFinanceProcessor;
class WelcomeBackController;
class WelcomeBackEcsController;
}  // namespace economy
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace windows {

class WelcomeBackOfferView;
class WelcomeBackView;

// Lets the absence of a player pass and shows what it has earned him.
class WelcomeBackWindow final : public states::IWelcomeBack {
public:
    WelcomeBackWindow(Lifetime& life, world::GameWorld& game, economy::WelcomeBackEcsController& absence,
                      economy::WelcomeBackController& claims, economy::IFinanceProcessor& finance,
                      const shell::DefinitionsHolder& definitions, shell::ViewContainer<WelcomeBackView> view,
                      shell::ViewContainer<WelcomeBackOfferView> offerView, Clock& clock);

    void CalculateGlobalTimers() override;
    Model Calculate() override;
    Promise<> OpenAndWaitForClose(Model model) override;
    void Close() override;

    Lifetime& life;

private:
    using Way = Promise<> (economy::WelcomeBackController::*)();

    WelcomeBackView& ChooseView() const;
    void Fill(const economy::WelcomeBackModel& earned);
    void UpdateButtons();
    void Bind();
    Promise<> ShowPrice(Lifetime& visit);
    Promise<> Claim(Lifetime& visit, Way way);

    world::GameWorld& _game;
    economy::WelcomeBackEcsController& _absence;
    economy::WelcomeBackController& _claims;
    economy::IFinanceProcessor& _finance;
    const definitions::GlobalConstants& _constants;
    shell::ViewContainer<WelcomeBackView> _plainView;
    shell::ViewContainer<WelcomeBackOfferView> _offerView;
    shell::DelayedButtonHandler _closeButton;
    Ref<WelcomeBackView> _view;  // that is shown
    Deferred<> _closed;
    std::unique_ptr<Lifetime> _visit;
};

}  // namespace windows
