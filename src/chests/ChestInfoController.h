#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Phase.h"
#include "engine/stage/Object.h"
#include "shell/ViewContainer.h"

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

class ChestInfoPreset;
class ChestInfoView;

// How many pies and cards of managers a chest holds at least. Counts of cards are whole numbers, as they are
// when it is opened.
void SetCommonRewards(const definitions::ChestReward& chest, ChestInfoPreset& preset);

// Fills the window in which the player looks into a chest.
class ChestInfoController {
public:
    ChestInfoController(Lifetime& scopeLife, shell::ViewContainer<ChestInfoView> view,
                        economy::IFinanceProcessor& finance, world::GameWorld& game,
                        shell::IAssetProvider& assets, Views& views, const Localisation& texts)
        : life(scopeLife),
          _view(view),
          _finance(finance),
          _game(game),
          _assets(assets),
          _views(views),
          _texts(texts) {}

    void Open(const definitions::ShopItemModel& item);  // whose reward is a chest
    void Open(const definitions::ChestReward& chest);   // which isn't for sale here
    void Close();

    Lifetime& life;

private:
    void ShowPrice(const definitions::ShopItemModel& item);
    void Fill(const definitions::ChestReward& chest);

    shell::ViewContainer<ChestInfoView> _view;
    economy::IFinanceProcessor& _finance;
    world::GameWorld& _game;
    shell::IAssetProvider& _assets;
    Views& _views;
    const Localisation& _texts;
    Phase _open;
    Ref<Object> _fx;
};

}  // namespace chests
