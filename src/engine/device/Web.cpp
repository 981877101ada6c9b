#include "engine/device/Web.h"

#include "engine/core/Expect.h"
#include "engine/core/Text.h"
#include "engine/device/Uri.h"

#include <curl/curl.h>

#include <atomic>
#include <map>
#include <mutex>
#include <thread>

namespace {

// One request on its way.
class Exchange {
public:
    Exchange(WebRequest request, Deferred<WebAnswer> deferred)
        : _request(std::move(request)), _promised(std::move(deferred)), _handle(curl_easy_init()) {
        Set(CURLOPT_URL, _request.address.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        if (_request.address.starts_with("http:") && IsSafe(_request.address)) {
            Set(CURLOPT_PROXY, "");  // a proxy could read what stays on this machine, or not find the way
        }
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // the program's end doesn't wait for an unreachable name server
        Set(CURLOPT_TIMEOUT_MS, static_cast<long>(_request.seconds * 1000));
        Set(CURLOPT_ERRORBUFFER, _error);
        Set(CURLOPT_WRITEFUNCTION, &Exchange::TakeBody);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_HEADERFUNCTION, &Exchange::TakeHeader);
        Set(CURLOPT_HEADERDATA, this);
        if (_request.body) {
            Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.body->size()));
            Set(CURLOPT_POSTFIELDS, _request.body->data());
        }
        AddHeader("Expect:");  // or large bodies wait a second for a server that doesn't know this header
        for (const auto& [name, value] : _request.headers) {
            AddHeader(name + (value.empty() ? ";" : ": " + value));
        }
        Set(CURLOPT_HTTPHEADER, _headers);
    }

    ~Exchange() {
        curl_easy_cleanup(_handle);
        curl_slist_free_all(_headers);
    }
    Exchange(const Exchange&) = delete;

    CURL* Handle() const { return _handle; }

    void End(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
        _answer.status = static_cast<int>(status);
        if (result == CURLE_OK) {
            _answer.outcome = WebAnswer::Outcome::Answered;
        } else {
            _answer.body.clear();
            Explain(result);
        }
        _promised.Complete(std::move(_answer));
    }

private:
    template<class T>
    void Set(CURLoption option, T value) {
        curl_easy_setopt(_handle, option, value);
    }

    void Explain(CURLcode result) {
        if (_answer.outcome == WebAnswer::Outcome::TooLarge) {
            _answer.error = "The answer is too large";
            return;
        }
        _answer.error = *_error ? _error : curl_easy_strerror(result);
        if (result == CURLE_OPERATION_TIMEDOUT) {
            _answer.outcome = WebAnswer::Outcome::Late;
        }
    }

    // A value from outside must not add headers of its own.
    void AddHeader(std::string line) {
        std::erase_if(line, [](char letter) { return letter == '\r' || letter == '\n'; });
        _headers = curl_slist_append(_headers, line.c_str());
    }

    static std::size_t TakeBody(const char* bytes, std::size_t, std::size_t count, Exchange* exchange) {
        WebAnswer& answer = exchange->_answer;
        if (answer.body.size() + count > exchange->_request.mostBytes) {
            answer.outcome = WebAnswer::Outcome::TooLarge;
            return 0;
        }
        answer.body.append(bytes, count);
        return count;
    }

    static std::size_t TakeHeader(const char* bytes, std::size_t, std::size_t count, Exchange* exchange) {
        const std::string_view line(bytes, count);
        if (const std::size_t colon = line.find(':'); colon != line.npos) {
            exchange->_answer.headers.emplace_back(line.substr(0, colon), Trim(line.substr(colon + 1)));
        }
        return count;
    }

    WebRequest _request;
    WebAnswer _answer;
    Deferred<WebAnswer> _promised;
    CURL* _handle;
    curl_slist* _headers = nullptr;
    char _error[CURL_ERROR_SIZE] = "";
};

}  // namespace

struct Web::Thread {
    ~Thread() {
        ending = true;
        curl_multi_wakeup(multi);
        thread.join();
        for (const auto& [handle, exchange] : open) {
            curl_multi_remove_handle(multi, handle);
        }
        curl_multi_cleanup(multi);
    }

    void Work() {
        while (!ending) {
            Begin();
            int running = 0;
            curl_multi_perform(multi, &running);
            End();
            curl_multi_poll(multi, nullptr, 0, 60000, nullptr);
        }
    }

    void Begin() {
        const std::lock_guard lock(mutex);
        for (std::unique_ptr<Exchange>& exchange : waiting) {
            CURL* handle = exchange->Handle();
            curl_multi_add_handle(multi, handle);
            open[handle] = std::move(exchange);
        }
        waiting.clear();
    }

    void End() {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            const CURLcode result = message->data.result;
            CURL* handle = message->easy_handle;
            curl_multi_remove_handle(multi, handle);
            open.extract(handle).mapped()->End(result);
        }
    }

    CURLM* multi = curl_multi_init();
    std::mutex mutex;
    std::vector<std::unique_ptr<Exchange>> waiting;  // the only thing here that both threads change
    std::map<CURL*, std::unique_ptr<Exchange>> open;
    std::atomic<bool> ending = false;
    std::thread thread{[this] { Work(); }};
};

Web::Web() {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    Expect(ready == CURLE_OK, "The web can be used.");
    _thread = std::make_unique<Thread>();
}

Web::~Web() = default;

Promise<WebAnswer> Web::Send(WebRequest request) {
    Deferred<WebAnswer> promised;
    Promise<WebAnswer> answer = promised.Get();
    {
        const std::lock_guard lock(_thread->mutex);
        _thread->waiting.push_back(std::make_unique<Exchange>(std::move(request), std::move(promised)));
    }
    curl_multi_wakeup(_thread->multi);
    return answer;
}

std::string_view WebAnswer::Header(std::string_view name) const {
    for (const auto& [known, value] : headers) {
        if (EqualIgnoreCase(known, name)) {
            return value;
        }
    }
    return "";
}

std::optional<DateTime> WebAnswer::Date() const {
    const std::time_t seconds = curl_getdate(std::string(Header("Date")).c_str(), nullptr);
    return seconds == -1 ? std::nullopt : std::optional(DateTime::FromUnix(seconds));
}
