#include "chests/CurrencyItemViewFactory.h"

#include "chests/CurrencyItemView.h"
#include "definitions/Types.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "foundation/ScientificNotation.h"
#include "shell/IAssetProvider.h"

#include <algorithm>

using namespace definitions;

namespace chests {

namespace {

struct Face {
    const std::type_info& reward;
    const char* term;
    std::string (*amount)(const IReward& reward);
    std::string (*icon)(const IReward& reward);
};

template<class T>
Face For(const char* term) {
    return {typeid(T), term,
            [](const IReward& reward) {
                return foundation::ToShortString(static_cast<const T&>(reward).Amount());
            },
            [](const IReward& reward) {
                return std::is_same_v<T, BigSoftCurrencyReward> ? SoftCurrencyReward().ViewId()
                                                                : reward.ViewId();
            }};
}

const Face faces[] = {
    For<HardCurrencyReward>("Shop/Hard"),     For<PieCurrencyReward>("Shop/Pies"),
    For<EventPieCurrencyReward>("Shop/Pies"), For<SoftCurrencyReward>("Shop/Soft"),
    For<BigSoftCurrencyReward>("Shop/Soft"),  For<ThematicEventScoreReward>("Shop/ThematicEventScore"),
};

const Face* FaceOf(const IReward& reward) {
    const auto face =
        std::ranges::find_if(faces, [&reward](const Face& one) { return one.reward == typeid(reward); });
    return face == std::end(faces) ? nullptr : face;
}

}  // namespace

bool CurrencyItemViewFactory::HasView(const IReward& reward) { return FaceOf(reward); }

CurrencyItemView* CurrencyItemViewFactory::GetCurrencyView(const IReward& reward, Object& parent,
                                                           Vec2 initPosition, float scale) {
    const Face* const face = FaceOf(reward);
    if (!face) {
        LogError(Fill("Card view representation for IReward type '{0}' not supported", {FullNameOf(reward)}));
        return nullptr;
    }
    const bool isCampaign = _levels.LevelType() == LevelType::Campaign;
    auto& view = _pool.Spawn<CurrencyItemView>(isCampaign ? "CurrencyItem" : "CurrencyItemEvent", parent,
                                               initPosition);
    view.Owner().scale = {scale, scale};
    view.SetCurrencyIcon(_assets.Picture(face->icon(reward)));
    view.SetName(_texts.Translate(face->term));
    view.SetAmount(face->amount(reward));
    return &view;
}

}  // namespace chests

template<>
Type Describe<chests::CurrencyItemViewFactory>() {
    return Class<chests::CurrencyItemViewFactory>("Chests.CurrencyItemViewFactory")
        .Needs<shell::IAssetProvider, foundation::ObjectPool, economy::LevelsService, Localisation>();
}
