#include "server/GameServer.h"

#include "engine/core/Expect.h"
#include "engine/core/Json.h"
#include "engine/core/Text.h"
#include "engine/device/DeviceClock.h"
#include "persistence/GzipUtils.h"
#include "server/PlatformServer.h"
#include "server/Workers.h"

#include <httplib.h>

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <ctime>
#include <deque>
#include <mutex>
#include <random>
#include <thread>

namespace server {

namespace {

constexpr std::size_t longestJournal = 200;  // requests that tests can look into
constexpr int mostAtOnce = 24;               // requests under way, before others have to wait
const std::string loopback = "127.0.0.1";
// The players that the server still knows after a restart.
const std::string usersFile = "users.json";

struct SignInArgs {
    void Visit(Fields& f) { f("AuthIds", authIds); }

    std::map<std::string, std::string> authIds;
};

struct SignedIn {
    void Visit(Fields& f) { f("SessionId", sessionId)("ServerUri", serverUri)("UserId", userId); }

    std::string sessionId;
    std::string serverUri;
    std::int64_t userId;
};

struct Users {
    void Visit(Fields& f) { f("Users", numbers); }

    std::map<std::string, std::int64_t> numbers;  // by the hash of the device
};

std::string Unpacked(const std::string& body) {
    try {
        return persistence::Decompress(body, persistence::mostProfileBytes);
    } catch (const std::exception&) {
        return body;  // it was not packed
    }
}

std::string NewSession() {
    std::random_device random;
    std::string session;
    for (int i = 0; i < 4; ++i) {
        session += std::to_string(random());
    }
    return session;
}

std::string HttpDate(DateTime time) {
    const std::time_t seconds = (time - DateTime::FromUnix(0)).ticks / Duration::perSecond;
    std::tm parts{};
    char text[40];
    return {text, std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S GMT", gmtime_r(&seconds, &parts))};
}

std::string FileOf(std::int64_t user) { return std::to_string(user) + ".profile.gz"; }

// Pages in a browser name their origin; the game doesn't. It also never sends bodies that the library has to
// unpack or put together: the library sets no limit to the size of those.
bool IsFromGame(const httplib::Request& request) {
    return !request.has_header("Origin") && !request.has_header("Content-Encoding") &&
           !request.has_header("Transfer-Encoding");
}

}  // namespace

struct GameServer::Service {
    Service(Folder where, int wantedPort, const std::string& secret, const std::string& config)
        : folder(std::move(where)), platform(folder, secret, config) {
        Read();
        const auto handle = [this](const auto& request, auto& response) { Handle(request, response); };
        http.Get(".*", handle).Post(".*", handle);
        http.set_pre_routing_handler([](const auto& request, auto& response) {
            if (IsFromGame(request)) {
                return httplib::Server::HandlerResponse::Unhandled;
            }
            response.status = 403;
            return httplib::Server::HandlerResponse::Handled;
        });
        http.new_task_queue = [this] { return workers = new Workers(mostAtOnce); };
        http.set_payload_max_length(persistence::mostProfileBytes).set_keep_alive_max_count(1);
        http.set_socket_options([](socket_t socket) {  // so that a stopped server can start again at once
            const int yes = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        });
        port = wantedPort == 0                           ? http.bind_to_any_port(loopback)
               : http.bind_to_port(loopback, wantedPort) ? wantedPort
                                                         : -1;
        Expect(port > 0, "The game server has a port.");
        thread = std::thread([this] { http.listen_after_bind(); });
        while (!http.is_running()) {  // else it could not be stopped
            std::this_thread::yield();
        }
    }

    ~Service() {
        {
            const std::lock_guard lock(mutex);
            ending = true;
        }
        ended.notify_all();
        http.stop();
        thread.join();
    }

    void Read() {
        if (const std::optional<std::string> text = folder.Read(usersFile)) {
            JsonMistakes mistakes;
            ReadJson(usersFile, *text, {}, users, mistakes);
        }
    }

    void Handle(const httplib::Request& request, httplib::Response& response) {
        std::unique_lock lock(mutex);
        Note(request);
        const Trouble trouble = NextTrouble(request.path);
        const std::chrono::duration<double> delay(trouble.delay);
        const auto isEnding = [this] { return ending; };
        if (trouble.answer == Trouble::Answer::None) {
            workers->Add();  // takes the place of this one, which now waits
            ended.wait(lock, isEnding);
        } else if (ended.wait_for(lock, delay, isEnding)) {
            return;
        }
        if (trouble.status) {
            response.status = *trouble.status;
        } else {
            Serve(request, response);
        }
        if (trouble.body) {
            response.body = *trouble.body;
        }
        if (trouble.answer == Trouble::Answer::Cut) {
            CutOff(response);
        }
    }

    void Note(const httplib::Request& request) {
        const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
        journal.push_back({passed.count(),
                           request.path,
                           {request.headers.begin(), request.headers.end()},
                           Unpacked(request.body),
                           request.method,
                           {request.params.begin(), request.params.end()}});
        journalBytes += journal.back().body.size();
        while (journal.size() > longestJournal || journalBytes > persistence::mostProfileBytes) {
            journalBytes -= journal.front().body.size();
            journal.pop_front();
        }
    }

