/*
 * Plays clips of a constant value, advances the game and the loudspeakers by the same time, and
 * reads the loudness from the rendered frames. The source follows the game's frames, the output
 * follows what it is asked to render, and several tests move only the former to see whether the
 * two still agree. Calls that throw away their result give a change a frame to arrive before it is
 * measured. The last two tests cover a real device and the reading of WAV files.
 */
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioOutput.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Files.h"
#include "support/TestWorld.h"

#include <chrono>
#include <cstdlib>
#include <thread>

namespace engine {
namespace {

// One audio frame per millisecond, so a game frame of 0.1 s is 100 of them.
constexpr int Rate = 1000;

/// One second of a constant value, so that what comes out of the loudspeakers is the loudness itself.
Ptr<AudioClip> Steady(float value = 1, int frames = Rate) {
    // Full volume is half of the 16-bit range, which leaves room for sums such as 1.5 without
    // clipping. Hear doubles the value again.
    return New<AudioClip>(std::vector<int16_t>(static_cast<size_t>(frames), static_cast<int16_t>(value * 16384)), 1,
                          Rate);
}

class Audio : public testing::Test {
protected:
    Audio() { Source->SetClip(Steady()); }

    /// One frame of the game, and as much time in the loudspeakers. Gives the last value of both sides, 1 for a steady
    /// clip at full volume.
    AudioStream::Frame Hear(double seconds = 0.1) {
        World.Frame(seconds);
        // Rounded, because a product like 0.3 * 1000 need not come out whole, and a cast would
        // lose a frame.
        std::vector<AudioStream::Frame> heard(static_cast<size_t>(std::lround(seconds * Rate)));
        Output.Render(heard);
        // Multiplies by 2 and rounds to four decimals, which hides the small errors of 16-bit
        // samples and mixing.
        const auto rounded = [](float value) { return std::round(value * 2e4f) / 1e4f; };
        return {.Left = rounded(heard.back().Left), .Right = rounded(heard.back().Right)};
    }
    float Left(double seconds = 0.1) { return Hear(seconds).Left; }
    /// Frames of 0.1 s until it has ended.
    int FramesPlayed() {
        int frames = 0;
        // The limit makes a looping clip countable: 100 means that it did not end. Nothing is
        // rendered here, so only the game's time decides.
        while (Source->IsPlaying() && frames < 100) {
            World.Frame(0.1);
            ++frames;
        }
        return frames;
    }

