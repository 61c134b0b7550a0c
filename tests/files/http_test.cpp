#include "platform/files/http.h"

#include <algorithm>
#include <chrono>
#include <string>
#include <thread>

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace dorva;

namespace {

// Answers one request on a free port of this machine.
class Server {
public:
    // `answer` null: never answers.
    explicit Server(const char* answer) : listener_{::socket(AF_INET, SOCK_STREAM, 0)}
    {
        ::setenv("no_proxy", "*", 1);
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = ::htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        ::bind(listener_, reinterpret_cast<sockaddr*>(&place), size);
        ::listen(listener_, 1);
        ::getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size);
        host_ = "127.0.0.1:" + std::to_string(::ntohs(place.sin_port));
        thread_ = std::jthread{[this, answer] { serve(answer); }};
    }
    ~Server()
    {
        ::shutdown(listener_, SHUT_RDWR); // nobody came
        thread_.join();
        ::close(listener_);
    }

    HttpAnswer get(const std::string& path, std::string_view accept = {}, int seconds = 5)
    {
        return http_get("http://" + host_ + path, accept, seconds);
    }
    const std::string& host() const { return host_; }
    std::string request; // complete once the answer is there

private:
    void serve(const char* answer)
    {
        const int client = ::accept(listener_, nullptr, nullptr);
        if (client < 0)
            return;
        char part[4096];
        request.assign(part, static_cast<std::size_t>(std::max<ssize_t>(::recv(client, part, sizeof part, 0), 0)));
        if (answer)
            ::send(client, answer, std::char_traits<char>::length(answer), MSG_NOSIGNAL);
        else
            ::recv(client, part, sizeof part, 0); // until the other side gives up
        ::close(client);
    }

    int listener_;
    std::string host_;
    std::jthread thread_;
};

TEST(Http, GivesStatusAndBody)
{
    {
        Server server{"HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\n<a/>"};
        const auto answer = server.get("/api/rates/C/EUR/last/10/", "application/xml");
        EXPECT_EQ(answer.status, 200);
        EXPECT_EQ(answer.body, "<a/>");
        EXPECT_TRUE(server.request.starts_with("GET /api/rates/C/EUR/last/10/ HTTP/1.1\r\n")) << server.request;
        EXPECT_NE(server.request.find("\r\nAccept: application/xml\r\n"), std::string::npos) << server.request;
    }
    Server refusing{"HTTP/1.1 400 Bad Request\r\nContent-Length: 18\r\n\r\nPrzekroczony limit"};
    const auto answer = refusing.get("/");
    EXPECT_EQ(answer.status, 400);
    EXPECT_EQ(answer.body, "Przekroczony limit");
}

TEST(Http, GivesStatusZeroForEveryFailure)
{
    const auto expect_nothing = [](const HttpAnswer& answer, const char* what) {
        EXPECT_EQ(answer.status, 0) << what;
        EXPECT_EQ(answer.body, "") << what;
    };
    expect_nothing(Server{"HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n<half"}.get("/"), "cut off");
    expect_nothing(Server{""}.get("/"), "closed");
    expect_nothing(Server{"HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n"}.get("/"), "redirected to a file");
    expect_nothing(http_get("https://" + Server{"HTTP/1.1 200 OK\r\n\r\n"}.host() + "/"), "no TLS");
    const std::string gone = Server{""}.host();
    expect_nothing(http_get("http://" + gone + "/"), "nobody there");
    expect_nothing(http_get("file:///etc/hostname"), "a file");
    expect_nothing(http_get("no address"), "no address");

    const auto start = std::chrono::steady_clock::now();
    expect_nothing(Server{nullptr}.get("/", {}, 1), "too slow");
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds{5});
}

}
