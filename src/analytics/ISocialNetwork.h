#pragma once

namespace analytics {

// A network that only wants to know that the game was started.
class ISocialNetwork {
public:
    virtual bool IsInitialized() const = 0;
    virtual void Initialize() = 0;

protected:
    ~ISocialNetwork() = default;
};

}  // namespace analytics
