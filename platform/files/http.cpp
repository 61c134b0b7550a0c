/*
 * Fetches one address with libcurl and gathers the body in memory. take() receives the body piece
 * by piece and can stop the transfer when it grows too long. A failed transfer gives an empty
 * answer with status 0, without the part that had already arrived.
 */
#include "platform/files/http.h"

#include <memory>

#include <curl/curl.h>

namespace dorva {

namespace {

constexpr std::size_t largest_body = 64 << 20;

std::size_t take(char* data, std::size_t, std::size_t size, void* body)
{
    auto& text = *static_cast<std::string*>(body);
    if (text.size() + size > largest_body)
        return 0; // ends the transfer as a failure
    text.append(data, size);
    return size;
}

}

HttpAnswer http_get(std::string_view address, std::string_view accept, int seconds)
{
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> request{curl_easy_init(), curl_easy_cleanup};
    if (!request)
        return {};
    const std::string url{address};
    // libcurl keeps a pointer to this list and does not copy it, so the list has to live until the
    // transfer is over.
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{
        accept.empty() ? nullptr : curl_slist_append(nullptr, ("Accept: " + std::string{accept}).c_str()), curl_slist_free_all};

    HttpAnswer answer;
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(request.get(), option, value); };
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_HTTPHEADER, headers.get());
    set(CURLOPT_USERAGENT, "DORVA");
    set(CURLOPT_TIMEOUT, static_cast<long>(seconds));
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, url.starts_with("https") ? "https" : "http,https"); // never to a weaker connection
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_WRITEFUNCTION, take);
    set(CURLOPT_WRITEDATA, &answer.body);

    long status = 0;
    if (curl_easy_perform(request.get()) != CURLE_OK)
        return {};
    // An error page is a completed transfer too: a 404 comes back with its status and its body.
    curl_easy_getinfo(request.get(), CURLINFO_RESPONSE_CODE, &status);
    answer.status = static_cast<int>(status);
    return answer;
}

}
