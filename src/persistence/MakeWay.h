#pragma once

#include <string>

class Folder;

namespace persistence {

// Moves an obstacle aside that keeps a file from being written: a folder in the file's place, a file in the
// folder's place, or a folder that nobody may write to. The folder must be the game's own. False when there
// was no obstacle, or it can't be moved.
bool MakeWay(const Folder& folder, const std::string& file);

}  // namespace persistence