    Trouble NextTrouble(const std::string& path) {
        const auto troubles = script.find(path);
        if (troubles == script.end() || troubles->second.empty()) {
            return {};
        }
        Trouble next = std::move(troubles->second.front());
        troubles->second.pop_front();
        return next;
    }

    // Announces more bytes than it sends.
    static void CutOff(httplib::Response& response) {
        response.set_content_provider(
            response.body.size() + 1, "application/octet-stream",
            [half = response.body.substr(0, response.body.size() / 2)](auto, auto, httplib::DataSink& sink) {
                sink.write(half.data(), half.size());
                return false;
            });
        response.body.clear();
    }

    void Serve(const httplib::Request& request, httplib::Response& response) {
        static constexpr struct {
            std::string_view path;
            void (Service::*serve)(const httplib::Request&, httplib::Response&);
        } services[] = {
            {"/authentication/signin", &Service::SignIn}, {"/authentication/link/update", &Service::Link},
            {"/gamestate/save", &Service::Save},          {"/gamestate/load", &Service::Load},
            {"/version/check", &Service::CheckVersion},   {"/time", &Service::TellTime},
        };
        const auto service =
            std::ranges::find(services, request.path, [](const auto& one) { return one.path; });
        if (service == std::end(services)) {
            response.set_header("Date", HttpDate(Now()));
            platform.Serve(request, response);
            return;
        }
        response.status = 200;
        (this->*service->serve)(request, response);
    }

    // Each device is a player. Nobody needs a password: only this machine reaches the server.
    void SignIn(const httplib::Request& request, httplib::Response& response) {
        SignInArgs asked;
        JsonMistakes mistakes;
        ReadJson("", request.body, {}, asked, mistakes);
        const std::string& device = asked.authIds["DeviceId"];
        if (device.empty()) {
            response.status = 400;
            return;
        }
        const auto [user, isNew] = users.numbers.try_emplace(device, 0);
        if (isNew) {
            user->second = LastUser() + 1;
            folder.Write(usersFile, WriteJson({}, users));
        }
        const std::string session = NewSession();
        sessions[session] = user->second;
        response.body = WriteJson({}, SignedIn{session, Address(), user->second});
    }

    // A player may have left a save but no entry in the list.
    std::int64_t LastUser() const {
        std::int64_t last = 0;
        for (const auto& [device, user] : users.numbers) {
            last = std::max(last, user);
        }
        for (const std::string& name : folder.List()) {
            last = std::max(last, ToNumber<std::int64_t>(name.substr(0, name.find('.'))).value_or(0));
        }
        return last;
    }

    // Nothing, and the status 401, when nobody has signed in with this session.
    std::optional<std::int64_t> UserOf(const httplib::Request& request, httplib::Response& response) const {
        const auto session = sessions.find(request.get_header_value("X-Session-Id"));
        if (session == sessions.end()) {
            response.status = 401;
            return std::nullopt;
        }
        return session->second;
    }

    // The last save counts, whatever is in it: the game decides which one is newer.
    void Save(const httplib::Request& request, httplib::Response& response) {
        if (const auto user = UserOf(request, response)) {
            response.status = folder.Write(FileOf(*user), request.body) ? 200 : 500;
        }
    }

    void Load(const httplib::Request& request, httplib::Response& response) {
        if (const auto user = UserOf(request, response)) {
            response.body = folder.Read(FileOf(*user)).value_or("");
        }
    }

    // Linking other accounts does nothing yet.
    void Link(const httplib::Request& request, httplib::Response& response) { UserOf(request, response); }

    // Tells the oldest version of the game that may still be played.
    void CheckVersion(const httplib::Request&, httplib::Response& response) {
        response.body = R"({"MinVersion":"1.0"})";
    }

    void TellTime(const httplib::Request&, httplib::Response& response) {
        const Duration since = Now() - DateTime::FromUnix(0);
        response.body = std::to_string(since.ticks / Duration::perSecond);
    }

    // The time that the server tells.
    DateTime Now() const { return DeviceClock().Now() + clockAhead; }

    std::string Address() const { return "http://" + loopback + ":" + std::to_string(port) + "/"; }

    const Folder folder;
    PlatformServer platform;
    const std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
    int port = 0;

    // Requests are served one after another.
    std::mutex mutex;
    std::condition_variable ended;
    bool ending = false;
    Users users;
    std::map<std::string, std::int64_t> sessions;
    std::map<std::string, std::deque<Trouble>> script;
    std::deque<Received> journal;
    std::size_t journalBytes = 0;  // of the bodies
    Duration clockAhead;

    httplib::Server http;
    Workers* workers = nullptr;  // owned by `http`
    std::thread thread;
};

GameServer::GameServer(Folder folder, int port, const std::string& secret, const std::string& config)
    : _service(new Service(std::move(folder), port, secret, config)) {}
GameServer::~GameServer() = default;

int GameServer::Port() const { return _service->port; }
std::string GameServer::Address() const { return _service->Address(); }

void GameServer::Script(const std::string& path, int calls, Trouble trouble) {
    const std::lock_guard lock(_service->mutex);
    _service->script[path].assign(calls, trouble);
}

void GameServer::SetClock(Duration ahead) {
    const std::lock_guard lock(_service->mutex);
    _service->clockAhead = ahead;
}

std::vector<Received> GameServer::Journal() const {
    const std::lock_guard lock(_service->mutex);
    return {_service->journal.begin(), _service->journal.end()};
}

}  // namespace server
