#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

#include <optional>
#include <string>
#include <vector>

class ParticleSystem;

namespace scene {

// Shows that an animal has been promoted: it wears what its figure calls "look", or is golden all over. The
// view may also name skins for that, and objects that are only there with one of the looks.
class UpgradeViewObject final : public Component, public IAnimalUpgradeView, public IGoldenUpgradeView {
public:
    void Visit(Fields& f);

    // Also works while the animal is hidden; the effect only plays when it can be seen.
    void SetUpgraded(bool isUpgraded, bool forceUpdate) override;
    void SetGoldenView() override;

private:
    void Created() override { ShowLook(); }
    void ShowLook() const;
    void SetSkin(bool isUpgraded) const;

    Ref<Object> _figure;
    std::vector<Ref<Object>> _normal;
    std::vector<Ref<Object>> _upgraded;
    std::vector<Ref<Object>> _golden;
    std::string _normalSkin;
    std::string _upgradedSkin;
    std::string _goldenSkin;
    OptionalRef<ParticleSystem> _fxOnUpdateSkin;
    std::optional<bool> _isUpgraded;
    bool _isGolden = false;
};

}  // namespace scene
