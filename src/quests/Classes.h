#pragma once

class TypeList;

namespace quests {

// The classes of this room, for the scopes.
TypeList Classes();

// The components that view files may name.
TypeList Components();

}  // namespace quests
