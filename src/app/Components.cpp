#include "app/Components.h"

#include "scene/Classes.h"
#include "ui/Classes.h"
#include "windows/Classes.h"

class Animator;
class CanvasScaler;
class Director;
class Figure;
class ModalShade;
class ParticleSystem;
class WindowView;

namespace foundation {
class DestroyOnWake;
class DontDestroyObject;
}  // namespace foundation

namespace shell {
class CloseableView;
class ForceUpdateView;
class LoaderCanvas;
class LoaderView;
class TitleView;
}  // namespace shell

namespace tutorial {
class LockScreenView;
class TouchRelay;
}  // namespace tutorial

namespace app {

TypeList Components() {
    return TypeList()
        .Add<Animator, CanvasScaler, Director, Figure, ModalShade, ParticleSystem, WindowView>()
        .Add<foundation::DestroyOnWake, foundation::DontDestroyObject>()
        .Add<shell::CloseableView, shell::ForceUpdateView, shell::LoaderCanvas, shell::LoaderView,
             shell::TitleView>()
        .Add<tutorial::LockScreenView, tutorial::TouchRelay>()
        .Add(ui::Components())
        .Add(windows::Components())
        .Add(scene::Components());
}

}  // namespace app
