#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>
#include <utility>
#include <vector>

// Gives each request the next answer and keeps the last request. If the answer is empty, it says nothing
// until the client gives up.
class Server {
public:
    explicit Server(std::vector<std::string> answers) : _answers(std::move(answers)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 1);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/start";
        _thread = std::thread([this] { Serve(); });
    }

    ~Server() { Stop(); }

    void Stop() {
        shutdown(_socket, SHUT_RDWR);
        if (_thread.joinable()) {
            _thread.join();
        }
        close(std::exchange(_socket, -1));
    }

    std::string url;
    std::string asked;

private:
    void Serve() {
        for (const std::string& answer : _answers) {
            const int client = accept(_socket, nullptr, nullptr);
            char part[4096];
            const ssize_t count = recv(client, part, sizeof part, 0);
            asked.assign(part, count > 0 ? static_cast<std::size_t>(count) : 0);
            send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
            if (answer.empty()) {
                recv(client, part, sizeof part, 0);
            }
            close(client);
        }
    }

    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<std::string> _answers;
    std::thread _thread;
};
