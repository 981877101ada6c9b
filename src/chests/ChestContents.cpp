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
#include <limits>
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

// Draws some of the candidates and splits the cards between them, as evenly as whole cards allow: the last
// one also gets what is left over.
template<class T>
std::vector<std::pair<T, int>> Split(int cards, int wanted, const std::vector<T>& candidates,
                                     IRandom& random) {
    const std::vector<T> drawn = foundation::RandomItems(candidates, std::min(wanted, cards), random);
    const int count = static_cast<int>(drawn.size());
    std::vector<std::pair<T, int>> shares;
    for (const T& one : drawn) {
        shares.emplace_back(one, cards / count);
    }
    if (count > 0) {
        shares.back().second += cards % count;
    }
    return shares;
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

// A manager whose cards can fall out of a chest.
struct Candidate {
    std::string id;
    ManagerCardType kind;
    int need;  // how many more cards are of use
};

// The cards that a manager still lacks for the last level. Those that already lie in the chest count, too.
int NeedOf(Entity manager, const RewardList& contents) {
    int need = economy::CardsToTheTop(manager);
    for (const Reward& reward : contents) {
        const auto* cards = dynamic_cast<const ManagersCardReward*>(reward.get());
        need -= cards && cards->managerId == manager.Get<world::Manager>().id ? cards->countCards : 0;
    }
    return need;
}

// The managers of this town, if the data doesn't name others. Those it names get cards whether they can
// use them or not.
std::vector<Candidate> CandidatesFor(const ManagersCardChestConditional& rule, const LevelModel* level,
                                     const ChestConditionalCtx& ctx) {
    const std::vector<ContentFilterType> filters = FiltersOf(level, ctx.game);
    const std::vector<std::string>& named = rule.forceDropManagers;
    const auto isIn = [](const auto& list, const auto& one) { return std::ranges::count(list, one) > 0; };
    std::vector<Candidate> found;
    for (const Entity entity : ctx.game.Select<world::ManagerDefinition>()) {
        const ManagerModel* const model = entity.Get<world::ManagerDefinition>().model;
        if (model &&
            std::ranges::all_of(model->contentFilterTypes,
                                [&](ContentFilterType type) { return isIn(filters, type); }) &&
            (!level || isIn(level->GetManagers(model->cardType), model->id)) &&
            (named.empty() || isIn(named, model->id))) {
            const int need = named.empty() ? NeedOf(entity, ctx.contents) : std::numeric_limits<int>::max();
            found.push_back({model->id, model->cardType, need});
        }
    }
    return found;
}

// Deals cards to managers who can use them, as long as there are any.
struct Dealer {
    std::vector<Candidate> managers;
    int wanted;  // how many get cards at once
    IRandom& random;
    int left;  // cards that aren't dealt yet
    RewardList dealt = {};

    RewardList DealAll(ManagerCardType own) {
        Deal(left, own);

        // Cards that the rule's own kind can't use are split between the two others. If one of these can't
        // use its share, the rest goes to the other.
        using enum ManagerCardType;
        const ManagerCardType first = own == Manager ? Animal : Manager;
        const ManagerCardType second = own == Device ? Animal : Device;
        Deal(InNeed(second).empty() ? left : left / 2, first);
        Deal(left, second);
        Deal(left, first);

        // Cards that nobody can use go to the rule's own kind all the same.
        for (Candidate& manager : managers) {
            manager.need = left;
        }
        Deal(left, own);
        return dealt;
    }

    // Cards that one manager can't use go to others of the same kind.
    void Deal(int cards, ManagerCardType kind) {
        for (auto inNeed = InNeed(kind); cards > 0 && !inNeed.empty(); inNeed = InNeed(kind)) {
            for (const auto& [manager, share] : Split(cards, wanted, inNeed, random)) {
                const int useful = std::min(share, manager->need);
                dealt.push_back(std::make_shared<ManagersCardReward>(useful, manager->id));
                manager->need -= useful;
                cards -= useful;
                left -= useful;
            }
        }
    }

    std::vector<Candidate*> InNeed(ManagerCardType kind) {
        std::vector<Candidate*> found;
        for (Candidate& manager : managers) {
            if (manager.kind == kind && manager.need > 0) {
                found.push_back(&manager);
            }
        }
        return found;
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
    const std::vector<Candidate> managers = CandidatesFor(rule, level, ctx);
    const auto ofKind = std::ranges::count(managers, rule.cardType, &Candidate::kind);
    Dealer dealer{managers, wanted, ctx.random, Dealt(cards, wanted, ofKind)};
    return dealer.DealAll(rule.cardType);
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
    RewardList dealt;
    for (const auto& [item, count] :
         Split(Dealt(cards, wanted, candidates.size()), wanted, candidates, ctx.random)) {
        dealt.push_back(std::make_shared<CollectionItemReward>(count, item));
    }
    return dealt;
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
