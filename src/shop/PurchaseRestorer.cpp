#include "economy/IInappController.h"
#include "engine/core/Needs.h"
#include "shell/GameGlobalConfig.h"
#include "states/IFarmListener.h"

namespace shop {

// The partner's store reports what was bought on other devices only when it is asked.
class PurchaseRestorer final : public states::IFarmListener {
public:
    PurchaseRestorer(const shell::GameGlobalConfig& config, Maybe<economy::IInappController> store)
        : _config(config), _store(store) {}

    void FarmEntered() override {
        if (_store && !_config.IsGeneralBuild()) {
            _store->RestorePurchases();
        }
    }

private:
    const shell::GameGlobalConfig& _config;
    Maybe<economy::IInappController> _store;
};

}  // namespace shop

template<>
Type Describe<shop::PurchaseRestorer>() {
    return Class<shop::PurchaseRestorer>("Shop.PurchaseRestorer")
        .Is<states::IFarmListener>()
        .Needs<shell::GameGlobalConfig, Maybe<economy::IInappController>>();
}
