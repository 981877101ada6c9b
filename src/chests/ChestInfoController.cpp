#include "chests/ChestInfoController.h"

#include "chests/ChestForecast.h"
#include "chests/ChestInfoPreset.h"
#include "chests/ChestInfoView.h"
#include "definitions/Collections.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/IsAny.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Stage.h"
#include "foundation/TimeFormat.h"
#include "scene/Prefab.h"
#include "shell/IAssetProvider.h"
#include "shop/Entries.h"
#include "ui/StroberAdsView.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <typeindex>
#include <utility>

using namespace definitions;

namespace chests {

namespace {

constexpr std::string_view defaultCount = "0";
constexpr float glowSize = 300;  // only here: the opening shows it at its own size

// Numbers of cards, in all and by kind.
struct CardSums {
    ChestSum all;
    std::map<CollectionType, ChestSum> kinds;

    void Add(const ChestSum& cards, CollectionType kind) {
        all.Add(cards);
        kinds[kind].Add(cards);
    }
    void WriteKinds(ChestInfoPreset& preset) const {
        preset.SetDefaultState();
        for (const auto& [kind, sum] : kinds) {
            preset.SetCard(kind, sum.min > 0, sum.AtLeast());
        }
    }
};

// Shows the numbers of cards as minimums or ranges.
void SetCollectionRewards(const ChestReward& chest, const ChestForecast& forecast, ChestInfoPreset& preset) {
    ChestSum activators;
    CardSums cards;
    for (const auto& rule : chest.conditionals) {
        if (const auto* items = dynamic_cast<const CollectionItemChestConditional*>(rule.get())) {
            cards.Add(forecast.CardsOf(*items), items->collectionType);
        } else if (const auto* others = dynamic_cast<const ActivatorItemChestConditional*>(rule.get())) {
            activators.Add(forecast.CardsOf(*others));
        }
    }
    preset.SetRewardValues(activators.Between(), cards.all.Between());
    cards.WriteKinds(preset);
}

template<class... Rule>
bool Has(const ChestReward& chest) {
    return std::ranges::any_of(chest.conditionals, [](const auto& rule) { return IsAny<Rule...>(*rule); });
}

}  // namespace

void SetCommonRewards(const ChestReward& chest, const ChestForecast& forecast, ChestInfoPreset& preset,
                      std::optional<int> town) {
    std::vector<std::pair<std::type_index, ChestSum>> pies;  // by the class of their rules
    for (const auto& one : chest.conditionals) {
        const ChestConditional& rule = *one;
        if (IsAny<PieChestConditional, EventPieChestConditional>(rule)) {
            const std::type_index kind = typeid(rule);
            auto sum = std::ranges::find(pies, kind, &std::pair<std::type_index, ChestSum>::first);
            if (sum == pies.end()) {
                sum = pies.insert(sum, {kind, {}});
            }
            sum->second.Add(rule);
        }
    }
    CardSums cards;
    for (const auto& [kind, sum] : forecast.ManagersIn(chest, town)) {
        cards.Add(sum, ToCollectionType(kind));
    }
    preset.SetRewardValues(pies.empty() ? std::string(defaultCount) : pies.back().second.AtLeast(),
                           cards.all.AtLeast());
    cards.WriteKinds(preset);
}

void ChestInfoController::Open(const ShopItemModel& item) {
    _open.Begin(life);
    _view->SetButtonState(true);
    _item = &item;
    _shown = {-1, false};
    Update();
    _finance.SubscribeEnoughChanged(_open.Life(), item.price, [this, &item](bool) { ShowPrice(item); });
    Fill(dynamic_cast<const ChestReward&>(*item.reward), {});
}

void ChestInfoController::Open(const ChestReward& chest, std::optional<int> town) {
    _open.Begin(life);
    _view->SetButtonState(false);
    _item = nullptr;
    Fill(chest, town);
}

// The countdown runs on while the window is open. After an absence it stands at 0 before the chest is ready.
void ChestInfoController::Update() {
    if (!_item) {
        return;
    }
    const std::pair now(static_cast<int>(std::ceil(shop::GetTime(*_item, _game))),
                        shop::IsAvailable(*_item, _game));
    if (std::exchange(_shown, now) != now) {
        ShowPrice(*_item);
    }
}

// What its button says: a price, "Free" or the time until the next free chest; and whether it is grey.
void ChestInfoController::ShowPrice(const ShopItemModel& item) {
    const bool isVideo = shop::IsForVideo(item) && !_game.Has<world::NoAdsPurchased>();
    const bool isEnough = _finance.IsEnough(item.price);
    const float rest = shop::GetTime(item, _game);
    _view->StroberAds().SetAdsView(!isVideo || isEnough || rest > 0);
    _view->SetButtonInteractability(isEnough && shop::IsAvailable(item, _game));
    _view->SetAdImage(isVideo && rest <= 0);
    if (rest > 0) {
        _view->SetButtonText(foundation::SecondsToLocalizedTime(rest, _texts));
    } else if (isVideo) {
        _view->SetButtonText(_texts.Translate("Shop/Free"));
    } else {
        _view->ShowPrice(_finance.GetLabel(item.price));
    }
}

// How many cards and pies the player is promised, and the chest's name and picture.
void ChestInfoController::Fill(const ChestReward& chest, std::optional<int> town) {
    const bool isCollection = Has<ActivatorItemChestConditional, CollectionItemChestConditional>(chest);
    if (isCollection) {
        SetCollectionRewards(chest, _forecast, _view->CollectionChestInfoPreset());
    } else {
        SetCommonRewards(chest, _forecast, _view->CardChestInfoPreset(), town);
    }
    _view->SwitchLayoutPreset(!isCollection);
    _view->SetTitle(_texts.Translate(chest.term));
    _view->SetPieImage(Has<EventPieChestConditional>(chest));
    _view->SetChestImage(_assets.Picture(PictureNameOf(chest)));
    if (const auto glow = _assets.Load<scene::Prefab>(chest.viewId + "_glow")) {
        _fx = glow->Instantiate(_views, _view->FxPin());
        const float scale = glowSize / std::max(_fx->place.size.x, 1.f);
        _fx->scale = {scale, scale};
    }
    _view->Show();
}

void ChestInfoController::Close() {
    _open.End();
    if (_fx) {
        Destroy(*_fx);
    }
    _view->Hide();
}

}  // namespace chests

template<>
Type Describe<chests::ChestInfoController>() {
    using namespace chests;
    return Class<ChestInfoController>("Chests.ChestInfoController")
        .Needs<Lifetime, shell::ViewContainer<ChestInfoView>, ChestForecast, economy::IFinanceProcessor,
               world::GameWorld, shell::IAssetProvider, Views, Localisation>();
}
