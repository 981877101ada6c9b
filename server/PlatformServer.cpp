#include "server/PlatformServer.h"

#include "engine/core/Json.h"
#include "engine/device/Hash.h"

#include <httplib.h>

#include <regex>

namespace server {

namespace {

struct Event {
    void Visit(Fields& f) { f("event_uuid", uuid); }

    std::string uuid;
};

struct Player {
    void Visit(Fields& f) { f("unity_id", device); }

    std::string device;
};

struct Session {
    void Visit(Fields& f) { f("player_id", player)("node_id", node)("session_id", session); }

    std::string player;
    std::string node;
    std::string session;
};

struct Asked {
    void Visit(Fields& f) { f("event_uuids", uuids); }

    std::vector<std::string> uuids;
};

struct Confirmed {
    void Visit(Fields& f) { f("confirmed_event_uuids", known)("unconfirmed_event_uuids", unknown); }

    std::vector<std::string> known;
    std::vector<std::string> unknown;
};

struct Version {
    void Visit(Fields& f) { f("bundle_version", version)("platform", platform); }

    std::string version;
    std::string platform;
};

struct AdUnit {
    void Visit(Fields& f) { f("ad_unit", unit)("exists", exists)("request_id", request); }

    std::string unit;
    bool exists;
    std::string request;
};

// A device's id that players may show to others, so it isn't the hash that they sign in with.
std::string PublicId(const std::string& device) { return Sha256(device).substr(0, 32); }

// False, and the status 400, when the body is something else.
template<class T>
bool Read(const httplib::Request& request, httplib::Response& response, T& body) {
    JsonMistakes mistakes;
    const bool good = ReadJson("", request.body, {}, body, mistakes) && mistakes.empty();
    response.status = good ? 200 : 400;
    return good;
}

}  // namespace

PlatformServer::PlatformServer(Folder folder, const std::string& secret, std::string config)
    : _folder(std::move(folder)), _token(Sha256(secret)), _config(std::move(config)) {}

void PlatformServer::Serve(const httplib::Request& request, httplib::Response& response) {
    static const struct {
        std::string method;
        std::regex path;
        void (PlatformServer::*serve)(const httplib::Request&, httplib::Response&);
        bool isOpen = false;  // to those without a token, too
    } services[] = {
        {"GET", std::regex("/(platform|proxy|config|mediation)/"), &PlatformServer::Greet, true},
        {"POST", std::regex("/(platform|proxy)/start"), &PlatformServer::Start},
        {"POST", std::regex("/(platform|proxy)/[^/]*/batch/events"), &PlatformServer::TakeEvents},
        {"POST", std::regex("/(platform|proxy)/[^/]*/batch/confirmation"), &PlatformServer::Confirm},
        {"GET", std::regex("/config/node/[^/]*/config"), &PlatformServer::Configure},
        {"GET", std::regex("(/node/[^/]*)?/config_info"), &PlatformServer::TellLayer},
        {"GET", std::regex("/config/(node/[^/]*/)?updater"), &PlatformServer::CheckVersion},
        {"GET", std::regex("/mediation/v3/node/[^/]*"), &PlatformServer::ChooseAdUnit, true},
    };
    for (const auto& service : services) {
        if (request.method == service.method && std::regex_match(request.path, service.path)) {
            response.status = 200;
            if (service.isOpen || request.get_header_value("token") == _token) {
                (this->*service.serve)(request, response);
            } else {
                response.status = 401;
            }
            return;
        }
    }
    response.status = 404;
}

void PlatformServer::Greet(const httplib::Request&, httplib::Response&) {}

void PlatformServer::Start(const httplib::Request& request, httplib::Response& response) {
    if (Player player; Read(request, response, player)) {
        response.body = WriteJson({}, Session{PublicId(player.device), "1", NewUuid()});
    }
}

void PlatformServer::TakeEvents(const httplib::Request& request, httplib::Response& response) {
    if (std::vector<Event> events; Read(request, response, events)) {
        for (const Event& event : events) {
            _eventUuids.insert(event.uuid);
        }
    }
}

void PlatformServer::Confirm(const httplib::Request& request, httplib::Response& response) {
    if (Asked asked; Read(request, response, asked)) {
        Confirmed confirmed;
        for (const std::string& uuid : asked.uuids) {
            (_eventUuids.contains(uuid) ? confirmed.known : confirmed.unknown).push_back(uuid);
        }
        response.body = WriteJson({}, confirmed);
    }
}

void PlatformServer::Configure(const httplib::Request& request, httplib::Response& response) {
    const std::string config = _folder.Read("config.json").value_or(_config);
    if (config.empty()) {
        response.status = 404;
        return;
    }
    response.body = request.get_header_value("CacheTag") == Md5(config) ? "reuse_current_config" : config;
}

void PlatformServer::TellLayer(const httplib::Request&, httplib::Response& response) {
    response.body = R"({"layer":"device"})";
}

// Every version is the newest one, so nobody is asked to update the game.
void PlatformServer::CheckVersion(const httplib::Request& request, httplib::Response& response) {
    response.body = WriteJson(
        {}, Version{request.get_param_value("bundle_version"), request.get_param_value("platform")});
}

void PlatformServer::ChooseAdUnit(const httplib::Request& request, httplib::Response& response) {
    const std::string device = PublicId(request.get_param_value("unity_id"));
    response.body = WriteJson({}, AdUnit{device.substr(0, 16), true, NewUuid()});
}

}  // namespace server
