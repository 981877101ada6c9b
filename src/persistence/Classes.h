#pragma once

class TypeList;

namespace persistence {

// The classes of this room that live as long as the program: those that keep the game on this device, and
// those that bring it to the game server.
TypeList Services();
TypeList NetworkClasses();

// Those that live as long as a level.
TypeList LevelSerializers();

// The records of all that is saved, for the storage format.
TypeList SavedTypes();

}  // namespace persistence
