#pragma once

namespace shell {

// The differences between the kinds of builds. The scope has the object for this build.
class IGameInitializer {
public:
    virtual ~IGameInitializer() = default;

    virtual void Initialize() = 0;
    virtual bool IsInAppsAvailable() const = 0;  // whether the shop shows what the store sells
};

}  // namespace shell
