#pragma once

#include "engine/core/Callback.h"

namespace settings {

// Asks players whether their data may be used, and shows them what they agree to.
class IAgreementsController {
public:
    virtual void Show(Callback<void()> doNext) = 0;  // called when they have answered, or couldn't be asked
    virtual void Hide() = 0;
    virtual void OpenPrivacy() = 0;
    virtual void OpenLicence() = 0;

protected:
    ~IAgreementsController() = default;
};

}  // namespace settings
