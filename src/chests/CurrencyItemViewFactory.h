#pragma once

class Localisation;
class Object;

namespace definitions {
struct IReward;
}
namespace economy {
class LevelsService;
}
namespace foundation {
class ObjectPool;
}
namespace shell {
class IAssetProvider;
}

namespace chests {

class CurrencyItemView;

// Makes the cards for money. Each belongs to the caller, who gives it back to the pool.
class CurrencyItemViewFactory {
public:
    CurrencyItemViewFactory(shell::IAssetProvider& assets, foundation::ObjectPool& pool,
                            const economy::LevelsService& levels, const Localisation& texts)
        : _assets(assets), _pool(pool), _levels(levels), _texts(texts) {}

    static bool HasView(const definitions::IReward& reward);

    // Null, and logged, for a reward that isn't money.
    CurrencyItemView* GetCurrencyView(const definitions::IReward& reward, Object& parent);

private:
    shell::IAssetProvider& _assets;
    foundation::ObjectPool& _pool;
    const economy::LevelsService& _levels;
    const Localisation& _texts;
};

}  // namespace chests
