#pragma once

class TypeList;

namespace persistence {

// What keeps the player's game on the game server, for the scope of the application.
TypeList NetworkClasses();

}  // namespace persistence
