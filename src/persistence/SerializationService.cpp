#include "persistence/SerializationService.h"

#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "persistence/PlayerProfileService.h"
#include "persistence/ProfileEntries.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

namespace persistence {

namespace {

using enum SerializationScope;  // except GameDataStorage, which is also a class

constexpr std::array allScopes = {System, Global, SerializationScope::GameDataStorage, Location, MiniGame};
constexpr SerializationTag waitingForLocation("WaitingForLocation", {Global, Location});

bool Contains(Operation operations, Operation one) {
    return static_cast<int>(operations) & static_cast<int>(one);
}

void Switch(std::vector<SerializationTag>& blocking, const SerializationTag& tag, bool enabled) {
    std::erase(blocking, tag);
    if (!enabled) {
        blocking.push_back(tag);
    }
}

bool IsFree(SerializationScope scope, const std::vector<SerializationTag>& blocking) {
    return std::ranges::none_of(blocking, [scope](const SerializationTag& tag) { return tag.Blocks(scope); });
}

void LogScopes(std::string_view what, const std::vector<SerializationTag>& blocking) {
    const auto free = [&blocking](SerializationScope scope) {
        return IsFree(scope, blocking) ? "True" : "False";
    };
    LogInfo(fmt::format("[Serialization] {} (system={} global={} location={} MiniGame={})", what,
                        free(System), free(Global), free(Location), free(MiniGame)));
}

bool IsExactly(const IProfileSegmentData& data, const std::type_info& type) { return typeid(data) == type; }

template<class T>
void CopyEntries(ProfileList<T>& entries) {
    if (entries) {
        for (std::shared_ptr<T>& entry : *entries) {
            entry = std::make_shared<T>(*entry);
        }
    }
}

// Shares the segments with the original.
ProfileData CopyOf(const ProfileData& profile) {
    ProfileData copy = profile;
    CopyEntries(copy.locations);
    CopyEntries(copy.miniGames);
    return copy;
}

}  // namespace

struct SerializationService::Registered final : LifetimeLink {
    Registered(SerializationService& owner, Lifetime& scope, IProfileSegmentSerializer& one)
        : service(owner), serializer(one) {
        Join(scope);
    }
    void LifetimeEnded() override {
        std::erase_if(service._serializers, [this](const auto& other) { return other.get() == this; });
    }

