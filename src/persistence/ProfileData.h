#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

class Fields;

namespace persistence {

// The saved data of one part of the game. Its class is a plain record with a list of fields, and is listed by
// name in the table that the storage format is given.
class IProfileSegmentData {
public:
    virtual ~IProfileSegmentData() = default;
};

// The questions that a town's segment answers while the player is elsewhere.
class ISavedTown : public IProfileSegmentData {
public:
    virtual std::vector<int> QuestsOver() const = 0;  // collected or run out
};

// A list that is absent was never written; an empty one was.
template<class T>
using ProfileList = std::optional<std::vector<std::shared_ptr<T>>>;
using ProfileSegments = ProfileList<IProfileSegmentData>;

struct ProfileLocationData {
    virtual ~ProfileLocationData() = default;
    void Visit(Fields& fields);

    std::string id;
    ProfileSegments data;
};

struct ProfileMiniGameData {
    virtual ~ProfileMiniGameData() = default;
    void Visit(Fields& fields);

    std::string id;
    ProfileSegments data{std::in_place};
};

// Texts are read as this, so they have to name their class: else any answer of a troubled server would pass
// as an empty profile.
class IProfileData {
public:
    virtual ~IProfileData() = default;
};

// Everything that is kept of a player: one document for memory, the save file and the server.
struct ProfileData final : IProfileData {
    void Visit(Fields& fields);

    int index = 0;  // counts the writes; of two copies the one with the greater number is newer
    ProfileSegments system;
    ProfileSegments global;
    ProfileList<ProfileLocationData> locations;
    ProfileList<ProfileMiniGameData> miniGames;
    ProfileSegments gameDataStorage;
};

// The member `Version` of each saved record, at its place among the others: always written, never read.
Fields& VisitVersion(Fields& fields);

}  // namespace persistence
