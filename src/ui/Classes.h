#pragma once

class TypeList;

namespace ui {

// The classes of this room, for the level's scope.
TypeList Classes();

// What view files may name behind a plus.
TypeList Components();

}  // namespace ui
