#include "foundation/BaseManager.h"

namespace foundation {

void BaseManager::StartInit() {
    Expect(!_inited, "A manager is started once.");
    Init();
    _inited = true;
    onInitCompleted.Raise();
}

void BaseManager::StartUninit() {
    Expect(_inited, "Only a manager that was started is stopped.");
    Uninit();
    _inited = false;
    onUninitCompleted.Raise();
}

void BaseManagersContainer::Init() {
    PreInit();
    for (size_t next = 0; next < _managers.size(); ++next) {  // one of them may register others
        _managers[next]->StartInit();
    }
    PostInit();
}

void BaseManagersContainer::Uninit() {
    PreUninit();
    for (BaseManager* manager : std::vector(_managers)) {
        if (manager->IsInited()) {  // not one that came after the start
            manager->StartUninit();
        }
    }
    PostUninit();
}

}  // namespace foundation