    SerializationService& service;
    IProfileSegmentSerializer& serializer;
};

SerializationService::SerializationService(Lifetime& lifetime, PlayerProfileService& profiles)
    : life(lifetime), _profiles(profiles) {
    SetLocationToLoad("");
    SetMiniGameToLoad("");
}

SerializationService::~SerializationService() = default;

void SerializationService::SetLocationToLoad(std::string id) {
    _locationId = std::move(id);
    _unrestored.erase(Location);
    LogInfo("[SerializationService] SetLocationToLoad=" + _locationId);
    EnableTag(waitingForLocation, Operation::All, !_locationId.empty());
}

void SerializationService::SetMiniGameToLoad(std::string id) {
    _miniGameId = std::move(id);
    _unrestored.erase(MiniGame);
    LogInfo("[SerializationService] SetMiniGameToLoad=" + _miniGameId);
    EnableTag(SerializationTag::MiniGame, Operation::All, !_miniGameId.empty());
}

void SerializationService::EnableTag(const SerializationTag& tag, Operation operation, bool enabled) {
    if (Contains(operation, Operation::Read)) {
        Switch(_blockingRead, tag, enabled);
    }
    if (Contains(operation, Operation::Write)) {
        Switch(_blockingWrite, tag, enabled);
    }
}

ProfileData& SerializationService::Profile() const {
    Expect(_profiles.LocalRawData() != nullptr, "the profile is loaded before it is changed");
    return *_profiles.LocalRawData();
}

std::vector<std::string> SerializationService::ActiveLocationIds() const {
    const std::shared_ptr<ProfileData>& profile = _profiles.LocalRawData();
    return profile ? IdsOf(profile->locations) : std::vector<std::string>();
}

std::vector<std::string> SerializationService::SavedMiniGamesIds() const {
    const std::shared_ptr<ProfileData>& profile = _profiles.LocalRawData();
    return profile ? IdsOf(profile->miniGames) : std::vector<std::string>();
}

std::vector<int> SerializationService::QuestsOverIn(const std::string& locationId) const {
    if (const ProfileLocationData* location = FindEntry(Profile().locations, locationId)) {
        for (const auto& segment : Items(location->data)) {
            if (const auto* town = dynamic_cast<const ISavedTown*>(segment.get())) {
                return town->QuestsOver();
            }
        }
    }
    return {};
}

void SerializationService::AddLocation(const std::string& id, bool enableOverwrite) {
    Add(Profile().locations, id, enableOverwrite);
}

void SerializationService::AddMiniGame(const std::string& id, bool enableOverwrite) {
    Add(Profile().miniGames, id, enableOverwrite);
}

template<class T>
void SerializationService::Add(ProfileList<T>& entries, const std::string& id, bool enableOverwrite) {
    if (enableOverwrite || !FindEntry(entries, id)) {
        AddEntry(entries, id);
        WriteFile(false);
    }
}

void SerializationService::RemoveLocation(const std::string& id) {
    RemoveEntry(Profile().locations, id);
    WriteFile(false);
}

void SerializationService::RemoveMiniGame(const std::string& id) {
    RemoveEntry(Profile().miniGames, id);
    WriteFile(false);
}

void SerializationService::Resolve(::Scope& scope) {
    for (IProfileSegmentSerializer* one : Every<IProfileSegmentSerializer>(scope)) {
        const auto isOne = [one](const auto& other) { return &other->serializer == one; };
        if (std::ranges::none_of(_serializers, isOne)) {
            _serializers.push_back(std::make_unique<Registered>(*this, scope.life, *one));
        }
    }
    std::ranges::stable_sort(_serializers, {}, [](const auto& one) { return one->serializer.Priority(); });
}

void SerializationService::Serialize(bool needsNotify) {
    if (_steps > 0) {
        _waiting.save = true;
        _waiting.notify |= needsNotify;
        return;
    }
    LogScopes("Serialize", _blockingWrite);
    Write(Segments::All, needsNotify);
}

bool SerializationService::CanWriteAll() const {
    return _steps == 0 && IsFree(Global, _blockingWrite) && IsFree(Location, _blockingWrite);
}

Promise<bool> SerializationService::SerializeAll() {
    if (CanWriteAll() && _unrestored.empty()) {
        return Write(Segments::All, true);
    }
    Serialize(true);
    return false;
}

void SerializationService::SerializePlay() {
    if (CanWriteAll()) {
        Write(Segments::All, false);
    }
}

void SerializationService::SerializeTransferData() { Write(Segments::Transferred, false); }

// Changes a copy, which then takes the profile's place as a whole.
Promise<bool> SerializationService::Write(Segments which, bool needsNotify) {
    const std::shared_ptr<ProfileData>& profile = _profiles.LocalRawData();
    if (!profile) {
        return false;
    }
    try {
        ProfileData next = CopyOf(*profile);
        for (const SerializationScope scope : allScopes) {
            const bool isFree = which == Segments::Transferred || IsFree(scope, _blockingWrite);
            if (isFree && !_unrestored.contains(scope)) {
                WriteScope(next, scope, which);
            }
        }
        *profile = std::move(next);
    } catch (...) {
        LogException(std::current_exception(), "SerializationService");
        return false;
    }
    saved.Raise();
    return WriteFile(needsNotify);
}

// A scope for which there is no serializer at the moment keeps its segments.
void SerializationService::WriteScope(ProfileData& profile, SerializationScope scope, Segments which) {
    std::vector<const std::type_info*> types;
    std::vector<std::shared_ptr<IProfileSegmentData>> written;
    for (const std::unique_ptr<Registered>& one : _serializers) {
        IProfileSegmentSerializer& serializer = one->serializer;
        if (serializer.Scope() == scope && (which == Segments::All || serializer.IsTransferData())) {
            LogInfo("[Serialization] \tSerialize: " + ShortNameOf(typeid(serializer)));
            types.push_back(&serializer.DataType());
            written.push_back(serializer.Serialize());
        }
    }
    ProfileSegments* list = types.empty() ? nullptr : ListOf(profile, scope, Missing::Add);
    if (!list) {
        return;
    }
    const bool keepOthers = which == Segments::Transferred || scope == MiniGame;
    std::erase_if(Filled(*list), [&](const std::shared_ptr<IProfileSegmentData>& old) {
        return !keepOthers || std::ranges::any_of(types, [&](auto* type) { return IsExactly(*old, *type); });
    });
    std::erase(written, nullptr);
    (*list)->insert((*list)->end(), written.begin(), written.end());
}

// Null when there is no such entry.
ProfileSegments* SerializationService::ListOf(ProfileData& profile, SerializationScope scope,
                                              Missing missing) const {
    const auto data = [missing](auto& entries, const std::string& id) -> ProfileSegments* {
        auto* entry = FindEntry(entries, id);
        if (!entry && missing == Missing::Add && !id.empty()) {
            entry = &AddEntry(entries, id);
        }
        return entry ? &entry->data : nullptr;
    };
    switch (scope) {
        case System:
            return &profile.system;
        case Global:
            return &profile.global;
        case SerializationScope::GameDataStorage:
            return &profile.gameDataStorage;
        case Location:
            return data(profile.locations, _locationId);
        case MiniGame:
            return data(profile.miniGames, _miniGameId);
    }
    return nullptr;
}

void SerializationService::Deserialize() {
    LogScopes("Deserialize", _blockingRead);
    if (!_profiles.LocalRawData()) {
        return;
    }
    for (const SerializationScope scope : allScopes) {
        if (IsFree(scope, _blockingRead)) {
            ReadScope(scope);
        }
    }
}

void SerializationService::ReadScope(SerializationScope scope) {
    _unrestored.erase(scope);
    const ProfileSegments* segments = ListOf(Profile(), scope, Missing::Skip);
    if (!segments) {
        LogError(scope == Location ? fmt::format("Location id={} not found for loading, locations found: {}",
                                                 _locationId, fmt::join(ActiveLocationIds(), ","))
                                   : fmt::format("MiniGame id={} not found for loading, MiniGame found: {}",
                                                 _miniGameId, fmt::join(SavedMiniGamesIds(), ",")));
        return;
    }
    const std::span<const std::shared_ptr<IProfileSegmentData>> found = Items(*segments);
    for (const std::unique_ptr<Registered>& one : _serializers) {
        IProfileSegmentSerializer& serializer = one->serializer;
        const auto fits = [&](const auto& data) { return IsExactly(*data, serializer.DataType()); };
        const auto segment = std::ranges::find_if(found, fits);
        if (serializer.Scope() == scope && segment != found.end()) {
            Read(serializer, *segment);
        }
    }
}

// A serializer that fails doesn't keep the others from getting their segments. The record of a city or a
// mini-game then stays as it is, whatever happens there in this visit. Other records are saved as usual, and
// a copy of the old file is kept.
void SerializationService::Read(IProfileSegmentSerializer& serializer,
                                const std::shared_ptr<IProfileSegmentData>& segment) {
    try {
        serializer.Deserialize(segment);
    } catch (...) {
        LogException(std::current_exception(), ShortNameOf(typeid(serializer)));
        if (serializer.Scope() == Location || serializer.Scope() == MiniGame) {
            _unrestored.insert(serializer.Scope());
        } else {
            _profiles.KeepAsRead();
        }
    }
}

void SerializationService::ResetAllProgress() {
    _profiles.ResetAllProgress();
    Deserialize();
}

Promise<bool> SerializationService::WriteFile(bool needsNotify) {
    if (_steps > 0) {
        _waiting.write = true;
        co_return false;
    }
    const bool written = co_await _profiles.WriteAsync();
    if (needsNotify) {
        onSerializationCompleted.Raise();
    }
    co_return written;
}

void SerializationService::EndStep() {
    if (--_steps > 0) {
        return;
    }
    const Waiting waiting = std::exchange(_waiting, {});
    if (waiting.save) {
        Serialize(waiting.notify);
    } else if (waiting.write) {
        WriteFile(false);
    }
}

}  // namespace persistence

template<>
Type Describe<persistence::SerializationService>() {
    return Class<persistence::SerializationService>("Persistence.SerializationService")
        .Needs<Lifetime, persistence::PlayerProfileService>();
}
