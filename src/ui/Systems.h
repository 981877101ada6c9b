#pragma once

class TypeList;

namespace ui {

// The systems of this room, for the level's scope.
TypeList Systems();

}  // namespace ui
