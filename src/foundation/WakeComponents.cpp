#include "engine/stage/Stage.h"

// Components of one line each, for view files; none uses them yet. They act when their object is first active
// on the stage.
namespace foundation {

// For notes and samples that players never see.
class DestroyOnWake final : public Component {
    void Enabled() override { Destroy(Owner()); }
};

class DontDestroyObject final : public Component {
    void Enabled() override { Owner().OnStage().KeepAcrossScenes(Owner()); }
};

}  // namespace foundation

template<>
Type Describe<foundation::DestroyOnWake>() {
    return Class<foundation::DestroyOnWake>("Foundation.DestroyOnWake");
}
template<>
Type Describe<foundation::DontDestroyObject>() {
    return Class<foundation::DontDestroyObject>("Foundation.DontDestroyObject");
}
