#include "chests/CurrencyItemViewFactory.h"

#include "chests/CurrencyItemView.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Types.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "shell/IAssetProvider.h"

#include <fmt/format.h>

using namespace definitions;

namespace chests {

bool CurrencyItemViewFactory::HasView(const IReward& reward) { return LookOf(reward).hasPlainCard; }

CurrencyItemView* CurrencyItemViewFactory::GetCurrencyView(const IReward& reward, Object& parent) {
    if (!HasView(reward)) {
        LogError(
            fmt::format("Card view representation for IReward type '{}' not supported", FullNameOf(reward)));
        return nullptr;
    }
    const bool isEvent = _levels.LevelType() == LevelType::ThematicEvent;
    auto& view = _pool.Spawn<CurrencyItemView>(isEvent ? "CurrencyItemEvent" : "CurrencyItem", parent);
    view.Owner().scale = {1, 1};  // a notice may have enlarged it
    view.SetCurrencyIcon(_assets.Picture(reward.ViewId()));
    view.SetName(_texts.Translate(LookOf(reward).term));
    view.SetAmount(AmountText(reward));
    return &view;
}

}  // namespace chests

template<>
Type Describe<chests::CurrencyItemViewFactory>() {
    return Class<chests::CurrencyItemViewFactory>("Chests.CurrencyItemViewFactory")
        .Needs<shell::IAssetProvider, foundation::ObjectPool, economy::LevelsService, Localisation>();
}
