#pragma once

namespace app {

class Engine;

// For players who start the game while it is running already: the first program has their farm. This one ends
// with the window.
void ShowRunningAlready(Engine& engine);

}  // namespace app
