#pragma once

#include "engine/device/Background.h"
#include "persistence/FileStorageService.h"
#include "persistence/PlayerProfileService.h"

// The classes that save and load, for one run of the program.
class SavedGame {
public:
    static inline const persistence::AES::Context cipher{
        .saltKey = "fedcba9876543210", .password = "0123456789abcdef", .viKey = "ABCDEFGHIJKLMNOPQ"};

    explicit SavedGame(const Folder& player, const TypeList& segments = {})
        : _storage(_background, persistence::ReleaseStorageOptions(player, cipher)), _format(segments) {}
    ~SavedGame() {
        life.End();
        profiles.OnDispose();
    }

    // Waits until everything is written or read, however busy the disk is.
    void Wait() {
        _background.Finish(600);
        EndFrame();
    }

    bool Load() {
        const Promise<bool> isNew = profiles.LoadOrCreateLocalProfileAsync();
        Wait();
        return !isNew.Value();
    }
    void Write() {
        profiles.WriteAsync();
        Wait();
    }
    persistence::ProfileData& Profile() const { return *profiles.LocalRawData(); }
    int Index() const { return Profile().index; }

    Lifetime life;

private:
    Background _background;
    persistence::FileStorageService _storage;
    persistence::JsonStorageFormat _format;

public:
    persistence::PlayerProfileService profiles{life, _storage, _format};
};
