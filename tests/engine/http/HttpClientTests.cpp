/*
 * Runs the HTTP client against a small server in the same process and checks results, headers,
 * saved files, limits, cancellation and shutdown. AnswerTo picks the raw response by path, and
 * Fetch sends a request and steps frames until its answer is there. No answer comes inside the
 * sending call, so a test that sends without Fetch has to step the frames itself.
 */
#include "engine/data/Files.h"
#include "engine/http/HttpClient.h"
#include "engine/http/LocalServer.h"
#include "support/TestWorld.h"

#include <chrono>
#include <thread>

namespace engine {
namespace {

// Called on the server's thread, so it works from its argument alone. The path lies between the
// first space and " HTTP/": in "GET /page HTTP/1.1" these are at 3 and 9, which gives 5 characters
// from position 4.
std::string AnswerTo(const std::string& request) {
    const std::string path = request.substr(request.find(' ') + 1, request.find(" HTTP/") - request.find(' ') - 1);
    if (path == "/silent") return "";
    // Promises 100 bytes but sends 4 before the server closes the connection, so the body is cut
    // short.
    if (path == "/half") return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";
    if (path == "/empty") return "HTTP/1.1 204 No Content\r\n\r\n";
    if (path == "/missing") return "HTTP/1.1 404 Not Found\r\nContent-Length: 7\r\n\r\nno page";
    // X-From is sent with the redirect only, which lets a test see whether headers of an earlier
    // answer leak into the last one.
    if (path == "/moved") return "HTTP/1.1 302 Found\r\nX-From: first\r\nLocation: /page\r\nContent-Length: 0\r\n\r\n";
    if (path == "/circle") return "HTTP/1.1 302 Found\r\nLocation: /circle\r\nContent-Length: 0\r\n\r\n";
    if (path == "/outside") return "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n";
    if (request.find("If-Modified-Since: yesterday") != std::string::npos) return "HTTP/1.1 304 Not Modified\r\n\r\n";
    const std::string head = "HTTP/1.1 200 OK\r\nLast-Modified: yesterday\r\nContent-Length: 5\r\n\r\n";
    // An answer to HEAD names the length of the body but must not carry one.
    return request.starts_with("HEAD") ? head : head + "hello";
}

class Http : public testing::Test {
protected:
    void Frame() {
        World.Frame();
        ++Frames;
        // Gives the server's thread time to answer and keeps the loop from spinning.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    template <class Condition>
    void StepUntil(Condition condition) {
        // Ends the wait in real time if the condition never comes true. It doesn't report this, so
        // callers check the outcome themselves.
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition() && std::chrono::steady_clock::now() < limit) Frame();
    }

    // Writes through the reference when the task has finished; until then the optional stays
    // empty, which is how the tests see that no answer has come.
    static Task<> Keep(Task<HttpResponse> answer, std::optional<HttpResponse>& to) { to = co_await answer; }
    HttpResponse Fetch(HttpRequest request) {
        std::optional<HttpResponse> response;
        Keep(Client->Send(std::move(request)), response).Forget();
        EXPECT_FALSE(response) << "an answer never comes inside the call";
        StepUntil([&] { return response.has_value(); });
        return response.value_or(HttpResponse{.Error = "no answer"});
    }

