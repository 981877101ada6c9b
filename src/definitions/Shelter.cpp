#include "definitions/Shelter.h"

#include "definitions/Amounts.h"

using namespace definitions;

void UnitDefinition::Visit(Fields& f) {
    f("Id", id)("NameLocalizationKey", nameLocalizationKey)("IconId", iconId);
    f("IsInitiallyBought", isInitiallyBought);
    VisitPrice(f, "BuyPrice", buyPrice)("CostDivide", costDivide);
    f("BaseDamage", baseDamage)("DamageBoost", damageBoost);
    VisitPrice(f, "BaseUpgradePrice", baseUpgradePrice);
    f("DamageRatio", damageRatio)("UpgradePriceRatio", upgradePriceRatio);
    f("StageLevels", stageLevels)("StageBonuses", stageBonuses);
}

void UnitsDefinition::Visit(Fields& f) { f("Units", units); }

void WavesDefinition::Visit(Fields& f) {
    f("FirstWaveHitPoints", firstWaveHitPoints)("RatioA", ratioA)("RatioB", ratioB);
    f("WaveHealthBoost", waveHealthBoost);
}

void IAdOfferDef::Visit(Fields& f) {
    f("WaitingOfferTime", waitingOfferTime)("OfferDurationSec", offerDurationSec)("PlacementId", placementId);
    f("ViewName", viewName)("RewardViewId", rewardViewId)("PopupDescriptionTerm", popupDescriptionTerm);
    f("ViewPrefabAddress", viewPrefabAddress);
}
void DamageMultiplicationOfferDef::Visit(Fields& f) {
    IAdOfferDef::Visit(f);
    f("AppliedDurationSec", appliedDurationSec)("Multiplier", multiplier);
}
void OfflineIncomeOfferDef::Visit(Fields& f) {
    IAdOfferDef::Visit(f);
    f("IncomeIntervalInSeconds", incomeIntervalInSeconds);
}

void MiniGameAdsOffersDef::Visit(Fields& f) { f("AdsOffers", adsOffers); }
void ChannelParameter::Visit(Fields& f) { f("IntervalToNextOfferAfterEvent", intervalToNextOfferAfterEvent); }
void ChannelParameterDef::Visit(Fields& f) { f("ChannelParameter", channelParameter); }

void OfflineIncomeDef::Visit(Fields& f) {
    f("MaxHours", maxHours)("MinOfflineTimeInSecondsForReward", minOfflineTimeInSecondsForReward);
    f("RewardWithAdMultiplier", rewardWithAdMultiplier)("AdPlacementId", adPlacementId);
}

void ShelterMiniGameDef::Visit(Fields& f) {
    f("Units", units)("Waves", waves)("LevelType", levelType)("LevelId", levelId);
    f("MiniGameAdsOffersDef", miniGameAdsOffersDef)("ChannelParameterDef", channelParameterDef);
    f("OfflineIncomeDef", offlineIncomeDef);
    f("WavesCountForMiniGamePresentation", wavesCountForMiniGamePresentation);
}

template<>
Type Describe<DamageMultiplicationOfferDef>() {
    return Class<DamageMultiplicationOfferDef>("Definitions.MiniGame.Shelter.DamageMultiplicationOfferDef");
}
template<>
Type Describe<OfflineIncomeOfferDef>() {
    return Class<OfflineIncomeOfferDef>("Definitions.MiniGame.Shelter.OfflineIncomeOfferDef");
}
