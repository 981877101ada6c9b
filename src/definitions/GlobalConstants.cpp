#include "definitions/GlobalConstants.h"

#include "engine/core/Fields.h"

using namespace definitions;

void GlobalConstants::Visit(Fields& f) {
    f("_managerUpgradePriceDiscount", managerUpgradePriceDiscount)("_adsMultiplier", adsMultiplier);
    f("_hardMultiplier", hardMultiplier)("_hardPrice", hardPrice);
    f("_standardOfflineIdleTime", standardOfflineIdleTime)("_offerOfflineIdleTime", offerOfflineIdleTime);
    f("_precycleDuration", precycleDuration)("_minPrecycleDuration", minPrecycleDuration);
    f("_disableZoomOnUpgrades", disableZoomOnUpgrades);
    f("_globalQuestsDetailedInformation", globalQuestsDetailedInformation);
    f("_leftOffersRandomReorderTimer", leftOffersRandomReorderTimer)("_alwaysMaxUpgrade", alwaysMaxUpgrade);
    f("_dailyBonusUnlockLvl", dailyBonusUnlockLvl)("_starterPackUnlockLvl", starterPackUnlockLvl);
    f("_openBuildingsByOrder", openBuildingsByOrder)("_rateUsWindowOpenBuilding", rateUsWindowOpenBuilding);
    f("_tutorialFirstQuestsCount", tutorialFirstQuestsCount);
    f("_enableUpgradeBuildingMultiplier", enableUpgradeBuildingMultiplier);
    f("_hideZeroResourceValue", hideZeroResourceValue);
}

void PlayerModel::Visit(Fields& f) { f("Soft", soft)("Hard", hard)("Pie", pie)("EventPie", eventPie); }
