// GET over HTTP.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

struct HttpAnswer {
    int status = 0; // 0: no answer, cut off, timed out or refused by TLS
    std::string body;
};
HttpAnswer http_get(std::string_view address, std::string_view accept = {}, int seconds = 15);

}
