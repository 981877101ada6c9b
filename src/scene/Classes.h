#pragma once

class TypeList;

namespace scene {

// The systems and services of this room that live as long as a level.
TypeList Classes();

// The components that view files may name.
TypeList Components();

}  // namespace scene
