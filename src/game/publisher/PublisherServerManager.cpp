/*
 * Asks the publisher's server for the time over HTTP and turns the reply into a DateTime. With no
 * server configured it answers at once from the device's clock. A failed request, a status other
 * than 200 or an unreadable reply comes out as an empty optional, so trying again is left to the
 * caller.
 */
#include "game/publisher/PublisherServerManager.h"

#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/http/HttpClient.h"
#include "game/publisher/PublisherConfig.h"

namespace game {

namespace {

constexpr int RequestSeconds = 3;

struct PublisherServerTime {
    int64_t ts_int = -1;  // Unix seconds
    REFLECT(PublisherServerTime, ts_int)
};

std::optional<DateTime> ReadTime(const HttpResponse& response) {
    if (response.Status != 200) {
        Log::Warning("Server responded with code: " + std::to_string(response.Status));
        return std::nullopt;
    }
    try {
        const auto time = Json::Read<PublisherServerTime>(response.Text(), Json::Mode::Remote);
        // Zero is accepted and means the start of 1970; the default of -1 yields no time.
        if (time.ts_int >= 0) return DateTime::FromUnixSeconds(time.ts_int);
    } catch (const DataError& error) {
        Log::Warning(std::string("Error parsing server response: ") + error.what());
    }
    return std::nullopt;
}

}  // namespace

Task<std::optional<DateTime>> PublisherServerManager::GetServerTimeAsync() {
    if (_config.Server.empty()) co_return DateTime::UtcNow();
    const HttpResponse response =
        co_await _http.Send({.Url = _config.Server + "/info",
                             .Headers = {{"Authorization", "Bearer " + PublisherConfig::AppToken()}},
                             .TimeoutSeconds = RequestSeconds});
    // The exchange below stands first so that successes are stored too; otherwise an outage after
    // a recovery would go unlogged. Away, away, back, away gives two warnings.
    const bool isAway = response.Result != HttpResult::Success;
    // Others ask every second.
    if (!std::exchange(_isAway, isAway) && isAway) Log::Warning("The server doesn't tell the time: " + response.Error);
    co_return isAway ? std::nullopt : ReadTime(response);
}

}  // namespace game
