#pragma once

#include "engine/core/Expect.h"
#include "engine/core/Signal.h"

#include <vector>

namespace foundation {

// A service that is started and stopped by hand, and may be started again. Nothing uses it yet.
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

// Starts several managers in the order of their registration, and stops them in the same order. If one fails,
// those after it don't get their turn. One that is registered during the start is started, too; after that,
// the code that registers a manager starts it. Objects made by a scope need none of this: the scope's table
// gives their order.
class BaseManagersContainer : public BaseManager {
public:
    // There must be no T yet, so that GetManager<T> has one answer.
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
