#pragma once

class TypeList;

namespace ui {

// The classes of this room that view files may name behind a plus.
TypeList Components();

}  // namespace ui
