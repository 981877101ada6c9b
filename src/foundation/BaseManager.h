#pragma once

#include "engine/core/Expect.h"
#include "engine/core/Signal.h"

#include <vector>

namespace foundation {

// A service that is started and stopped by hand, and may be started again.
class BaseManager {
public:
    virtual ~BaseManager() = default;

    void StartInit();    // not twice without a stop in between
    void StartUninit();  // only after a start
    bool IsInited() const { return _inited; }

    Signal<> onInitCompleted;
    Signal<> onUninitCompleted;

protected:
    virtual void Init() = 0;
    virtual void Uninit() = 0;

private:
    bool _inited = false;
};

// Starts several, one after another in the order of their registration, and stops them in the same order. One
// that fails keeps those behind it from their turn. One that joins during the start is started, too; later it
// is up to whoever registers it. What a scope makes needs none of this: it has its order from the scope's
// table.
class BaseManagersContainer : public BaseManager {
public:
    // None that is a T may be there already, so that GetManager<T> has one answer.
    template<class T>
    void RegisterManager(T& manager) {
        Expect(!GetManager<T>(), "A container has one manager of a kind.");
        _managers.push_back(&manager);
    }

    template<class T>
    T* GetManager() const {
        for (BaseManager* manager : _managers) {
            if (auto* wanted = dynamic_cast<T*>(manager)) {
                return wanted;
            }
        }
        return nullptr;
    }
    const std::vector<BaseManager*>& GetManagers() const { return _managers; }
    void ClearManagers() { _managers.clear(); }  // stops none

protected:
    void Init() final;
    void Uninit() final;

    virtual void PreInit() {}  // may still register some
    virtual void PostInit() {}
    virtual void PreUninit() {}
    virtual void PostUninit() {}

private:
    std::vector<BaseManager*> _managers;
};

}  // namespace foundation
