#include "sdk/NetworkManager.h"

#include "engine/core/Clock.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/Hash.h"
#include "sdk/AppKnowledge.h"
#include "sdk/EventFactory.h"
#include "sdk/FileSender.h"
#include "sdk/Logger.h"
#include "sdk/SendWorker.h"
#include "sdk/Sender.h"
#include "shell/GameGlobalConfig.h"

namespace sdk {

namespace {

constexpr int startAttempts = 10;                           // to open a session with the platform's server
constexpr int patientTries = 9999;                          // once a second, after a start without a server
const Duration sendInterval = Duration::Seconds(15);        // how often statistics are sent
const Duration offlineSendInterval = Duration::Seconds(5);  // how often that is tried without a connection
// How often the server hears that the player is still there.
const Duration heartbeatInterval = Duration::Seconds(60);

}  // namespace

NetworkManager::NetworkManager(AppKnowledge& knowledge, const EventFactory& factory)
    : configLoader(factory, knowledge, AppKnowledge::reconnectTries),
      _knowledge(knowledge),
      _factory(factory),
      _events(knowledge.host,
              static_cast<std::size_t>(std::max(knowledge.host.config.platform.eventQueueSize, 1))) {}

NetworkManager::~NetworkManager() = default;

const std::vector<std::string>& NetworkManager::PlatformUris() const {
    return _knowledge.host.config.endpoints.platformUris;
}

Promise<> NetworkManager::Initialize() { return Initialize(_run.Begin(life)); }

Promise<> NetworkManager::Initialize(Lifetime& run) {
    if (HasPlatform()) {
        configLoader.ExpectAnswer();
        co_await _events.Restored();
        _events.queue.ReturnAll();  // what an earlier start failed to send
        const bool connected = co_await ConnectToKorvel(run, AppKnowledge::reconnectTries, .1);
        connected ? configLoader.ExpectAnswer() : configLoader.GiveUp();
        if (!connected || !co_await StartSession(run)) {
            co_await StayOffline(run);
        }
        _sendWorker = std::make_unique<SendWorker>(_knowledge.host, _events, *_sender,
                                                   connected ? sendInterval : offlineSendInterval);
    }
    SetInitialized(true);
}

Promise<bool> NetworkManager::ConnectToKorvel(Lifetime& run, int numTries, double delay) {
    for (; numTries > 0; --numTries) {
        _platformUri = co_await SelectAddress(run, _knowledge.host, PlatformUris());
        if (!_platformUri.empty()) {
            co_return true;
        }
        co_await _knowledge.host.clock.Real(delay);
    }
    co_return false;
}

Promise<bool> NetworkManager::StartSession(Lifetime&) {
    _webHelper = std::make_unique<WebHelper>(_platformUri, _knowledge.ApplicationSecret(),
                                             AppKnowledge::connectTimeoutSeconds,
                                             PlatformUris().size() > 1 ? PlatformUris()[1] : "");
    const bool started = co_await RequestSession();
    if (started) {
        _sender = std::make_unique<Sender>(_knowledge, *_webHelper);
    }
    co_return started;
}

// The run keeps a session of its own, even when the server is back. The server only hears that it began.
Promise<> NetworkManager::StayOffline(Lifetime& run) {
    _webHelper.reset();
    _knowledge.sessionId = NewUuid();
    Logger::LogVerbose("LocalSessionProvider SessionID: " + Logger::Private(_knowledge.sessionId));
    _sender = std::make_unique<FileSender>(_knowledge);
    if (_platformUri.empty() && co_await ConnectToKorvel(run, patientTries, 1)) {
        StartRequest(
            WebHelper(_platformUri, _knowledge.ApplicationSecret(), AppKnowledge::connectTimeoutSeconds),
            _factory.Make(EventKind::LocalStart));
    }
}

Promise<bool> NetworkManager::RequestSession() {
    Logger::LogVerbose("RequestSession");
    _sessionStartTime = _knowledge.host.deviceClock.SinceBoot();
    if (!_webHelper) {
        co_return true;
    }
    const auto session = co_await StartRequest(*_webHelper, _factory.Make(EventKind::Start));
    if (session) {
        _knowledge.SetPlayerAndSessionIds(session->playerId, session->nodeId, session->sessionId);
    }
    co_return session.has_value();
}

Duration NetworkManager::SessionAge() const {
    return _knowledge.host.deviceClock.SinceBoot() - _sessionStartTime;
}

Promise<std::optional<NetworkManager::SessionData>> NetworkManager::StartRequest(WebHelper webHelper,
                                                                                 EventData data) {
    for (int attempt = 0; attempt < startAttempts; ++attempt) {
        const WebAnswer answer =
            co_await Send(life, _knowledge.host, webHelper.CreatePostRequest("start", data.ToJson()));
        if (std::optional<SessionData> session = Read(answer)) {
            co_return session;
        }
    }
    co_return std::nullopt;
}

std::optional<NetworkManager::SessionData> NetworkManager::Read(const WebAnswer& answer) const {
    const std::optional<DateTime> serverTime = answer.Date();
    if (!answer.Good() || !serverTime) {
        return std::nullopt;
    }
    Logger::LogVerbose("Server time received: " + serverTime->ToText());
    onServerTimeReceived.Raise(*serverTime);
    Logger::LogVerbose("Response: " + Logger::Private(answer.body));
    try {
        const EventData session(ParseJson(answer.body));
        if (session.Has("player_id") && session.Has("node_id") && session.Has("session_id")) {
            return SessionData{session.Text("player_id"), session.Text("node_id"),
                               session.Text("session_id")};
        }
    } catch (const BrokenJson&) {
    }
    Logger::LogError("The answer to the start of a session can't be read");
    return std::nullopt;
}

void NetworkManager::SetInitialized(bool initialized) {
    _isInitialized = initialized;
    onInitializedChanged.Raise(initialized);
}

void NetworkManager::Start(Callback<void()> heartbeat) {
    if (_sendWorker) {
        _heartbeatWorker =
            std::make_unique<HeartbeatWorker>(_knowledge.host, heartbeatInterval, std::move(heartbeat));
        _sendWorker->Start();
        _heartbeatWorker->Start();
    }
}

void NetworkManager::Stop() {
    _run.End();
    _heartbeatWorker.reset();
    _sendWorker.reset();
    _sender.reset();
    _webHelper.reset();
    _platformUri.clear();
    SetInitialized(false);
}

void NetworkManager::SendEvent(EventData event) {
    if (HasPlatform()) {
        tracked.Raise(event);
        _events.SendEvent(std::move(event));
    }
}

void NetworkManager::SendEventForced(EventData event) {
    SendEvent(std::move(event));
    if (_sendWorker) {
        _sendWorker->ForceSendNextTick();
    }
}

void NetworkManager::ApplicationPaused(bool paused) {
    if (!_sendWorker) {
        return;
    }
    if (paused) {
        _sendWorker->Pause();
    } else {
        _sendWorker->ForceSendNextTick();
        _sendWorker->Unpause();
    }
}

}  // namespace sdk
