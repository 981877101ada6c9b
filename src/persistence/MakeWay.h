#pragma once

#include <string>

class Folder;

namespace persistence {

// Moves aside what keeps a file from being written into its folder, which must be the game's own: a folder in
// the file's place, a file in the folder's place, or a folder that nobody may write to. False when there was
// no such thing, or it can't be moved.
bool MakeWay(const Folder& folder, const std::string& file);

}  // namespace persistence
