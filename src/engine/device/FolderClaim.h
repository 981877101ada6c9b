#pragma once

class Folder;

// Keeps two runs of the program from using one folder at the same time, where each would write over what the
// other has saved. It ends with this object, and also with a program that is killed.
class FolderClaim {
public:
    // Waits so long for another program that is about to end.
    explicit FolderClaim(const Folder& folder, double seconds = 2);
    ~FolderClaim();
    FolderClaim(const FolderClaim&) = delete;

    bool Granted() const { return _granted; }

private:
    int _descriptor;
    bool _granted = true;  // also where the file system knows no claims
};
