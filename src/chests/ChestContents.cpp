#include "chests/ChestContents.h"

#include "definitions/Levels.h"
#include "definitions/Prices.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "economy/ICampaign.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/EnumName.h"
#include "engine/core/FindIn.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "foundation/Collections.h"
#include "foundation/Picks.h"
#include "shell/DefinitionsHolder.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

using namespace definitions;

namespace chests {

namespace {

// How many cards are dealt. Each candidate drawn gets at least one, even if that takes more. Where a town has
// fewer managers than the data wants, the share of the missing ones isn't dealt.
int Dealt(int cards, int wanted, std::size_t candidates) {
    const int found = static_cast<int>(candidates);
    return found < wanted ? found * std::max(cards / wanted, 1) : std::max(cards, wanted);
}

// Deals the cards to some of the candidates, as evenly as whole cards allow: the last one gets what is left.
template<class Card, class Id>
RewardList Deal(int cards, int wanted, const std::vector<Id>& candidates, IRandom& random) {
    RewardList dealt;
    const std::vector<Id> drawn = foundation::RandomItems(candidates, std::min(wanted, cards), random);
    int left = cards;
    for (const Id& id : drawn) {
        const int share = cards / static_cast<int>(drawn.size());
        dealt.push_back(std::make_shared<Card>(&id == &drawn.back() ? left : share, id));
        left -= share;
    }
    return dealt;
}

int Cards(const ChestConditional& rule, const ChestConditionalCtx& ctx) {
    return static_cast<int>(rule.GetRandomAmount(ctx.random));
}
int Kinds(const foundation::Range& range, const ChestConditionalCtx& ctx) {
    return std::max(range.GetRandom(ctx.random), 1);
}

std::vector<ContentFilterType> FiltersOf(const LevelModel* level, const world::GameWorld& game) {
    if (!level || level->levelType != LevelType::ThematicEvent) {
        return {ContentFilterType::Default};
    }
    const std::string& event = game.Get<world::CurrentThematicEvent>().modelId;
    const auto type = ToEnum<ContentFilterType>(event);
    if (!type) {
        throw std::runtime_error("No managers are known for the event " + event);
    }
    return {ContentFilterType::ThematicEvent, *type};
}

// Where an event has just ended, its managers are of no use any more.
int TownOf(const ChestConditionalCtx& ctx) {
    if (ctx.town) {
        return *ctx.town;
    }
    const auto* event = ctx.game.Try<world::CurrentThematicEvent>();
    const bool hasEnded = ctx.game.Has<world::UseEventPieCurrency>() && (!event || event->modelId.empty());
    if (hasEnded && ctx.campaign) {
        return ctx.campaign->CampaignLevels()[static_cast<std::size_t>(ctx.campaign->CampaignLevelIndex())]
            ->id;
    }
    return ctx.game.Get<world::LevelId>().value;
}

// Whose cards can fall out of a chest: managers of this town, if the data doesn't name others.
struct Staff {
    const ManagersCardChestConditional& rule;
    const LevelModel* level;
    const ChestConditionalCtx& ctx;
    int wanted;  // how many get cards at once
    RewardList dealt = {};

    using Names = std::vector<std::string>;
    Names OfKind(ManagerCardType kind, bool canUseCards) const {
        const std::vector<ContentFilterType> filters = FiltersOf(level, ctx.game);
        const auto isIn = [](const auto& list, const auto& one) { return std::ranges::count(list, one) > 0; };
        const Names ofLevel = level ? level->GetManagers(kind) : Names();
        Names found;
        for (const Entity entity : ctx.game.Select<world::ManagerDefinition>()) {
            const ManagerModel* const model = entity.Get<world::ManagerDefinition>().model;
            if (model && model->cardType == kind &&
                std::ranges::all_of(model->contentFilterTypes,
                                    [&](ContentFilterType type) { return isIn(filters, type); }) &&
                (!level || isIn(ofLevel, model->id)) &&
                (rule.forceDropManagers.empty() || isIn(rule.forceDropManagers, model->id)) &&
                (!canUseCards || NeedOf(entity) > 0)) {
                found.push_back(model->id);
            }
        }
        return found;
    }

