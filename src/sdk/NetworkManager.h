#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "sdk/ConfigLoader.h"
#include "sdk/EventManager.h"
#include "sdk/WebHelper.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace sdk {

class AppKnowledge;
class EventFactory;
class HeartbeatWorker;
class ISender;
class SendWorker;

// The link to the platform server. Its start decides for the whole run: either the server has opened a
// session, or the events stay in the stash for a later run. Nothing that is tracked meanwhile gets lost.
class NetworkManager {
public:
    NetworkManager(AppKnowledge& knowledge, const EventFactory& factory);
    ~NetworkManager();

    // Done when that is decided. It may take hours without a server, and no time at all without any address.
    Promise<> Initialize();
    void Start(Callback<void()> heartbeat);  // from now on, tracked events are sent
    void Stop();                             // it may be initialised again

    Promise<bool> RequestSession();
    void SendEvent(EventData event);
    void SendEventForced(EventData event);  // with all that waits, at the next tick
    void ApplicationPaused(bool paused);

    bool HasPlatform() const { return !PlatformUris().empty(); }  // without one, events are dropped
    bool Initialized() const { return _isInitialized; }
    Duration SessionAge() const;

    ConfigLoader configLoader;
    Signal<bool> onInitializedChanged;
    Signal<DateTime> onServerTimeReceived;
    Signal<const EventData&> tracked;  // each event, as soon as it is tracked

private:
    struct SessionData {
        std::string playerId;
        std::string nodeId;
        std::string sessionId;
    };

    // Each ends with the run.
    Promise<> Initialize(Lifetime& run);
    Promise<bool> ConnectToKorvel(Lifetime& run, int numTries, double delay);
    Promise<bool> StartSession(Lifetime& run);
    Promise<> StayOffline(Lifetime& run);

    Promise<std::optional<SessionData>> StartRequest(WebHelper webHelper, EventData data);
    std::optional<SessionData> Read(const WebAnswer& answer) const;
    const std::vector<std::string>& PlatformUris() const;
    void SetInitialized(bool initialized);

    AppKnowledge& _knowledge;
    const EventFactory& _factory;
    EventManager _events;
    std::string _platformUri;               // the one that answers
    std::unique_ptr<WebHelper> _webHelper;  // only while the server knows this session
    std::unique_ptr<ISender> _sender;
    std::unique_ptr<SendWorker> _sendWorker;
    std::unique_ptr<HeartbeatWorker> _heartbeatWorker;
    Phase _run;
    Duration _sessionStartTime;
    bool _isInitialized = false;

public:
    Lifetime life;
};

}  // namespace sdk
