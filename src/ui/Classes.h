#pragma once

class TypeList;

namespace ui {

// The classes of this room, for the level's scope.
TypeList Classes();

// The components that view files may name after a plus.
TypeList Components();

}  // namespace ui
