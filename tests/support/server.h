// A web server on a free port of this machine, for as long as a test needs it.
#pragma once

#include <chrono>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

class Server {
public:
    static inline const std::string silence{"\0", 1}; // leaves the other side waiting

    // Every answer goes to one request, as it is, with a pause in the middle.
    explicit Server(std::vector<std::string> answers, std::chrono::milliseconds pause = {})
        : listener_{::socket(AF_INET, SOCK_STREAM, 0)}
    {
        ::setenv("no_proxy", "*", 1);
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = ::htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        ::bind(listener_, reinterpret_cast<sockaddr*>(&place), size);
        ::listen(listener_, 1);
        ::getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size);
        host = "127.0.0.1:" + std::to_string(::ntohs(place.sin_port));
        thread_ = std::jthread{[this, pause, answers = std::move(answers)] {
            for (const std::string& answer : answers)
                serve(answer, pause);
        }};
    }
    ~Server()
    {
        ::shutdown(listener_, SHUT_RDWR); // for answers that nobody fetched
        thread_.join();
        ::close(listener_);
    }
    Server(const Server&) = delete;
    Server& operator=(const Server&) = delete;

    std::string host;
    std::vector<std::string> requests; // each complete once its answer is there

private:
    void serve(const std::string& answer, std::chrono::milliseconds pause)
    {
        const int client = ::accept(listener_, nullptr, nullptr);
        if (client < 0)
            return;
        char part[4096];
        const auto size = ::recv(client, part, sizeof part, 0);
        requests.emplace_back(part, static_cast<std::size_t>(size > 0 ? size : 0));
        if (answer == silence) {
            ::recv(client, part, sizeof part, 0); // until the other side gives up
        } else {
            const std::size_t half = answer.size() / 2;
            ::send(client, answer.data(), half, MSG_NOSIGNAL);
            std::this_thread::sleep_for(pause);
            ::send(client, answer.data() + half, answer.size() - half, MSG_NOSIGNAL);
        }
        ::close(client);
    }

    int listener_;
    std::jthread thread_;
};