    TestWorld World;
    AudioOutput Output{Rate};
    Ref<AudioSource> Source = World.Spawn<AudioSource>("Source");
};

TEST_F(Audio, PlaysOnRealTimeAtItsPitch) {
    Clock::SetTimeScale(0);
    // At double pitch the clip of 1 s lasts five frames, although the time scale is 0.
    Source->Settings().Pitch = 2;
    Source->Play();
    EXPECT_EQ(FramesPlayed(), 5);
    Source->Settings().Loop = true;
    Source->Play();
    EXPECT_EQ(FramesPlayed(), 100);
    Source->Settings().Loop = false;
    // Taking the loop away lets the present pass run out, which is at most those five frames.
    EXPECT_LE(FramesPlayed(), 5);
    Clock::SetTimeScale(1);
}

TEST_F(Audio, HearsWhatTheClockTells) {
    Source->Play();
    EXPECT_FLOAT_EQ(Left(), 1);
    EXPECT_FLOAT_EQ(Left(0.8), 1);
    Source->Play();  // from the beginning, and the old one is cut off
    Left();
    // Were the old play still heard, this would be 2. It is 1 until the new one has run its
    // second.
    EXPECT_FLOAT_EQ(Left(0.8), 1);
    EXPECT_FLOAT_EQ(Left(0.2), 0);
    EXPECT_FALSE(Source->IsPlaying());
}

TEST_F(Audio, NothingIsHeardForEverAfterALastMinuteChange) {
    Source->Settings().Loop = true;
    Source->Play();
    Left();
    Source->Settings().Loop = false;
    // The output still believes in a loop, since it was not asked to render after the change. The
    // source has already ended by its clock and must yet stop the sound.
    World.Frame(2);  // the end came before the loudspeakers were told
    EXPECT_FALSE(Source->IsPlaying());
    Left(1);
    EXPECT_FLOAT_EQ(Left(), 0);
}

TEST_F(Audio, DelayedPlaysWaitAndCanBeDropped) {
    Source->PlayDelayed(0.35f);
    EXPECT_FLOAT_EQ(Left(0.3), 0);
    EXPECT_FLOAT_EQ(Left(0.1), 1);
    Source->PlayDelayed(0.3f);
    // Drops the waiting play along with the one being heard, so it stays silent past the 0.3 s.
    Source->Stop();
    Left();
    EXPECT_FLOAT_EQ(Left(0.5), 0);
}

TEST_F(Audio, OneShotsOverlapWithTheSourcesSettings) {
    Source->Settings().Volume = 0.5f;
    Source->Settings().Loop = true;
    const Ptr<AudioClip> clip = Source->Clip();
    Source->PlayOneShot(Steady(), 0.5f);
    Left();
    Source->PlayOneShot(Steady());
    // The shots sound at 0.5 * 0.5 and 0.5 * 1, together 0.75. Later the first has run out and 0.5
    // remains.
    EXPECT_FLOAT_EQ(Left(), 0.75f);
    EXPECT_FLOAT_EQ(Left(0.75), 0.5f);
    EXPECT_EQ(Source->Clip(), clip);
    Left(0.2);
    EXPECT_FALSE(Source->IsPlaying()) << "the loop is the clip's alone";
}

TEST_F(Audio, PauseKeepsThePlace) {
    Source->Play();
    World.Frame(0.7);
    Source->Pause();
    EXPECT_FALSE(Source->IsPlaying());
    Left();
    EXPECT_FLOAT_EQ(Left(10), 0);
    Source->Unpause();
    EXPECT_TRUE(Source->IsPlaying());
    // 0.7 s were played before the pause, and the 10 s in between do not count, so three frames
    // are left.
    EXPECT_EQ(FramesPlayed(), 3);
    Source->Unpause();
    EXPECT_FALSE(Source->IsPlaying()) << "what ended stays ended";
}

TEST_F(Audio, TheListenerPausesAndWeakensAllButThoseWhoIgnoreHim) {
    const auto deaf = World.Spawn<AudioSource>("Deaf");
    deaf->SetClip(Steady());
    deaf->Settings().IgnoreListenerPause = true;
    deaf->Settings().IgnoreListenerVolume = true;
    Source->Play();
    deaf->Play();
    AudioListener::SetVolume(0.5f);
    Left();
    // Source is halved by the listener and deaf is not: 0.5 + 1.
    EXPECT_FLOAT_EQ(Left(), 1.5f);
    AudioListener::SetPaused(true);
    Left();
    EXPECT_FLOAT_EQ(Left(0.4), 1);
    // By now 1.2 s have passed, so deaf has ended, while Source was held at 0.2 s and goes on from
    // there.
    Left(0.5);
    AudioListener::SetPaused(false);
    EXPECT_TRUE(Source->IsPlaying());
    EXPECT_FALSE(deaf->IsPlaying());
}

TEST_F(Audio, MuteHoldsOverlap) {
    Source->Settings().Loop = true;
    Source->Play();
    Ptr<MuteHold> advert = AudioListener::HoldMute();
    Ptr<MuteHold> window = AudioListener::HoldMute();
    EXPECT_FLOAT_EQ(Left(), 0);
    // Dropping the pointer gives up the hold, but the sound stays mute as long as the other one
    // exists. The volume set meanwhile counts once that is gone too.
    advert = nullptr;
    AudioListener::SetVolume(0.5f);
    EXPECT_FLOAT_EQ(Left(), 0);
    window = nullptr;
    EXPECT_FLOAT_EQ(Left(), 0.5f);
}

TEST_F(Audio, GroupsTakeTheirVolumeFromTheMixer) {
    const auto sound = New<MixerGroup>();
    sound->SetParameter("soundVolume");
    const auto radio = New<MixerGroup>();
    // The source plays in radio, which has no parameter of its own, so the change has to come down
    // from its parent.
    radio->SetParent(sound);
    const auto mixer = New<AudioMixer>(std::vector{sound, radio});
    Source->Settings().Group = radio;
    Source->Settings().Loop = true;
    Source->Play();

    // Decibels: 10 to the power of -20 / 20 is 0.1.
    EXPECT_TRUE(mixer->SetFloat("soundVolume", -20));
    EXPECT_FLOAT_EQ(Left(), 0.1f);
    EXPECT_EQ(mixer->GetFloat("soundVolume"), -20);
    // By the same formula this would leave 0.0001, but -80 is taken as complete silence.
    mixer->SetFloat("soundVolume", -80);
    EXPECT_FLOAT_EQ(Left(), 0);
    Source->Settings().Group = nullptr;
    EXPECT_FLOAT_EQ(Left(), 1);
    EXPECT_FALSE(mixer->SetFloat("", 0));
    EXPECT_EQ(mixer->GetFloat("other"), std::nullopt);
}

TEST_F(Audio, WeakensAndPansByPlace) {
    struct Case {
        const char* Name;
        Vector3 Place;
        AudioSettings Settings;
        float Left, Right;
    };
    const auto spatial = [](auto change) {
        // A spread of 180 puts the sound equally on both sides, so these cases show the effect of
        // distance alone unless they change it.
        AudioSettings settings{.SpatialBlend = 1, .Spread = 180, .MinDistance = 1, .MaxDistance = 11};
        change(settings);
        return settings;
    };
    // Linear falls from 1 at the smallest distance to 0 at the largest: (11 - 6) / (11 - 1) = 0.5,
    // and half a spatial blend lies between that and 1. Logarithmic is smallest distance by
    // distance, 1 / 4 at 4, held at 1 when nearer and at 1 / 11 beyond the end. Custom reads its
    // curve at distance by largest distance, 5.5 / 11.
    const Case cases[] = {
        {"flat", {6, 0, 0}, {.MinDistance = 1, .MaxDistance = 11, .Rolloff = Rolloff::Linear}, 1, 1},
        {"flat, panned", {6, 0, 0}, {.StereoPan = -0.5f}, 1, 0.5f},
        {"linear", {0, 0, 6}, spatial([](auto& s) { s.Rolloff = Rolloff::Linear; }), 0.5f, 0.5f},
        {"half linear",
         {0, 0, 6},
         spatial([](auto& s) { s.Rolloff = Rolloff::Linear, s.SpatialBlend = 0.5f; }),
         0.75f,
         0.75f},
        {"logarithmic", {0, 0, 4}, spatial([](auto&) {}), 0.25f, 0.25f},
        {"logarithmic, near", {0, 0, 0.5f}, spatial([](auto&) {}), 1, 1},
        {"logarithmic, beyond the end", {0, 0, 50}, spatial([](auto&) {}), 1 / 11.0f, 1 / 11.0f},
        {"custom",
         {0, 0, 5.5f},
         spatial([](auto& s) { s.Rolloff = Rolloff::Custom, s.RolloffCurve = Curve::Linear(); }),
         0.5f,
         0.5f},
        {"from the right", {1, 0, 0}, spatial([](auto& s) { s.Spread = 0; }), 0, 1},
        {"from the left, spread", {-1, 0, 0}, spatial([](auto& s) { s.Spread = 90; }), 1, 0.5f},
    };
    // The last listener that was enabled counts.
    World.Spawn<AudioListener>("Far away")->Owner().Transform().SetPosition({100, 0, 0});
    World.Spawn<AudioListener>("Ears")->Owner().Transform().SetPosition({10, 0, 0});
    for (const Case& item : cases) {
        Source->Settings() = item.Settings;
        // Places are meant relative to the ears, which stand at x = 10.
        Source->Owner().Transform().SetPosition(item.Place + Vector3{10, 0, 0});
        Source->Play();
        Hear();
        const AudioStream::Frame heard = Hear();
        EXPECT_NEAR(heard.Left, item.Left, 1e-4f) << item.Name;
        EXPECT_NEAR(heard.Right, item.Right, 1e-4f) << item.Name;
    }
}

TEST_F(Audio, PlaysOnlyWhileActive) {
    Source->Settings().PlayOnActivate = true;
    Source->Owner().SetActive(false);
    // Play on an inactive object does nothing. It is the activation that starts the clip, and
    // deactivating stops it.
    Source->Play();
    EXPECT_FALSE(Source->IsPlaying());
    Source->Owner().SetActive(true);
    EXPECT_TRUE(Source->IsPlaying());
    Source->Owner().SetActive(false);
    EXPECT_FALSE(Source->IsPlaying());
    Left();
    EXPECT_FLOAT_EQ(Left(), 0);
}

TEST_F(Audio, IsHeardThroughADevice) {
    // Must be set before the device is made, which is when the driver is chosen.
    setenv("SDL_AUDIODRIVER", "dummy", 1);  // takes the sound in real time, and drops it
    const auto device = New<AudioDevice>();
    const auto stream = std::make_shared<AudioStream>();
    stream->Write(std::vector<AudioStream::Frame>(4000));
    const auto other = World.Spawn<AudioSource>("Other");
    Source->PlayStream(stream);
    // If the device never asks for sound, the test fails after 20 s instead of hanging.
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (stream->PlayedFrames() < 4000 && std::chrono::steady_clock::now() < limit) {
        // Starts ever new short sounds while the device is fetching the stream, none of which may
        // disturb the count of its frames.
        other->PlayOneShot(Steady(1, 5));
        World.Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(stream->PlayedFrames(), 4000u);
}

TEST_F(Audio, ReadsWavFiles) {
    EXPECT_THROW(AudioClip::FromWav({}), std::runtime_error);
    // A stereo file of 8 bits, as other programs write them.
    const unsigned char file[] = {'R', 'I', 'F', 'F', 40,  0,   0,   0,   'W', 'A', 'V', 'E', 'f', 'm', 't', ' ',
                                  16,  0,   0,   0,   1,   0,   2,   0,   100, 0,   0,   0,   200, 0,   0,   0,
                                  2,   0,   8,   0,   'd', 'a', 't', 'a', 4,   0,   0,   0,   255, 128, 0,   128};
    const Ptr<AudioClip> clip = AudioClip::FromWav(std::as_bytes(std::span(file)));
    EXPECT_EQ(clip->Channels(), 2);
    EXPECT_FLOAT_EQ(clip->Length(), 0.02f);
    // Samples of 8 bits are unsigned around 128, those of a clip signed with 16 bits. So the
    // middle becomes 0, the lowest -32768 and the highest comes close to the upper end.
    EXPECT_GT(clip->Samples()[0], 32000);
    EXPECT_EQ(clip->Samples()[1], 0);
    EXPECT_EQ(clip->Samples()[2], -32768);

    // What the game renders is played out of the file.
    const std::filesystem::path plain = Files::DataFolder() / "Plain.wav";
    // The length is given because the text contains zero bytes, at the first of which a
    // string_view would otherwise end.
    Files::Write(plain, std::string_view("RIFF\x2a\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x64\0\0\0\xc8\0\0\0\2\0\x10\0"
                                         "data\6\0\0\0\1\0\2\0\xff\xff",
                                         50));
    EXPECT_TRUE(std::ranges::equal(AudioClip::FromFile(plain)->Samples(), std::array{1, 2, -1}));
}

}  // namespace
}  // namespace engine
