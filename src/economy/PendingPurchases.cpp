#include "economy/PendingPurchases.h"

#include "definitions/Types.h"
#include "engine/core/Json.h"
#include "engine/device/Document.h"
#include "engine/device/Preferences.h"

using namespace economy;
using definitions::Reward;

namespace {

constexpr const char* key = "BaseInappController.transactions";

}  // namespace

PendingPurchases::PendingPurchases(Preferences& preferences) : _preferences(preferences) {
    if (const std::string text = _preferences.Text(key); !text.empty()) {
        JsonMistakes mistakes;
        ReadJson(key, text, definitions::DataTypes(), _rewards, mistakes);
        LogMistakes(mistakes);
    }
}

void PendingPurchases::Add(const std::string& productId, Reward reward) {
    _rewards[productId] = std::move(reward);
    Save();
}

void PendingPurchases::Remove(const std::string& productId) {
    if (_rewards.erase(productId) > 0) {
        Save();
    }
}

Reward PendingPurchases::RewardFor(const std::string& productId) const {
    const auto found = _rewards.find(productId);
    return found == _rewards.end() ? nullptr : found->second;
}

void PendingPurchases::Save() const {
    _preferences.Set(key, WriteJson(definitions::DataTypes(), _rewards));
    _preferences.Save();
}
