#pragma once

class Scope;

namespace app {

class Engine;

// Makes the canvas of a level with all its windows. They are hidden, and others find them by their class.
void AddCanvas(Scope& level, Engine& engine);

// Gives the scope the single parts of its scene that objects of the level ask for by their class.
void GiveParts(Scope& level, Engine& engine);

}  // namespace app
