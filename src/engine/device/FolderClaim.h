#pragma once

class Folder;

// Keeps two runs of the program from using one folder at the same time, where each would write over what the
// other has saved. The claim ends with this object, and also when the program is killed.
class FolderClaim {
public:
    // Waits up to `seconds` for another program that is about to end.
    explicit FolderClaim(const Folder& folder, double seconds = 2);
    ~FolderClaim();
    FolderClaim(const FolderClaim&) = delete;

    bool Granted() const { return _granted; }

private:
    int _descriptor;
    bool _granted = true;  // also when the file system can't lock folders
};
