#include "engine/stage/Button.h"
#include "persistence/GameDataStorage.h"
#include "shell/GameGlobalConfig.h"
#include "shell/ViewContainer.h"
#include "states/IFarmListener.h"
#include "ui/BadgeController.h"
#include "ui/BottomMainScreenView.h"

namespace shelter {

// Shows the way into the shelter, where the game has one. It has a badge until the player has looked there.
class MiniGameButton final : public states::IFarmListener {
public:
    MiniGameButton(const shell::GameGlobalConfig& config, const persistence::GameDataStorage& storage,
                   shell::ViewContainer<ui::BottomMainScreenView> bar)
        : _config(config), _storage(storage), _bar(bar) {}

    void FarmEntered() override {
        _bar->miniGameButton->Owner().SetActive(_config.HasShelter());
        _bar->miniGameBadge->SetState(!_storage.hasVisitedMiniGame);
    }

private:
    const shell::GameGlobalConfig& _config;
    const persistence::GameDataStorage& _storage;
    shell::ViewContainer<ui::BottomMainScreenView> _bar;
};

// Counts the time on the farm, which statistics compare with the time in the shelter.
class TimerForAnalytics final : public ITick {
public:
    explicit TimerForAnalytics(persistence::GameDataStorage& storage) : _storage(storage) {}

    void OnTick(float seconds) override { _storage.totalSecondsSpentInMainGame += seconds; }

private:
    persistence::GameDataStorage& _storage;
};

}  // namespace shelter

template<>
Type Describe<shelter::MiniGameButton>() {
    return Class<shelter::MiniGameButton>("Shelter.MiniGameButton")
        .Is<states::IFarmListener>()
        .Needs<shell::GameGlobalConfig, persistence::GameDataStorage,
               shell::ViewContainer<ui::BottomMainScreenView>>();
}
template<>
Type Describe<shelter::TimerForAnalytics>() {
    return Class<shelter::TimerForAnalytics>("Shelter.TimerForAnalytics")
        .Needs<persistence::GameDataStorage>();
}
