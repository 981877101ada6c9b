#include "engine/device/Device.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Folder.h"
#include "engine/device/Launch.h"
#include "engine/device/Uri.h"
#include "engine/device/Window.h"

#include <SDL.h>
#include <fmt/format.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <random>

namespace {

// The English names of a system's languages. The game begins in English if `texts.csv` has no column for one.
constexpr std::pair<std::string_view, std::string_view> languages[] = {
    {"en", "English"},
    {"zh_TW", "ChineseTraditional"},
    {"zh_HK", "ChineseTraditional"},
    {"zh", "ChineseSimplified"},
    {"de", "German"},
    {"es", "Spanish"},
    {"fr", "French"},
    {"it", "Italian"},
    {"ja", "Japanese"},
    {"ko", "Korean"},
    {"pl", "Polish"},
    {"pt", "Portuguese"},
    {"ru", "Russian"},
    {"tr", "Turkish"},
    {"uk", "Ukrainian"},
};

std::string FirstLine(const std::string& path) {
    std::string line;
    std::getline(std::ifstream(path), line);
    return line;
}

// The value in the first line that begins with the key, without quotes.
std::string ValueIn(const std::string& path, std::string_view key, char separator) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with(key)) {
            std::string_view value = Trim(std::string_view(line).substr(line.find(separator) + 1));
            if (value.size() > 1 && value.front() == '"') {
                value = value.substr(1, value.size() - 2);
            }
            return std::string(value);
        }
    }
    return "";
}

std::string HostName() {
    std::array<char, 256> name{};
    gethostname(name.data(), name.size() - 1);
    return name.data();
}

std::string DrawId() {
    std::random_device source;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", source(), source(), source(), source());
}

std::string IdIn(const Folder& persistent) {
    const std::string name = "device-id";
    std::string id(Trim(persistent.Read(name).value_or("")));
    if (id.empty()) {
        id = DrawId();
        persistent.Write(name, id);
    }
    return id;
}

}  // namespace

std::string SystemLanguage() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (value && *value) {
            for (const auto& [code, name] : languages) {
                if (std::string_view(value).starts_with(code)) {
                    return std::string(name);
                }
            }
            return "Unknown";
        }
    }
    return "English";
}

Device::Device(const Folder& persistent, const Window* window) {
    const std::int64_t pages = sysconf(_SC_PHYS_PAGES);
    _facts = {
        .id = IdIn(persistent),
        .model = FirstLine("/sys/devices/virtual/dmi/id/product_name"),
        .name = HostName(),
        .system = ValueIn("/etc/os-release", "PRETTY_NAME", '='),
        .processor = ValueIn("/proc/cpuinfo", "model name", ':'),
        .processors = static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)),
        .memory = static_cast<int>(pages * sysconf(_SC_PAGESIZE) / (1024 * 1024)),
        .language = SystemLanguage(),
        .graphics = window ? window->Graphics() : GraphicsFacts(),
    };
}

float Device::Battery() const {
    int percent = -1;
    SDL_GetPowerInfo(nullptr, &percent);
    return percent < 0 ? -1 : static_cast<float>(percent) / 100;
}

bool Device::Online() const {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) {
        return false;
    }
    bool online = false;
    for (const ifaddrs* one = first; one; one = one->ifa_next) {
        const bool address =
            one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        online = online || (address && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK));
    }
    freeifaddrs(first);
    return online;
}

// Addresses can come from a server, so only web pages and emails are opened.
bool Device::Open(std::string_view address) {
    for (const std::string_view known : {"https://", "http://", "mailto:"}) {
        if (address.starts_with(known)) {
            return Launch({"xdg-open", std::string(address)});
        }
    }
    LogWarning("Not an address to open: " + WithoutLogin(address));
    return false;
}

Promise<bool> Device::Compose(Mail mail) {
    std::vector<std::string> words{"xdg-email", "--utf8", "--subject", mail.subject, "--body", mail.text};
    if (!mail.attachment.empty()) {
        words.insert(words.end(), {"--attach", mail.attachment});
    }
    words.push_back(mail.address);
    return _mailProgram.Run([words = std::move(words)] { return Run(words); });
}

void Device::Copy(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
