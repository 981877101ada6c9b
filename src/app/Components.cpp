#include "app/Components.h"

class Animator;
class Director;
class Figure;
class ParticleSystem;
class WindowView;

namespace app {

TypeList Components() { return TypeList().Add<Animator, Director, Figure, ParticleSystem, WindowView>(); }

}  // namespace app
