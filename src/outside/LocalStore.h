#pragma once

#include "economy/IInappController.h"
#include "foundation/StoredValue.h"

#include <limits>

class Clock;
class IDeviceClock;

namespace shell {
class DefinitionsHolder;
}

namespace outside {

// Stands in for the store of a phone. It sells every product of the game for nothing and remembers what it
// has sold, as a real one does. Cheats and tests decide how it answers.
class LocalStore final : public economy::IInappController {
public:
    LocalStore(Lifetime& scopeLife, Clock& clock, const IDeviceClock& deviceClock, Preferences& preferences,
               const shell::DefinitionsHolder& definitions);

    static constexpr double never = std::numeric_limits<double>::infinity();
    struct Answer {
        std::optional<economy::PurchaseFailureReason> failure = {};
        double seconds = 1;  // that a purchase takes
    };
    Answer answer;  // to all purchases from now on

    Promise<> Initialize() override;
    void Buy(std::string productId) override;
    Promise<> RestorePurchases() override;
    void Confirm(const std::string& transactionId) override;
    Promise<std::string> GetLabel(std::string productId) override;

    Lifetime& life;

private:
    struct Sale {
        void Visit(Fields& f);

        std::string productId;
        std::string transactionId;
        bool isConfirmed = false;
    };

    Promise<> AnswerTo(std::string productId, Answer how);
    void Report(const Sale& sale, bool isRestored);
    void Save();

    Clock& _clock;
    const IDeviceClock& _deviceClock;
    Preferences& _preferences;
    const shell::DefinitionsHolder& _definitions;
    foundation::StoredValue<std::vector<Sale>> _sales;
};

}  // namespace outside
