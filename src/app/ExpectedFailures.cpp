#include "app/ExpectedFailures.h"

#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "economy/InsufficientlyException.h"
#include "engine/core/Log.h"

namespace app {

Promise<bool> ExpectedFailures::ProcessException(foundation::UnhandledError error) {
    try {
        std::rethrow_exception(error.exception);
    } catch (const economy::InsufficientlyException&) {
        return true;
    } catch (const economy::PurchaseFailureException& failure) {
        LogWarning(std::string("Nothing was bought: ") + failure.what());
        return true;
    } catch (const economy::AdsFailedException& failure) {
        LogWarning(std::string("No video was watched: ") + failure.what());
        return true;
    } catch (...) {
        return false;
    }
}

}  // namespace app
