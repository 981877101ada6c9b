#include "app/SdkWait.h"

#include "engine/core/Clock.h"

namespace app {

void SdkWait::Start() {
    if (_sdk) {
        _late = _clock.Real(longest);
        _initialised = _sdk->Initialize();
    }
}

Promise<> SdkWait::Configured() {
    if (_sdk) {
        co_await Any(_sdk->Configured(), _late);
    }
}

Promise<> SdkWait::Initialised() { co_await Any(_initialised, _late); }

}  // namespace app

template<>
Type Describe<app::SdkWait>() {
    return Class<app::SdkWait>("App.SdkWait").Needs<Lifetime, Clock, Maybe<sdk::IPlatformSDK>>();
}