    int NeedOf(Entity manager) const {
        int need = economy::CardsToTheTop(manager);
        for (const RewardList* rewards : {&ctx.contents, &dealt}) {
            for (const Reward& reward : *rewards) {
                const auto* cards = dynamic_cast<const ManagersCardReward*>(reward.get());
                need -= cards && cards->managerId == manager.Get<world::Manager>().id ? cards->countCards : 0;
            }
        }
        return need;
    }

    // The rule's kind, or all others if none of that kind can. Managers named by the data always get theirs.
    std::vector<ManagerCardType> WhoCanUseCards() const {
        if (!rule.forceDropManagers.empty()) {
            return {};
        }
        using enum ManagerCardType;
        std::vector kinds{Manager, Animal, Device};
        std::erase_if(kinds, [this](ManagerCardType kind) { return OfKind(kind, true).empty(); });
        return std::ranges::count(kinds, rule.cardType) > 0 ? std::vector{rule.cardType} : kinds;
    }

    // Cards that one manager can't use go to others of the same kind. Returns how many none of them can use.
    int DealUseful(int cards, ManagerCardType kind) {
        for (Names names = OfKind(kind, true); cards > 0 && !names.empty(); names = OfKind(kind, true)) {
            for (const Reward& share : Deal<ManagersCardReward>(cards, wanted, names, ctx.random)) {
                const auto& given = dynamic_cast<const ManagersCardReward&>(*share);
                const Entity manager = GetManagerEntity(ctx.game, given.managerId);
                const int useful = std::min(given.countCards, NeedOf(manager));
                dealt.push_back(std::make_shared<ManagersCardReward>(useful, given.managerId));
                cards -= useful;
            }
        }
        return cards;
    }
};

RewardList Draw(const ManagersCardChestConditional& rule, const ChestConditionalCtx& ctx) {
    const int cards = Cards(rule, ctx);
    if (cards <= 0) {
        return {};
    }
    const int wanted = Kinds(rule.countDifferentManagers, ctx);
    const int levelId = rule.useManagersFromLevel == ManagersCardChestConditional::fromCurrentLevel
                            ? TownOf(ctx)
                            : rule.useManagersFromLevel;
    const LevelModel* const level = ctx.definitions.Find(&LevelModel::id, levelId);
    if (levelId >= 0 && !level) {
        LogError(fmt::format("Cannot find level id={} for managers!", levelId));
        return {};
    }
    Staff staff{rule, level, ctx, wanted};
    int left = Dealt(cards, wanted, staff.OfKind(rule.cardType, false).size());
    for (auto kinds = staff.WhoCanUseCards(); left > 0 && !kinds.empty(); kinds = staff.WhoCanUseCards()) {
        for (auto parts = static_cast<int>(kinds.size()); const ManagerCardType kind : kinds) {
            const int part = left / parts--;
            left += staff.DealUseful(part, kind) - part;
        }
    }
    const RewardList rest =
        Deal<ManagersCardReward>(left, wanted, staff.OfKind(rule.cardType, false), ctx.random);
    staff.dealt.insert(staff.dealt.end(), rest.begin(), rest.end());
    return staff.dealt;
}

// The collections that a card may come from.
std::vector<const CollectionModel*> CollectionsFor(const CollectionCardRule& rule,
                                                   const ChestConditionalCtx& ctx) {
    const auto* owner =
        ctx.contextData.Alive() ? ctx.contextData.Try<world::CollectionDefinition>() : nullptr;
    std::vector<const CollectionModel*> found;
    for (const Entity entity : ctx.game.Select(All<world::Collection, world::CollectionDefinition>())) {
        const CollectionModel* const model = entity.Get<world::CollectionDefinition>().model;
        if ((rule.resourceTypes.empty() || std::ranges::count(rule.resourceTypes, model->resourceType) > 0) &&
            (!rule.restrictToOwnedCollectionBuilding || !owner ||
             owner->model->resourceType == model->resourceType) &&
            (!rule.onlyUnlockedCollections || entity.Has<world::Opened>())) {
            found.push_back(model);
        }
    }
    return found;
}

void AddItem(std::vector<int>& items, const std::shared_ptr<const CollectionItemPrice>& item) {
    if (item) {
        foundation::AddOnce(items, item->itemId);
    }
}

template<class F>
RewardList DrawItems(const CollectionCardRule& rule, const ChestConditionalCtx& ctx, const F& addItems) {
    const int cards = Cards(rule, ctx);
    if (cards <= 0) {
        return {};
    }
    const int wanted = Kinds(rule.differentTypeCount, ctx);
    std::vector<int> candidates;
    for (const CollectionModel* collection : CollectionsFor(rule, ctx)) {
        addItems(*collection, candidates);
    }
    return Deal<CollectionItemReward>(Dealt(cards, wanted, candidates.size()), wanted, candidates,
                                      ctx.random);
}

RewardList Draw(const CollectionItemChestConditional& rule, const ChestConditionalCtx& ctx) {
    return DrawItems(rule, ctx, [&rule](const CollectionModel& collection, std::vector<int>& items) {
        if (collection.type == rule.collectionType) {
            for (const auto& item : collection.items) {
                AddItem(items, item);
            }
        }
    });
}

RewardList Draw(const ActivatorItemChestConditional& rule, const ChestConditionalCtx& ctx) {
    return DrawItems(rule, ctx, [](const CollectionModel& collection, std::vector<int>& items) {
        AddItem(items, collection.activator);
    });
}

RewardList Draw(const RewardChestConditional& rule, const ChestConditionalCtx&) { return rule.reward; }

// One class of rules, and how it draws.
struct Drawer {
    const std::type_info& rule;
    RewardList (*draw)(const ChestConditional& rule, const ChestConditionalCtx& ctx);
    Reward (*nothing)() = nullptr;  // makes 0 of the money it draws
};

template<class Rule>
Drawer Own() {
    return {typeid(Rule), [](const ChestConditional& rule, const ChestConditionalCtx& ctx) {
                return Draw(static_cast<const Rule&>(rule), ctx);
            }};
}

// One reward with the amount of the rule. Money comes in whole pieces, as its card says; time doesn't.
template<class Rule, class Kind>
Drawer Amount() {
    return {typeid(Rule),
            [](const ChestConditional& rule, const ChestConditionalCtx& ctx) -> RewardList {
                const double amount = rule.GetRandomAmount(ctx.random);
                if constexpr (std::is_same_v<Kind, IdleTimeReward>) {
                    return {std::make_shared<Kind>(amount)};
                } else if constexpr (std::is_same_v<Kind, ThematicEventScoreReward>) {
                    return {std::make_shared<Kind>(BigInt(std::round(amount)))};
                } else {
                    return {std::make_shared<Kind>(std::round(amount))};
                }
            },
            []() -> Reward { return std::make_shared<Kind>(); }};
}

const Drawer drawers[] = {
    Own<ManagersCardChestConditional>(),
    Own<CollectionItemChestConditional>(),
    Own<ActivatorItemChestConditional>(),
    Own<RewardChestConditional>(),
    Amount<HardChestConditional, HardCurrencyReward>(),
    Amount<SoftChestConditional, IdleTimeReward>(),
    Amount<PieChestConditional, PieCurrencyReward>(),
    Amount<EventPieChestConditional, EventPieCurrencyReward>(),
    Amount<ThematicEventScoreChestConditional, ThematicEventScoreReward>(),
};

const Drawer* DrawerOf(const ChestConditional& rule) {
    return FindIn(drawers, [&rule](const Drawer& one) { return one.rule == typeid(rule); });
}

}  // namespace

RewardList GetRewards(const ChestConditional& rule, const ChestConditionalCtx& ctx) {
    const Drawer* drawer = DrawerOf(rule);
    if (!drawer) {
        throw std::runtime_error("Nobody knows how to draw " + ShortNameOf(typeid(rule)));
    }
    return drawer->draw(rule, ctx);
}

Reward MoneyOf(const ChestConditional& rule) {
    const Drawer* drawer = DrawerOf(rule);
    const Reward money = drawer && drawer->nothing ? drawer->nothing() : nullptr;
    return money && LookOf(*money).hasPlainCard ? money : nullptr;
}

RewardList GetRewards(const ChestReward& chest, const ChestConditionalCtx& ctx) {
    ChestConditionalCtx inside = ctx;
    RewardList& contents = inside.contents;
    for (const auto& rule : chest.conditionals) {
        try {
            const RewardList drawn = GetRewards(*rule, inside);
            contents.insert(contents.end(), drawn.begin(), drawn.end());
        } catch (const std::exception& failure) {
            LogError(chest.ToString() + ": " + failure.what());
        }
    }
    contents.insert(contents.end(), chest.additionalRewards.begin(), chest.additionalRewards.end());
    return contents;
}

}  // namespace chests
