#pragma once

#include "engine/device/Folder.h"

#include <set>
#include <string>

namespace httplib {
struct Request;
struct Response;
}  // namespace httplib

namespace server {

// The servers of the platform, each below a path of its own: `platform/` takes events, and `proxy/` stands in
// for it; `config/` hands out the file "config.json" of the folder; `mediation/` knows the advertisements.
class PlatformServer {
public:
    PlatformServer(Folder folder, const std::string& secret, std::string config);

    void Serve(const httplib::Request& request, httplib::Response& response);

private:
    void Greet(const httplib::Request& request, httplib::Response& response);
    void Start(const httplib::Request& request, httplib::Response& response);
    void TakeEvents(const httplib::Request& request, httplib::Response& response);
    void Confirm(const httplib::Request& request, httplib::Response& response);
    void Configure(const httplib::Request& request, httplib::Response& response);
    void TellLayer(const httplib::Request& request, httplib::Response& response);
    void CheckVersion(const httplib::Request& request, httplib::Response& response);
    void ChooseAdUnit(const httplib::Request& request, httplib::Response& response);

    Folder _folder;
    std::string _token;
    std::string _config;  // while the folder has none
    std::set<std::string> _eventUuids;
};

}  // namespace server
