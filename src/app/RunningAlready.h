#pragma once

namespace app {

class Engine;

// For whoever starts the game twice at the same time: the first one has his farm. The program ends with the
// window.
void ShowRunningAlready(Engine& engine);

}  // namespace app
