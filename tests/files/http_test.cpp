/*
 * Drives http_get against a test server whose replies are scripted byte for byte, and checks both
 * what the caller gets and what the server was asked. get builds the address from the server's
 * host and a path. A complete reply is passed on with its status, even an error status, while a
 * request without a usable reply gives status 0 and an empty body.
 */
#include "platform/files/http.h"

#include "tests/support/server.h"

#include <chrono>
#include <string>

#include <gtest/gtest.h>

using namespace dorva;

namespace {

HttpAnswer get(const Server& server, const std::string& path = "/", std::string_view accept = {}, int seconds = 5)
{
    return http_get("http://" + server.host + path, accept, seconds);
}

TEST(Http, GivesStatusAndBody)
{
    {
        Server server{{"HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\n<a/>"}};
        const auto answer = get(server, "/api/rates/C/EUR/last/10/", "application/xml");
        EXPECT_EQ(answer.status, 200);
        EXPECT_EQ(answer.body, "<a/>");
        EXPECT_TRUE(server.requests.front().starts_with("GET /api/rates/C/EUR/last/10/ HTTP/1.1\r\n")) << server.requests.front();
        EXPECT_NE(server.requests.front().find("\r\nAccept: application/xml\r\n"), std::string::npos) << server.requests.front();
    }
    Server refusing{{"HTTP/1.1 400 Bad Request\r\nContent-Length: 18\r\n\r\nPrzekroczony limit"}};
    const auto answer = get(refusing);
    EXPECT_EQ(answer.status, 400);
    EXPECT_EQ(answer.body, "Przekroczony limit");
}

TEST(Http, GivesStatusZeroForEveryFailure)
{
    const auto expect_nothing = [](const HttpAnswer& answer, const char* what) {
        EXPECT_EQ(answer.status, 0) << what;
        EXPECT_EQ(answer.body, "") << what;
    };
    // 100 bytes are promised and 5 arrive, so the partial body has to be dropped along with the
    // status 200.
    expect_nothing(get(Server{{"HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n<half"}}), "cut off");
    expect_nothing(get(Server{{""}}), "closed");
    expect_nothing(get(Server{{"HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n"}}), "redirected to a file");
    expect_nothing(http_get("https://" + Server{{"HTTP/1.1 200 OK\r\n\r\n"}}.host + "/"), "no TLS");
    // The temporary server ends with this statement, which leaves an address where nobody answers.
    const std::string gone = Server{{""}}.host;
    expect_nothing(http_get("http://" + gone + "/"), "nobody there");
    expect_nothing(http_get("file:///etc/hostname"), "a file");
    expect_nothing(http_get("no address"), "no address");

    const auto start = std::chrono::steady_clock::now();
    // The limit of 1 second must take effect: the bound below equals get's default of 5.
    expect_nothing(get(Server{{Server::silence}}, "/", {}, 1), "too slow");
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds{5});
}

}
