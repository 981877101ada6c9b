#pragma once

namespace economy {

// What the economy wants of those who save the profile.
class ISaver {
public:
    virtual void Save(bool needsNotify) = 0;  // the server hears of it, too, if it needs to

protected:
    ~ISaver() = default;
};

}  // namespace economy
