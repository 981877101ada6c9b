#include "engine/core/Needs.h"
#include "engine/device/Device.h"
#include "services/IRateUsService.h"
#include "services/SystemQuestions.h"

namespace services {

// A player who says yes is sent to the game's page in the store. Nobody asks how many stars they would give.
class RateUsService final : public IRateUsService {
public:
    RateUsService(Lifetime& scopeLife, SystemQuestions& questions, IDevice& device)
        : life(scopeLife), _questions(questions), _device(device) {}

    void RequestRateUs(QuestionTexts texts, std::string rateUrl) override {
        Ask(std::move(texts), std::move(rateUrl));
    }

    Lifetime& life;

private:
    Promise<> Ask(QuestionTexts texts, std::string rateUrl) {
        if (co_await _questions.Ask("RateUs", std::move(texts))) {
            _device.Open(rateUrl);
        }
    }

    SystemQuestions& _questions;
    IDevice& _device;
};

}  // namespace services

template<>
Type Describe<services::RateUsService>() {
    return Class<services::RateUsService>("Services.RateUsService")
        .Is<services::IRateUsService>()
        .Needs<Lifetime, services::SystemQuestions, IDevice>();
}
