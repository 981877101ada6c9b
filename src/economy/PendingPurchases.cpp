#include "economy/PendingPurchases.h"

#include "definitions/Types.h"
#include "engine/core/Json.h"
#include "engine/core/Needs.h"
#include "engine/device/Document.h"
#include "engine/device/Preferences.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

using namespace economy;
using definitions::Reward;

namespace {

constexpr const char* key = "BaseInappController.transactions";

}  // namespace

PendingPurchases::PendingPurchases(Preferences& preferences, const world::EcsWorlds& worlds)
    : _preferences(preferences), _worlds(worlds) {
    if (const std::string text = _preferences.Text(key); !text.empty()) {
        JsonMistakes mistakes;
        ReadJson(key, text, definitions::DataTypes(), _rewards, mistakes);
        LogMistakes(mistakes);
    }
}

void PendingPurchases::Add(const std::string& productId, Reward reward) {
    if (const Reward earlier = RewardFor(productId)) {
        _earlier[productId] = earlier;
    }
    _rewards[productId] = std::move(reward);
    Save();
}

void PendingPurchases::Remove(const std::string& productId) {
    if (const auto earlier = _earlier.extract(productId)) {
        _rewards[productId] = earlier.mapped();
        Save();
    } else if (_rewards.erase(productId) > 0) {
        Save();
    }
}

Reward PendingPurchases::RewardFor(const std::string& productId) const {
    const auto found = _rewards.find(productId);
    return found == _rewards.end() ? nullptr : found->second;
}

bool PendingPurchases::IsGranted(const std::string& transaction) const {
    const auto* granted = _worlds.Game()->Try<world::GrantedPurchases>();
    return granted && std::ranges::count(granted->value, transaction) > 0;
}

void PendingPurchases::MarkGranted(const std::string& transaction) {
    std::vector<std::string> all = world::ValueOf<world::GrantedPurchases>(*_worlds.Game());
    all.push_back(transaction);
    _worlds.Game()->Replace<world::GrantedPurchases>(std::move(all));
}

void PendingPurchases::Save() const {
    _preferences.Set(key, WriteJson(definitions::DataTypes(), _rewards));
    _preferences.Save();
}

template<>
Type Describe<PendingPurchases>() {
    return Class<PendingPurchases>("Economy.PendingPurchases").Needs<Preferences, world::EcsWorlds>();
}
