#pragma once

#include <memory>

namespace definitions {
struct DamageMultiplicationOfferDef;
struct IAdOfferDef;
struct OfflineIncomeOfferDef;
}  // namespace definitions

namespace shelter {

class EconomyController;
class UnitsController;

// A bonus that the player can get for a video.
class IAdBonus {
public:
    virtual ~IAdBonus() = default;

    virtual const definitions::IAdOfferDef& Definition() const = 0;
    virtual void ApplyReward() = 0;
    virtual bool RequiresActiveOfferView() const = 0;  // the bonus lasts for a while
    virtual double RewardVolume() const = 0;           // in coins, if the player got it now
};

// The defenders are stronger for a while.
class DamageMultiplicationBonus final : public IAdBonus {
public:
    DamageMultiplicationBonus(const definitions::DamageMultiplicationOfferDef& definition,
                              UnitsController& units)
        : _definition(definition), _units(units) {}

    const definitions::IAdOfferDef& Definition() const override;
    void ApplyReward() override;
    bool RequiresActiveOfferView() const override { return true; }
    double RewardVolume() const override { return 0; }

private:
    const definitions::DamageMultiplicationOfferDef& _definition;
    UnitsController& _units;
};

// The coins that the defenders earn in several minutes, paid at once.
class OfflineIncomeBonus final : public IAdBonus {
public:
    OfflineIncomeBonus(const definitions::OfflineIncomeOfferDef& definition, const UnitsController& units,
                       EconomyController& economy)
        : _definition(definition), _units(units), _economy(economy) {}

    const definitions::IAdOfferDef& Definition() const override;
    void ApplyReward() override;
    bool RequiresActiveOfferView() const override { return false; }
    double RewardVolume() const override;

private:
    const definitions::OfflineIncomeOfferDef& _definition;
    const UnitsController& _units;
    EconomyController& _economy;
};

std::shared_ptr<IAdBonus> CreateFromDef(const definitions::IAdOfferDef& definition, UnitsController& units,
                                        EconomyController& economy);

}  // namespace shelter