    // Members are destroyed from the last to the first, so the fixture drops its client while the
    // server still runs.
    TestWorld World;
    LocalServer Server{AnswerTo};
    Ptr<HttpClient> Client = New<HttpClient>();
    int Frames = 0;
};

// What strangers send ends somewhere, and takes the place of a file as a whole or not at all.
TEST_F(Http, KeepsItsLimits) {
    // The process id keeps test runs at the same time out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("http-limits-" + std::to_string(getpid()));
    const std::filesystem::path file = folder / "inner" / "file";
    const auto save = [&](const char* page, size_t longest) {
        return Fetch({.Url = Server.Url(page), .StallSeconds = 1, .LongestBody = longest, .SaveTo = file});
    };
    // The body "hello" has 5 bytes: a limit of 4 fails, while the limit of 5 below still lets it
    // through.
    EXPECT_EQ(Fetch({.Url = Server.Url("/page"), .LongestBody = 4}).Result, HttpResult::ConnectionError);
    EXPECT_EQ(Fetch({.Url = Server.Url("/silent"), .StallSeconds = 1}).Result, HttpResult::ConnectionError);
    EXPECT_EQ(save("/page", 5).Text(), "") << "it is in the file";
    EXPECT_EQ(Files::Read(file), "hello");
    // A body cut short, an error page, a stalled transfer and an answer without a body must each
    // leave the earlier file as it was.
    for (const char* page : {"/half", "/missing", "/silent", "/empty"}) {
        save(page, 1000);
        EXPECT_EQ(Files::Read(file), "hello") << page;
    }
    EXPECT_EQ(Files::List(file.parent_path()).size(), 1u) << "nothing is left of the others";
    Files::Delete(folder);
}

TEST_F(Http, TellsEachAnswerAsWhatItIs) {
    struct Case {
        HttpRequest Request;
        HttpResult Result;
        int Status;
        std::string Text;
        std::string Modified;
    };
    // The urls are paths, completed below because the server's port is known only at run time. A
    // 304 counts as success, and a redirect that leads back to itself must end as a connection
    // error. The status 0 in the last two rows is not compared.
    const std::vector<Case> cases{
        {{.Url = "/page"}, HttpResult::Success, 200, "hello", "yesterday"},
        {{.Method = HttpMethod::Head, .Url = "/page"}, HttpResult::Success, 200, "", "yesterday"},
        {{.Url = "/page", .Headers = {{"If-Modified-Since", "yesterday"}}}, HttpResult::Success, 304, "", ""},
        {{.Url = "/empty"}, HttpResult::Success, 204, "", ""},
        {{.Url = "/moved"}, HttpResult::Success, 200, "hello", "yesterday"},
        {{.Url = "/missing"}, HttpResult::HttpError, 404, "no page", ""},
        {{.Url = "/circle"}, HttpResult::ConnectionError, 0, "", ""},
        {{.Url = "/outside"}, HttpResult::ConnectionError, 0, "", ""},
    };
    for (const Case& item : cases) {
        HttpRequest request = item.Request;
        request.Url = Server.Url(request.Url);
        const HttpResponse response = Fetch(request);
        SCOPED_TRACE(item.Request.Url);
        EXPECT_EQ(response.Result, item.Result);
        EXPECT_EQ(response.Text(), item.Text);
        // The odd spelling checks that header names are found whatever their case.
        EXPECT_EQ(response.Header("last-MODIFIED"), item.Modified);
        EXPECT_EQ(response.Header("X-From"), "") << "only the last answer's headers count";
        if (item.Result == HttpResult::ConnectionError) {
            EXPECT_NE(response.Error, "");
        } else {
            EXPECT_EQ(response.Status, item.Status);
        }
        if (item.Result == HttpResult::Success) {
            EXPECT_NO_THROW(response.Ensure());
        } else {
            EXPECT_THROW(response.Ensure(), std::runtime_error);
        }
    }
}

TEST_F(Http, FailsWithoutAServerAndForOtherKindsOfAddress) {
    // One well-formed url without a server behind it, then another scheme, plain text and nothing
    // at all. Each must give a response with an error result and no body.
    for (const char* url : {"http://127.0.0.1:1/", "file:///etc/passwd", "no address", ""}) {
        const HttpResponse response = Fetch({.Url = url});
        EXPECT_EQ(response.Result, HttpResult::ConnectionError) << url;
        EXPECT_TRUE(response.Body.empty()) << url;
    }
}

TEST_F(Http, GivesUpAfterItsTimeLimitWhileFramesGoOn) {
    const HttpResponse response = Fetch({.Url = Server.Url("/silent"), .TimeoutSeconds = 1});
    EXPECT_EQ(response.Result, HttpResult::ConnectionError);
    // Each frame sleeps about a millisecond, so a second of waiting leaves room for far more than
    // 10 frames unless the client blocks them.
    EXPECT_GT(Frames, 10);
}

TEST_F(Http, TheFirstAnswerOfFiveCanCancelTheOthers) {
    struct Probes : Object {
        // Takes its parameters by value because the coroutine goes on after the call that started
        // it has returned.
        Task<> Ask(Ptr<HttpClient> client, std::string url) {
            HttpRequest request{.Url = std::move(url), .Cancel = Others.Token()};
            try {
                co_await client->Send(request);
                ++Answers;
                // Makes the other four waits throw Canceled. Their count is checked without
                // another frame, so they must end in the same frame as the answer.
                Others.Cancel();
            } catch (const Canceled&) {
                ++Cancellations;
            }
        }
        CancelSource Others;
        int Answers = 0;
        int Cancellations = 0;
    };
    const auto probes = New<Probes>();
    for (const char* path : {"/silent", "/silent", "/page", "/silent", "/silent"})
        probes->Ask(Client, Server.Url(path)).Forget();
    StepUntil([&] { return probes->Answers > 0; });
    EXPECT_EQ(probes->Answers, 1);
    EXPECT_EQ(probes->Cancellations, 4);
    // The server notices a closed connection on its own thread, a little later. The connection
    // that got "/page" is closed by the server and doesn't count, which leaves 4.
    StepUntil([&] { return Server.BrokenOff() == 4; });
    EXPECT_EQ(Server.BrokenOff(), 4) << "the transfers themselves must end, not just the waiting";
}

TEST_F(Http, EndsWithTransfersUnderWay) {
    std::optional<HttpResponse> response;
    Keep(Client->Send({.Url = Server.Url("/silent")}), response).Forget();
    // Lets the transfer get under way before the client goes. The frame after that must pass
    // without the client and without delivering an answer.
    Frame();
    Client = nullptr;
    Frame();
    EXPECT_FALSE(response);
}

}  // namespace
}  // namespace engine
