#include "chests/ChestPayout.h"

#include "chests/ChestContents.h"
#include "definitions/Rewards.h"
#include "economy/FinanceProcessor.h"
#include "economy/ICampaign.h"
#include "economy/ISaver.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <stdexcept>
#include <typeinfo>

using namespace definitions;

namespace chests {

namespace {

bool AreOfOneKind(const IReward& one, const IReward& other) {
    if (typeid(one) != typeid(other)) {
        return false;
    }
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(&one)) {
        return cards->managerId == static_cast<const ManagersCardReward&>(other).managerId;
    }
    return IsAny<PieCurrencyReward, HardCurrencyReward, EventPieCurrencyReward>(one);
}

void AddTo(RewardList& contents, const Reward& reward) {
    const auto same =
        std::ranges::find_if(contents, [&reward](const Reward& one) { return AreOfOneKind(*one, *reward); });
    if (same == contents.end()) {
        contents.push_back(reward);
    } else {
        *same = dynamic_cast<const IAddable&>(*reward).GetAddition(**same);
    }
}

}  // namespace

RewardList ChestPayout::Give(const ChestReward& chest, Entity context) {
    const auto oneSave = _saver.HoldSaves();
    RewardList given;
    for (const Reward& reward : Draw(chest, context)) {
        try {
            given.push_back(GiveOne(reward));
        } catch (const std::exception& failure) {
            LogError(chest.ToString() + ": " + reward->ToString() + ": " + failure.what());
        }
    }
    if (given.empty()) {
        throw std::runtime_error("There was nothing in " + chest.ToString());
    }
    _saver.Save(true);
    return given;
}

// A chest inside the chest adds its contents to the rest. Gems are added up, and so are pies and the cards of
// one manager; all other rewards stay apart.
RewardList ChestPayout::Draw(const ChestReward& chest, Entity context) const {
    RewardList contents;
    for (const Reward& reward : GetRewards(chest, {_game, _definitions, _random, context, &_campaign})) {
        if (const auto* inner = dynamic_cast<const ChestReward*>(reward.get())) {
            for (const Reward& more : Draw(*inner, context)) {
                AddTo(contents, more);
            }
        } else if (reward) {
            AddTo(contents, reward);
        }
    }
    return contents;
}

Reward ChestPayout::GiveOne(const Reward& reward) {
    const BigInt before = world::ValueOf<world::SoftCurrency>(_game);
    _finance.Give(reward, {}, RewardViewOptions::DisableNotify);
    if (dynamic_cast<const IdleTimeReward*>(reward.get())) {
        return std::make_shared<BigSoftCurrencyReward>(world::ValueOf<world::SoftCurrency>(_game) - before);
    }
    return reward;
}

}  // namespace chests

template<>
Type Describe<chests::ChestPayout>() {
    return Class<chests::ChestPayout>("Chests.ChestPayout")
        .Needs<world::GameWorld, shell::DefinitionsHolder, economy::ICampaign, IRandom,
               economy::FinanceProcessor, economy::ISaver>();
}
