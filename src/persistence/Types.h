#pragma once

class TypeList;

namespace persistence {

// The records of all that is saved, for the storage format.
TypeList SavedTypes();

// What lives as long as the program, and what as long as a level.
TypeList Services();
TypeList LevelSerializers();

}  // namespace persistence
