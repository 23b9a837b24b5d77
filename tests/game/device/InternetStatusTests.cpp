/*
 * Checks that the connection status needs more than one failure to drop, and that a login page
 * doesn't pass for internet. Requests are answered by a function whose two flags the test flips
 * while it plays.
 */
#include "game/device/InternetStatusService.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(InternetStatus, TellsEachRealChangeOnce) {
    Visit visit;
    Assets::Load<InternetStatusServiceConfig>(InternetStatusServiceConfig::ConfigKey)->PingTargets = {
        {.Url = "http://first/generate_204", .SuccessStatusCodes = {204}}, {.Url = "http://second", .Method = "HEAD"}};
    bool isOnline = true;
    bool hasLoginPage = false;  // which answers every request with 200
    HttpClient::Instead = [&](const HttpRequest& request) {
        if (!isOnline) return HttpResponse{};
        const bool isEmptyPage = request.Url.ends_with("generate_204");
        // With the login page up, the first target gets 200 where only 204 counts, and the second
        // gets 511, so both fail.
        if (hasLoginPage && !isEmptyPage) return HttpResponse{.Result = HttpResult::HttpError, .Status = 511};
        return HttpResponse{.Result = HttpResult::Success, .Status = isEmptyPage && !hasLoginPage ? 204 : 200};
    };
    auto& internet = visit.Get<IInternetStatusService>();
    std::string told;
    internet.OnConnected.Add(Bind([&] { told += "+"; }));
    internet.OnDisconnected.Add(Bind([&] { told += "-"; }));

    visit.Play(10);
    EXPECT_TRUE(internet.IsConnected());
    isOnline = false;
    visit.Play(3);
    EXPECT_TRUE(internet.IsConnected()) << "one failure may be chance";
    visit.Play(10);
    EXPECT_FALSE(internet.IsConnected());
    isOnline = true;
    hasLoginPage = true;
    visit.Play(10);
    EXPECT_FALSE(internet.IsConnected());
    hasLoginPage = false;
    visit.Play(3.5);
    EXPECT_TRUE(internet.IsConnected());
    // The first successful check isn't told, and the login page changes nothing, as the status was
    // already down.
    EXPECT_EQ(told, "-+");
}

}  // namespace
}  // namespace game
