#pragma once

class TypeList;

namespace ui {

// The classes of this room, for the level's scope.
TypeList Classes();

}  // namespace ui
