#pragma once

class TypeList;

namespace windows {

// The classes of this room that scopes are made of.
TypeList Classes();

// What view files may name.
TypeList Components();

}  // namespace windows
