#pragma once

#include "states/IFarmListener.h"

namespace account {

// May ask players for an account as soon as they come to their farm.
class IForceLoginController : public states::IFarmListener {
public:
    virtual void TryForceLogin() = 0;

private:
    void FarmEntered() final { TryForceLogin(); }
};

}  // namespace account
