/*
 * Plays small generated videos through a player component and checks its clock, its errors, its
 * pictures and its sound. The files are made once for the suite, while each test gets its own
 * world and player, whose events add words to a log. Without sound the player follows unscaled
 * frame time, so the tests choose the time by the length of a frame; with sound it follows what
 * the audio output has rendered. Results of preparing arrive in a later frame and not inside the
 * call.
 */
#include "engine/audio/AudioOutput.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"
#include "engine/video/VideoPlayer.h"
#include "support/TestVideo.h"
#include "support/TestWorld.h"

#include <chrono>
#include <fstream>
#include <thread>

namespace engine {
namespace {

class Videos : public testing::Test {
protected:
    /// Once for all: 4 s of 120 pictures.
    static void SetUpTestSuite() {
        // The process id keeps test processes that run side by side out of each other's folder.
        Folder = std::filesystem::temp_directory_path() / ("videos-" + std::to_string(getpid()));
        std::filesystem::create_directory(Folder);
        WriteTestVideo(Folder / "silent.mkv", 120, 30, false);
        // 30 pictures at 25 a second last 1.2 s, which tells this file from the silent one by its
        // length.
        WriteTestVideo(Folder / "sound.mkv", 30, 25, true);
        std::ofstream(Folder / "broken.mkv") << "no video at all";
    }
    static void TearDownTestSuite() { std::filesystem::remove_all(Folder); }

    Videos() {
        Player->OnPrepared.Add(Bind([this] { Log += "prepared "; }));
        Player->OnError.Add(Bind([this](const std::string& error) { Log += "error ", Error = error; }));
    }
    ~Videos() override { Clock::SetTimeScale(1); }

    // Returns how many frames the video took; the limit of 1000 turns a video without an end into
    // a failed check instead of a hang.
    int FramesPlayed(double seconds = 0.1) {
        int frames = 0;
        while (Player->IsPlaying() && frames < 1000) {
            World.Frame(seconds);
            ++frames;
        }
        return frames;
    }

