#pragma once

#include "services/QuestionView.h"

namespace services {

// Asks for a rating in the device's own way.
class IRateUsService {
public:
    virtual ~IRateUsService() = default;

    // Returns at once. Opens the address if the player agrees.
    virtual void RequestRateUs(QuestionTexts texts, std::string rateUrl) = 0;
};

}  // namespace services
