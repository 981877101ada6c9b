#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Phase.h"
#include "engine/stage/Object.h"
#include "shell/ViewContainer.h"

#include <optional>
#include <utility>

class Localisation;
class Views;

namespace definitions {
struct ChestReward;
struct ShopItemModel;
}  // namespace definitions
namespace economy {
class IFinanceProcessor;
}
namespace shell {
class IAssetProvider;
}
namespace world {
class GameWorld;
}

namespace chests {

class ChestForecast;
class ChestInfoPreset;
class ChestInfoView;

// Shows how many pies and managers' cards a chest holds at least.
void SetCommonRewards(const definitions::ChestReward& chest, const ChestForecast& forecast,
                      ChestInfoPreset& preset, std::optional<int> town = {});

// Fills the window in which the player looks into a chest.
class ChestInfoController {
public:
    ChestInfoController(Lifetime& scopeLife, shell::ViewContainer<ChestInfoView> view,
                        const ChestForecast& forecast, economy::IFinanceProcessor& finance,
                        world::GameWorld& game, shell::IAssetProvider& assets, Views& views,
                        const Localisation& texts)
        : life(scopeLife),
          _view(view),
          _forecast(forecast),
          _finance(finance),
          _game(game),
          _assets(assets),
          _views(views),
          _texts(texts) {}

    void Open(const definitions::ShopItemModel& item);  // whose reward is a chest

    // A chest that isn't for sale here. The town is where it will be opened, if that isn't the player's.
    void Open(const definitions::ChestReward& chest, std::optional<int> town = {});
    void Update();  // once a frame
    void Close();

    Lifetime& life;

private:
    void ShowPrice(const definitions::ShopItemModel& item);
    void Fill(const definitions::ChestReward& chest, std::optional<int> town);

    shell::ViewContainer<ChestInfoView> _view;
    const ChestForecast& _forecast;
    economy::IFinanceProcessor& _finance;
    world::GameWorld& _game;
    shell::IAssetProvider& _assets;
    Views& _views;
    const Localisation& _texts;
    Phase _open;
    const definitions::ShopItemModel* _item = nullptr;  // null when the chest isn't for sale
    std::pair<int, bool> _shown;                        // seconds to wait, and whether it can be had
    Ref<Object> _fx;
};

}  // namespace chests
