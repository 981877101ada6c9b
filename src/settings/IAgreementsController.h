#pragma once

#include "engine/core/Callback.h"

namespace settings {

// Asks the player whether his data may be used, and shows him what he agrees to.
class IAgreementsController {
public:
    virtual void Show(Callback<void()> doNext) = 0;  // called when he has answered, or could not be asked
    virtual void Hide() = 0;
    virtual void OpenPrivacy() = 0;
    virtual void OpenLicence() = 0;

protected:
    ~IAgreementsController() = default;
};

}  // namespace settings
