#pragma once

#include "definitions/Levels.h"

namespace definitions {

// The numbers of the shelter game.
struct UnitDefinition {
    void Visit(Fields& f);

    std::string id;
    std::string nameLocalizationKey;
    std::string iconId;
    bool isInitiallyBought = false;
    double buyPrice = 0;               // of this defender
    double costDivide = 0;             // divides every price on a new player's first visit
    double baseDamage = 0;             // in a second
    double damageBoost = 0;            // multiplies the damage on that first visit
    double baseUpgradePrice = 0;       // of the next level; each costs more
    double damageRatio = 0;            // how steeply the damage grows; both ratios are exponents minus 1
    double upgradePriceRatio = 0;      // how steeply the price grows
    std::vector<int> stageLevels;      // where the next stage begins; the last is the highest level
    std::vector<double> stageBonuses;  // the factor of each stage for the damage
};

struct UnitsDefinition {
    void Visit(Fields& f);

    std::vector<UnitDefinition> units;
};

struct WavesDefinition {
    void Visit(Fields& f);

    double firstWaveHitPoints = 0;  // how tough the first zombies are
    double ratioA = 0;              // how fast they get tougher
    double ratioB = 0;
    double waveHealthBoost = 0;  // multiplies the hit points on a new player's first visit
};

// An offer that a player takes by watching a video.
struct IAdOfferDef {
    using KnownAs = IAdOfferDef;

    virtual ~IAdOfferDef() = default;
    void Visit(Fields& f);

    float waitingOfferTime = 30;  // how long until it comes, in seconds, like all times here
    float offerDurationSec = 30;  // how long it stays
    std::string placementId;
    std::string viewName;
    std::string rewardViewId;
    std::string popupDescriptionTerm;
    std::string viewPrefabAddress;
};

struct DamageMultiplicationOfferDef final : IAdOfferDef {
    void Visit(Fields& f);

    float appliedDurationSec = 0;  // how long its effect lasts
    float multiplier = 0;          // how much stronger the defenders are in that time
};

struct OfflineIncomeOfferDef final : IAdOfferDef {
    void Visit(Fields& f);

    float incomeIntervalInSeconds = 0;  // how many seconds of income are paid at once
};

struct MiniGameAdsOffersDef {
    void Visit(Fields& f);

    std::vector<std::shared_ptr<const IAdOfferDef>> adsOffers;
};

struct ChannelParameter {
    void Visit(Fields& f);

    float intervalToNextOfferAfterEvent = 0;  // the pause between two offers
};

struct ChannelParameterDef {
    void Visit(Fields& f);

    ChannelParameter channelParameter;
};

struct OfflineIncomeDef {
    void Visit(Fields& f);

    float maxHours = 0;                          // how many hours of an absence are paid, at most
    float minOfflineTimeInSecondsForReward = 0;  // a shorter absence isn't paid
    float rewardWithAdMultiplier = 0;            // for a video, the earnings are multiplied by this
    std::string adPlacementId;
};

struct ShelterMiniGameDef {
    void Visit(Fields& f);

    UnitsDefinition units;
    WavesDefinition waves;
    LevelType levelType{};
    int levelId = 0;
    MiniGameAdsOffersDef miniGameAdsOffersDef;
    ChannelParameterDef channelParameterDef;
    OfflineIncomeDef offlineIncomeDef;
    int wavesCountForMiniGamePresentation = 0;  // how many waves the first night has
};

}  // namespace definitions
