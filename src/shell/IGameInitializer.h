#pragma once

namespace shell {

// What differs between the kinds of builds from the first moment on. The scope has the one for this build.
class IGameInitializer {
public:
    virtual ~IGameInitializer() = default;

    virtual void Initialize() = 0;
    virtual bool IsInAppsAvailable() const = 0;  // whether the shop shows what the store sells
};

}  // namespace shell
