#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "persistence/ProfileSegmentSerializer.h"

#include <set>
#include <string>
#include <vector>

class Scope;

namespace persistence {

class PlayerProfileService;

// Saves the game into the player's profile and restores it from there. It asks the serializers that exist at
// the moment, and leaves out the scopes that a tag blocks: the profile then keeps what it has of them.
class SerializationService {
public:
    SerializationService(Lifetime& life, PlayerProfileService& profiles);
    ~SerializationService();
    Lifetime& life;

    // The city and the mini-game whose segments are saved and restored; empty for none.
    const std::string& LocationToLoad() const { return _locationId; }
    void SetLocationToLoad(std::string id);
    const std::string& MiniGameToLoad() const { return _miniGameId; }
    void SetMiniGameToLoad(std::string id);

    // All cities and mini-games of the profile.
    std::vector<std::string> ActiveLocationIds() const;
    std::vector<std::string> SavedMiniGamesIds() const;

    std::vector<int> QuestsOverIn(const std::string& locationId) const;  // as of its last save

    // Adds an empty entry. An existing one is only replaced with enableOverwrite.
    void AddLocation(const std::string& id, bool enableOverwrite);
    void RemoveLocation(const std::string& id);
    void AddMiniGame(const std::string& id, bool enableOverwrite);
    void RemoveMiniGame(const std::string& id);

    // Enabling a tag ends its blocking, however often it was disabled.
    void EnableTag(const SerializationTag& tag, Operation operation, bool enabled);

    // Uses the serializers of the scope until it ends.
    void Resolve(Scope& scope);

    // Either everything in the game that may be saved gets into the profile, or nothing. The file is written
    // in the background; then the signal is raised if needsNotify.
    void Serialize(bool needsNotify);
    Signal<> onSerializationCompleted;
    Signal<> saved;  // at each save, as soon as it is in the profile: for data that is kept beside it

    // The same. True when the file then holds the whole game, with nothing left out.
    Promise<bool> SerializeAll();

    // Saves what was played since the last time. Does nothing while some of it is blocked.
    void SerializePlay();

    // Only what the player takes along into another city, even if it is blocked.
    void SerializeTransferData();

    void Deserialize();
    void ResetAllProgress();

    // Something that has to be saved as a whole, such as a payment and what it buys. Saves requested
    // meanwhile are made as one at its end.
    class Step {
    public:
        explicit Step(SerializationService& service) : _service(service) { ++_service._steps; }
        ~Step() { _service.EndStep(); }
        Step(const Step&) = delete;

    private:
        SerializationService& _service;
    };

private:
    struct Registered;
    enum class Segments { All, Transferred };
    enum class Missing { Skip, Add };

    ProfileData& Profile() const;
    bool CanWriteAll() const;
    template<class T>
    void Add(ProfileList<T>& entries, const std::string& id, bool enableOverwrite);
    Promise<bool> Write(Segments which, bool needsNotify);  // false when it failed

    void WriteScope(ProfileData& profile, SerializationScope scope, Segments which);
    void ReadScope(SerializationScope scope);
    void Read(IProfileSegmentSerializer& serializer, const std::shared_ptr<IProfileSegmentData>& segment);
    ProfileSegments* ListOf(ProfileData& profile, SerializationScope scope, Missing missing) const;

    Promise<bool> WriteFile(bool needsNotify);
    void EndStep();

    PlayerProfileService& _profiles;
    std::string _locationId;
    std::string _miniGameId;
    std::vector<std::unique_ptr<Registered>> _serializers;  // in the order of their priority
    std::vector<SerializationTag> _blockingRead;
    std::vector<SerializationTag> _blockingWrite;
    std::set<SerializationScope> _unrestored;  // failed to load in this visit

    struct Waiting {
        bool save = false;
        bool write = false;
        bool notify = false;
    };
    int _steps = 0;
    Waiting _waiting;  // what to do when the steps end
};

}  // namespace persistence
