#pragma once

#include "services/QuestionView.h"

namespace services {

// Asks for a rating in the way of the device.
class IRateUsService {
public:
    virtual ~IRateUsService() = default;

    // Returns at once. Who agrees comes to the address.
    virtual void RequestRateUs(QuestionTexts texts, std::string rateUrl) = 0;
};

}  // namespace services
