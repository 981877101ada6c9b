#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/core/Turns.h"
#include "persistence/JsonStorageFormat.h"

namespace persistence {

class ILocalStorageService;

// Holds the player's profile for the whole run and brings it to the save file and back.
class PlayerProfileService final : public IDispose {
public:
    PlayerProfileService(Lifetime& life, ILocalStorageService& storage, const JsonStorageFormat& format);
    Lifetime& life;

    // Null until it has been loaded for the first time.
    const std::shared_ptr<ProfileData>& LocalRawData() const { return _profile; }
    bool IsLoadedFromSave() const { return _loadedFromSave; }

    // The file that would be loaded.
    std::string SaveFilePath() const;

    // True when there was nothing to load and the profile is new.
    Promise<bool> LoadOrCreateLocalProfileAsync();

    // Ends when the profile, as it is now, has been written. A failed write is logged and gives false; the
    // next one makes up for it, at the latest when the program ends.
    Promise<bool> WriteAsync();

    Signal<> writeFailed;

    // Some loaded records could not be used: the next write keeps a copy of the old file.
    void KeepAsRead();

    // Empty when there is no profile.
    std::string SerializeProfileToJson() const;

    // Takes the server's copy if it is better: a whole one beats a damaged one, else the newer one wins.
    enum class ServerCopy { Taken, NotNewer, Unreadable };
    ServerCopy TryReplaceProfileFromJson(std::string_view text);

    // Writes the server's copy to a file, in case something in it can be rescued: the next upload replaces
    // it.
    void KeepServerCopy(std::string text);

    void ResetAllProgress();
    void DeleteAll();

    void OnDispose() override;

private:
    Promise<bool> Write();

    ILocalStorageService& _storage;
    const JsonStorageFormat& _format;
    std::shared_ptr<ProfileData> _profile;
    bool _loadedFromSave = false;
    bool _isDamaged = false;  // part of it could not be read
    bool _unwritten = false;  // the last write hasn't succeeded
};

}  // namespace persistence
