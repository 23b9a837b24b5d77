#pragma once

#include "engine/tasks/Task.h"

#include <filesystem>

namespace engine {

namespace detail {
class HttpThread;
}

enum class HttpMethod { Get, Head };

struct HttpHeader {
    std::string Name;
    std::string Value;
};

struct HttpRequest {
    HttpMethod Method = HttpMethod::Get;
    std::string Url;
    std::vector<HttpHeader> Headers;
    int TimeoutSeconds = 0;  // of real time; 0 = no limit
    // What comes from strangers may have no end.
    int StallSeconds = 0;    // breaks off when nothing has come for so long; 0 = never
    size_t LongestBody = 0;  // bytes; 0 = no limit
    /// The body goes there instead of into memory, and replaces what was there once all of it has come.
    std::filesystem::path SaveTo;
    CancelToken Cancel;
};

enum class HttpResult {
    Success,         // status 200 to 399; 304 is among them
    HttpError,       // status from 400 on
    ConnectionError  // no answer, or not in time; also an address that isn't http or https
};

struct HttpResponse {
    HttpResult Result = HttpResult::ConnectionError;
    int Status = 0;
    std::string Error;  // empty on success
    std::vector<HttpHeader> Headers;
    std::vector<std::byte> Body;

    std::string Text() const;
    /// Whatever the case of the name; empty when the answer has no such header.
    std::string Header(std::string_view name) const;
    /// Throws the error, for callers that want a failing task.
    void Ensure() const;
};

/// Fetches from the web, many requests side by side, without holding up a frame. Answers arrive at Update of a later
/// frame. Firing the request's token breaks the transfer off, and the task ends with Canceled; a caller that merely
/// stops waiting lets it go on. Certificates are checked, and up to 10 redirects followed.
class HttpClient : public Object {
public:
    HttpClient();
    ~HttpClient() override;

    Task<HttpResponse> Send(HttpRequest request);
    /// An address that answers, without a request, as long as the device has any network.
    static constexpr std::string_view DeviceNetwork = "device://network";
    /// Answers in place of the web, for whoever must not go out: tests. None lets the request go.
    static std::function<std::optional<HttpResponse>(const HttpRequest&)> Instead;

private:
    struct Awaited;

    std::shared_ptr<Awaited> _awaited;  // outlives the client in answers that are on their way
    std::unique_ptr<detail::HttpThread> _thread;
    uint64_t _lastId = 0;
};

}  // namespace engine
