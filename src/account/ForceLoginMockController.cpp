#include "account/IForceLoginController.h"
#include "engine/core/Needs.h"

namespace account {

// Never asks: an account is of no use to players yet.
class ForceLoginMockController final : public IForceLoginController {
    void TryForceLogin() override {}
};

}  // namespace account

template<>
Type Describe<account::ForceLoginMockController>() {
    return Class<account::ForceLoginMockController>("Account.ForceLoginMockController")
        .Is<account::IForceLoginController, states::IFarmListener>();
}