    static inline std::filesystem::path Folder;
    TestWorld World;
    // Declared after the world, because members are initialized in that order and the player is
    // spawned in it.
    Ref<VideoPlayer> Player = World.Spawn<VideoPlayer>("Player");
    std::string Log;
    std::string Error;
};

TEST_F(Videos, PlaysByTheClockInAPausedGame) {
    // Game time stands still from here on, so any progress comes from unscaled time.
    Clock::SetTimeScale(0);
    const auto clip = New<VideoClip>(Folder / "silent.mkv");
    Player->SetClip(clip);
    EXPECT_NEAR(Player->Length(), 4, 0.001);
    EXPECT_EQ(Player->FrameCount(), 120);
    EXPECT_FLOAT_EQ(Player->FrameRate(), 30);
    EXPECT_EQ(Player->Width(), 64);
    EXPECT_EQ(Log, "");

    Player->Play();
    EXPECT_EQ(FramesPlayed(), 41) << "the frame in which it begins, and 40 of 0.1 s";
    EXPECT_EQ(Player->Time(), Player->Length());
    EXPECT_EQ(Log, "prepared ");

    // At its end the video is still prepared, so playing again starts from 0 without a second
    // "prepared" in the log.
    Player->Play();
    EXPECT_EQ(Player->Time(), 0);
    World.Frame(0.1);
    World.Frame(1);
    EXPECT_NEAR(Player->Time(), 1, 0.001);
    Player->Stop();
    EXPECT_EQ(Player->Time(), 0);
    EXPECT_FALSE(Player->IsPrepared());

    Player->SetLoop(true);
    Player->Play();
    World.Frame(0.1);
    // 9.5 s are two full rounds of 4 s and 1.5 s of the third, all crossed in a single frame.
    World.Frame(9.5);
    EXPECT_TRUE(Player->IsPlaying());
    EXPECT_NEAR(Player->Time(), 1.5, 0.001);
}

TEST_F(Videos, TellsWhatItCantPlay) {
    // Four ways to fail: a file that isn't a video, a file that doesn't exist, a web address and
    // an empty one. One player takes them all, so an error must not block the next attempt.
    for (const std::string& url : {"file://" + (Folder / "broken.mkv").string(), "file://" + (Folder / "none").string(),
                                   std::string("https://example.org/video.mkv"), std::string()}) {
        SCOPED_TRACE(url);
        Log.clear();
        Player->SetUrl(url);
        Player->Play();
        EXPECT_EQ(Log, "") << "never inside the call";
        World.Step(0.1f);
        EXPECT_EQ(Log, "error ");
        EXPECT_NE(Error, "");
        EXPECT_FALSE(Player->IsPrepared());
        EXPECT_FALSE(Player->IsPlaying());
    }
}

TEST_F(Videos, ForgetsWhatItPrepared) {
    Player->SetUrl("file://" + (Folder / "silent.mkv").string());
    Player->Prepare();
    // A new address drops the preparation under way, so the first video reports nothing, not even
    // late.
    Player->SetUrl("file://" + (Folder / "sound.mkv").string());
    World.Step(0.1f);
    EXPECT_EQ(Log, "");
    Player->Prepare();
    World.Step(0.1f);
    EXPECT_EQ(Log, "prepared ");
    EXPECT_NEAR(Player->Length(), 1.2, 0.001);
    EXPECT_FALSE(Player->IsPlaying());

    Player->Stop();
    Player->Prepare();
    // Destroying the player in the middle of a preparation must silence it too; the log keeps its
    // single entry.
    Destroy(Player);
    World.Step(0.1f);
    EXPECT_EQ(Log, "prepared ");
}

TEST_F(Videos, ShowsThePictureThatIsDue) {
    Screen screen;
    std::unique_ptr<Window> window;
    try {
        window = std::make_unique<Window>(screen, WindowSettings{.Title = "Test", .Size = {64, 64}});
    } catch (const WindowError& error) {
        // Drawing needs a window, and a machine that can't open one skips the test instead of
        // failing it.
        GTEST_SKIP() << error.what();
    }
    const auto target = RenderTexture::Make({.Width = 32, .Height = 16});
    Player->SetClip(New<VideoClip>(Folder / "silent.mkv"));
    Player->SetTarget(target);
    Player->SetWaitForFirstFrame(true);
    Player->SetLoop(true);
    Player->Play();
    std::vector<float> greys;
    // The last but one lies in the second round.
    for (const double seconds : {0.1, 1.0, 0.5, 2.0, 1.0, 0.5}) {
        World.Frame(seconds);
        greys.push_back(target->PixelAt(5, 5).R);
    }
    // At 1 s the grey has risen by 50 of 219 shades, about 0.228. One picture is worth less than
    // 0.008, so the tolerance of 0.02 allows for about two.
    const float perSecond = 200 / 4.0f / 219;  // the shades lie between 16 and 235
    for (const auto& [index, time] : {std::pair{0, 0.0f}, {1, 1.0f}, {2, 1.5f}, {3, 3.5f}, {4, 0.5f}, {5, 1.0f}})
        EXPECT_NEAR(greys[static_cast<size_t>(index)], time * perSecond, 0.02f) << time;
}

TEST_F(Videos, TheSoundLeadsAndGoesThroughItsSource) {
    constexpr int Rate = 8000;
    AudioOutput output(Rate);
    const auto source = World.Spawn<AudioSource>("Source");
    source->Settings().Volume = 0.5f;
    Player->SetClip(New<VideoClip>(Folder / "sound.mkv"));
    Player->SetAudioTarget(source);
    Player->Play();
    World.Frame(0.1);

    std::vector<AudioStream::Frame> heard(Rate / 10);
    float loudest = 0;
    // Real time, as the video's own time may stand still if no sound arrives.
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (Player->IsPlaying() && std::chrono::steady_clock::now() < limit) {
        const double before = Player->Time();
        // Renders 0.1 s of sound, 800 frames at 8000 a second. This alone moves the video, hence
        // the bound of 0.101 on each round.
        output.Render(heard);
        for (const AudioStream::Frame& frame : heard) loudest = std::max(loudest, frame.Left);
        World.Frame(0);  // the game's own clock stands still
        EXPECT_LE(Player->Time() - before, 0.101);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_FALSE(Player->IsPlaying());
    // The file's tone of 0.25 times the source's volume of 0.5.
    EXPECT_NEAR(loudest, 0.125f, 0.001f);
    EXPECT_FALSE(source->IsPlaying());
}

}  // namespace
}  // namespace engine
