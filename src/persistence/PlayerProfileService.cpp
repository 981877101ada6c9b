#include "persistence/PlayerProfileService.h"

#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Document.h"
#include "persistence/ILocalStorageService.h"

#include <limits>

namespace persistence {

namespace {

const std::string profileName = "Profile";

// A damaged byte of an encrypted file may pass for another letter: only the 16 bytes after it show the
// damage.
const std::string padding(16, ' ');

struct Loaded {
    std::shared_ptr<ProfileData> profile;
    bool isWhole = false;
};

// Runs on the storage's thread, for one file after another until one is whole. Until then the first damaged
// one counts.
SaveFiles::Quality Load(const std::string& contents, const JsonStorageFormat& format, Loaded& loaded) {
    if (!contents.starts_with('{')) {
        LogWarning("Unknown storage format!");
        return SaveFiles::Quality::Unusable;
    }
    JsonMistakes mistakes;
    const Loaded found{format.DeserializeFromJson(contents, mistakes), mistakes.empty()};
    LogMistakes(mistakes);
    if (found.profile && (found.isWhole || !loaded.profile)) {
        loaded = found;
    }
    return !found.profile  ? SaveFiles::Quality::Unusable
           : found.isWhole ? SaveFiles::Quality::Whole
                           : SaveFiles::Quality::Damaged;
}

}  // namespace

PlayerProfileService::PlayerProfileService(Lifetime& lifetime, ILocalStorageService& storage,
                                           const JsonStorageFormat& format)
    : life(lifetime), _storage(storage), _format(format) {}

std::string PlayerProfileService::SaveFilePath() const { return _storage.GetFileNameForRead(profileName); }

Promise<bool> PlayerProfileService::LoadOrCreateLocalProfileAsync() {
    const auto loaded = std::make_shared<Loaded>();
    co_await _storage.ReadAsync(profileName, [loaded, format = _format](const std::string& contents) {
        return Load(contents, format, *loaded);
    });
    _loadedFromSave = loaded->profile != nullptr;
    _isDamaged = _loadedFromSave && !loaded->isWhole;
    _profile = _loadedFromSave ? loaded->profile : std::make_shared<ProfileData>();
    co_return !_loadedFromSave;
}

Promise<bool> PlayerProfileService::WriteAsync() {
    if (!_profile) {
        co_return false;
    }
    _unwritten = true;
    const bool written = co_await Write();
    _unwritten = !written;
    if (!written) {
        writeFailed.Raise();
    }
    co_return written;
}

Promise<bool> PlayerProfileService::Write() {
    _profile->index += _profile->index < std::numeric_limits<int>::max();
    return _storage.WriteAsync(profileName, _format.SerializeToJson(_profile) + padding);
}

void PlayerProfileService::OnDispose() {
    if (_unwritten) {
        Write();
    }
}

void PlayerProfileService::KeepServerCopy(std::string text) {
    _storage.KeepServerCopy(profileName, std::move(text));
}

void PlayerProfileService::KeepAsRead() { _storage.KeepAsRead(profileName); }

std::string PlayerProfileService::SerializeProfileToJson() const {
    return _profile ? _format.SerializeToJson(_profile) : "";
}

PlayerProfileService::ServerCopy PlayerProfileService::TryReplaceProfileFromJson(std::string_view text) {
    JsonMistakes mistakes;
    std::shared_ptr<ProfileData> other = _format.DeserializeFromJson(text, mistakes);
    LogMistakes(mistakes);
    if (!other) {
        return ServerCopy::Unreadable;
    }
    const bool isDamaged = !mistakes.empty();
    if (isDamaged) {
        KeepServerCopy(std::string(text));
    }
    const bool isOneWhole = _loadedFromSave && _isDamaged != isDamaged;
    const bool isNewer = !_profile || other->index > _profile->index;
    if (isOneWhole ? isDamaged : !isNewer) {
        return ServerCopy::NotNewer;
    }
    _profile = std::move(other);
    _isDamaged = isDamaged;
    return ServerCopy::Taken;
}

void PlayerProfileService::ResetAllProgress() {
    LogWarning("[PlayerProfileService] Resetting all progress to start!");
    if (!_profile) {
        _profile = std::make_shared<ProfileData>();
        _loadedFromSave = false;
    }
    _profile->global.reset();
    if (_profile->locations) {
        _profile->locations->clear();
    }
    if (_profile->miniGames) {
        _profile->miniGames->clear();
    }
}

void PlayerProfileService::DeleteAll() {
    _storage.DeleteAllVersions(profileName);
    _profile = std::make_shared<ProfileData>();
    _loadedFromSave = false;
    _unwritten = false;
}

}  // namespace persistence

template<>
Type Describe<persistence::PlayerProfileService>() {
    return Class<persistence::PlayerProfileService>("Persistence.PlayerProfileService")
        .Needs<Lifetime, persistence::ILocalStorageService, persistence::JsonStorageFormat>();
}
