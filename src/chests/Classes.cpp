#include "chests/Classes.h"

#include "engine/core/Type.h"

namespace chests {

class ChestBackdrop;
class ChestCards;
class ChestForecast;
class ChestInfoController;
class ChestInfoGameState;
class ChestInfoPreset;
class ChestInfoView;
class ChestOpener;
class ChestOpenMediator;
class ChestPayout;
class ChestRewardsGameState;
class ChestView;
class ChestVisualView;
class CollectionItemView;
class CurrencyItemView;
class CurrencyItemViewFactory;
class RewardItemView;
class RewardItemViewFactory;

}  // namespace chests

TypeList chests::Classes() {
    return TypeList()
        .Add<ChestOpener, ChestPayout, ChestOpenMediator, ChestCards, ChestBackdrop>()
        .Add<ChestForecast, ChestInfoController>()
        .Add<CurrencyItemViewFactory, RewardItemViewFactory>()
        .Add<ChestInfoGameState, ChestRewardsGameState>();
}

TypeList chests::Components() {
    return TypeList()
        .Add<ChestInfoPreset, ChestInfoView, ChestView, ChestVisualView>()
        .Add<CollectionItemView, CurrencyItemView, RewardItemView>();
}
