#include "definitions/Buildings.h"
#include "engine/core/Scope.h"
#include "engine/stage/Stage.h"
#include "shell/SoundController.h"

namespace ui {

// The sound of every button, also of those that are made while the game runs.
class UISound final {
public:
    UISound(Stage& stage, shell::ISoundController& soundController) {
        stage.buttonClicked.Subscribe(
            life, [&soundController] { soundController.Play(definitions::SoundNameEnum::Button); });
    }

    Lifetime life;
};

}  // namespace ui

template<>
Type Describe<ui::UISound>() {
    return Class<ui::UISound>("Ui.UISound").Needs<Stage, shell::ISoundController>();
}
