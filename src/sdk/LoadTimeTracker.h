#pragma once

#include "engine/core/DateTime.h"

#include <initializer_list>

class IDeviceClock;

namespace sdk {

// The milestones of the game's start, and how long each took.
class LoadTimeTracker {
public:
    struct Milestone {
        bool Reached() const { return at != DateTime(); }

        DateTime at;
        float duration = 0;  // in seconds, since the milestone before it

    private:
        friend LoadTimeTracker;
        Duration _sinceBoot;
    };

    explicit LoadTimeTracker(const IDeviceClock& clock) : _clock(clock) {}

    void TrackPlatformSdkRootInitTime() { Reach(_root, {}); }
    void TrackConfigInfoRequest() { Reach(_infoRequested, {&_root}); }
    void TrackConfigInfoReceived() { Reach(_infoReceived, {&_infoRequested}); }
    void TrackConfigRequest() { Reach(_configRequested, {&_infoReceived}); }
    void TrackConfigReceived() { Reach(_configReceived, {&_configRequested}); }
    void TrackGameStart() { Reach(_gameStarted, {&_configReceived, &_infoReceived, &_configRequested}); }

    const Milestone& Root() const { return _root; }
    const Milestone& ConfigInfoRequested() const { return _infoRequested; }
    const Milestone& ConfigInfoReceived() const { return _infoReceived; }
    const Milestone& ConfigRequested() const { return _configRequested; }
    const Milestone& ConfigReceived() const { return _configReceived; }
    const Milestone& GameStarted() const { return _gameStarted; }

private:
    // The duration counts from the first in `since` that was reached. If none was, it stays unchanged.
    void Reach(Milestone& milestone, std::initializer_list<const Milestone*> since);

    const IDeviceClock& _clock;
    Milestone _root;
    Milestone _infoRequested;
    Milestone _infoReceived;
    Milestone _configRequested;
    Milestone _configReceived;
    Milestone _gameStarted;
};

}  // namespace sdk
