#include "app/Components.h"

class Animator;
class Director;
class Figure;
class ModalShade;
class ParticleSystem;
class WindowView;

namespace app {

TypeList Components() { return TypeList().Add<Animator, Director, Figure, ModalShade, ParticleSystem, WindowView>(); }

}  // namespace app
