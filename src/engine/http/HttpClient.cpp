/*
 * Turns web requests into tasks. Send files a completion source under a fresh id, hands the order
 * to the transfer thread and waits; the delivery callback later finds the source by that id and
 * completes it. An entry still in the map therefore means that no answer has arrived yet, and Send
 * uses this to decide whether a transfer must be aborted.
 */
#include "engine/http/HttpClient.h"

#include "engine/device/Device.h"
#include "engine/http/HttpThread.h"
#include "engine/tasks/Completion.h"

#include <strings.h>

namespace engine {

std::string HttpResponse::Text() const { return {reinterpret_cast<const char*>(Body.data()), Body.size()}; }

std::string HttpResponse::Header(std::string_view name) const {
    const auto found = std::ranges::find_if(Headers, [name](const HttpHeader& header) {
        // The sizes are compared first because strncasecmp alone would accept a longer name with
        // the same beginning.
        return header.Name.size() == name.size() && strncasecmp(header.Name.data(), name.data(), name.size()) == 0;
    });
    return found == Headers.end() ? std::string() : found->Value;
}

void HttpResponse::Ensure() const {
    if (Result != HttpResult::Success) throw std::runtime_error(Error);
}

struct HttpClient::Awaited {
    std::unordered_map<uint64_t, CompletionSource<HttpResponse>> Answers;
};

HttpClient::HttpClient() : _awaited(std::make_shared<Awaited>()) {
    // Captures the shared map and not the client, so an answer delivered after the client's end
    // still has a valid place to look.
    _thread = std::make_unique<detail::HttpThread>([awaited = _awaited](uint64_t id, HttpResponse& response) {
        // Taken out first: whoever gets the answer may be the end of the client.
        if (auto answer = awaited->Answers.extract(id)) answer.mapped().Complete(std::move(response));
    });
}

HttpClient::~HttpClient() = default;
std::function<std::optional<HttpResponse>(const HttpRequest&)> HttpClient::Instead;

namespace {

HttpResponse AnswerOfDevice() {
    if (Device::IsReachable()) return {.Result = HttpResult::Success, .Status = 204};
    return {.Error = "The device has no network"};
}

}  // namespace

Task<HttpResponse> HttpClient::Send(HttpRequest request) {
    if (Instead) {
        if (auto given = Instead(request)) co_return std::move(*given);
    }
    if (request.Url == DeviceNetwork) co_return AnswerOfDevice();
    const uint64_t id = ++_lastId;
    // The source must be in the map before the order starts, or its answer would find nobody.
    const Task<HttpResponse> answer = _awaited->Answers[id].Result();
    _thread->Start({.Id = id,
                    .Method = request.Method,
                    .Url = std::move(request.Url),
                    .Headers = std::move(request.Headers),
                    .TimeoutSeconds = request.TimeoutSeconds,
                    .StallSeconds = request.StallSeconds,
                    .LongestBody = request.LongestBody,
                    .SaveTo = std::move(request.SaveTo)});
    // Runs however the wait ends. After an answer the entry is gone, erase gives 0 and nothing is
    // aborted; after a cancellation it gives 1 and the transfer is broken off.
    const Finally breakOff([this, id] {
        if (_awaited->Answers.erase(id) > 0) _thread->Abort(id);
    });
    co_return co_await answer.With(request.Cancel);
}

}  // namespace engine
