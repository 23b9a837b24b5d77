/*
 * Runs particle systems, lines and trails in a test world whose time advances only by Step and
 * Frame, and checks what they hold, draw and report. The particle fixture collects expired
 * particles in Paid and counts the reported ends in Ends; its particles stand still and live one
 * second, so that places and times can be told exactly. Tests alter single settings through
 * Change, emit by hand or by rate, and then let time pass. The lines and trails are judged by
 * their bounds and by the vertices they hand to a draw list.
 */
#include "engine/animation/lines/LineRenderer.h"
#include "engine/animation/lines/TrailRenderer.h"
#include "engine/animation/particles/InterfaceParticles.h"
#include "engine/data/Json.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Canvas.h"
#include "engine/screen/Screen.h"
#include "support/TestWorld.h"

namespace engine {
namespace {

class ParticleTest : public testing::Test {
protected:
    // Stop comes before the settings, and the frame after the handlers: an end is reported with a
    // later frame, so one that is still due from this Stop comes here and is wiped from Ends
    // before the test begins.
    ParticleTest() {
        Drops = World.Spawn<ParticleSystem>("Drops");
        Drops->Stop();
        Drops->SetSettings({.Lifetime = 1, .Speed = 0});
        Drops->OnExpired.Add(Bind([this](const Particle& particle) { Paid.push_back(particle); }));
        Drops->OnStopped.Add(Bind([this] { ++Ends; }));
        World.Frame();
        Ends = 0;
    }
    // Starts from the present settings, so what the fixture or an earlier Change has set stays
    // unless it is altered here.
    void Change(const std::function<void(ParticleSettings&)>& change) {
        ParticleSettings settings = Drops->Settings();
        change(settings);
        Drops->SetSettings(settings);
    }

    TestWorld World;
    Ref<ParticleSystem> Drops;
    std::vector<Particle> Paid;
    int Ends = 0;
};

TEST_F(ParticleTest, PaysEachParticleOnceWhereItWas) {
    Drops->Owner().Transform().SetPosition({1, 2, 3});
    Drops->Emit(4);
    Drops->Emit(6);
    Drops->Owner().Transform().SetPosition({9, 9, 9});
    // With the time scale at 0 two seconds age nothing. After that 0.5 seconds are half a life,
    // and one more second brings the particles to 1.5, past their end.
    Clock::SetTimeScale(0);
    World.Step(2);
    EXPECT_EQ(Drops->Particles().size(), 10u);
    Clock::SetTimeScale(1);
    World.Step(0.5f);
    EXPECT_TRUE(Paid.empty());
    World.Step(1);
    ASSERT_EQ(Paid.size(), 10u);
    // Ten payments with ten different seeds mean that no particle was paid twice.
    std::set<uint32_t> seeds;
    for (const Particle& particle : Paid) {
        EXPECT_EQ(particle.Position, (Vector3{1, 2, 3}));
        seeds.insert(particle.Seed);
    }
    EXPECT_EQ(seeds.size(), 10u);
    EXPECT_EQ(Ends, 1);
}

// Five live at once and seven wait, so the twelve go through in rounds of 5, 5 and 2, about three
// seconds in all. Those waiting keep the place where they were asked for, not the one the object
// has moved to, and the end isn't reported between the rounds.
TEST_F(ParticleTest, KeepsThoseWaitingThatFindNoRoom) {
    Change([](ParticleSettings& settings) { settings.MaxParticles = 5; });
    Drops->Emit(12);
    Drops->Owner().Transform().SetPosition({5, 0, 0});
    EXPECT_EQ(Drops->Particles().size(), 5u);
    EXPECT_EQ(Drops->WaitingCount(), 7);
    World.Step(5);
    ASSERT_EQ(Paid.size(), 12u);
    EXPECT_EQ(Paid.back().Position, Vector3::Zero);
    EXPECT_EQ(Ends, 1);
}

TEST_F(ParticleTest, ShowsEvenTheShortestLifeOnce) {
    Change([](ParticleSettings& settings) { settings.Lifetime = 0.01f; });
    Drops->Emit(1);
    // The frame is ten times as long as the life, yet the particle is still there after it and is
    // paid with the next one.
    World.Frame(0.1);
    EXPECT_EQ(Drops->Particles().size(), 1u);
    World.Frame(0.1);
    EXPECT_EQ(Paid.size(), 1u);
}

TEST_F(ParticleTest, PaysTheRestWhateverAHandlerDoes) {
    bool isFirst = true;
    Drops->OnExpired.Add(Bind([&](const Particle&) {
        // Only the first payment makes trouble. The other two particles are still paid, while the
        // one emitted in here is gone with the deactivation and never reaches Paid, hence 3 and
        // not 4.
        if (!std::exchange(isFirst, false)) return;
        Drops->Emit(1);
        Drops->Owner().SetActive(false);
        throw std::runtime_error("no purse");
    }));
    Drops->Emit(3);
    World.Step(1.5f);
    EXPECT_EQ(Paid.size(), 3u);
    EXPECT_TRUE(Drops->Particles().empty());
    Drops->Emit(3);
    EXPECT_FALSE(Drops->IsAlive()) << "an inactive object emits nothing";
}

TEST_F(ParticleTest, IsOverWithTheLastOfItsChildren) {
    const Ref<ParticleSystem> smoke = World.Spawn<ParticleSystem>("Smoke");
    smoke->Owner().SetParent(Ref(Drops->Owner()), KeepWorld::No);
    smoke->SetSettings({.Loop = true, .Lifetime = 1, .Rate = 20});
    Change([](ParticleSettings& settings) { settings.Loop = true; });
    Drops->Play();
    World.Step(1);
    // Stops the child as well, but its last particles, born just before, have almost a second to
    // live. At 0.5 they keep the parent alive; at 1.1 they are gone and the end is reported once.
    Drops->Stop();
    EXPECT_FALSE(smoke->IsPlaying());
    World.Step(0.5f);
    EXPECT_TRUE(Drops->IsAlive());
    EXPECT_EQ(Ends, 0);
    World.Step(0.6f);
    EXPECT_EQ(Ends, 1);

    Drops->Play();
    World.Step(1);
    // Clearing leaves nothing to wait for, yet the end is reported with the next frame and not
    // from within Stop.
    Drops->Stop(true, StopMode::Clear);
    EXPECT_EQ(Ends, 1);
    World.Frame();
    EXPECT_EQ(Ends, 2);
}

TEST_F(ParticleTest, EmitsByRateAndInBurstsForItsDuration) {
    Change([](ParticleSettings& settings) {
        settings.Duration = 1;
        settings.Lifetime = 100;
        settings.Rate = 10;
        settings.Bursts = {{.At = 0, .Count = 3}, {.At = 0.5f, .Count = 2}};
    });
    Drops->Play();
    // The burst at 0 gives 3, and 0.25 seconds at 10 per second give 2 whole ones: 5. The long
    // frame then adds up to the duration only: 3 + 2 + 10 = 15. The life of 100 seconds keeps
    // expiry out of the count.
    World.Frame(0.25);
    EXPECT_EQ(Drops->Particles().size(), 5u);
    World.Frame(5);
    EXPECT_EQ(Drops->Particles().size(), 15u);
    EXPECT_FALSE(Drops->IsPlaying());

    Change([](ParticleSettings& settings) { settings.Loop = true; });
    Drops->Clear();
    Drops->Simulate(0.2f);
    Drops->Play();
    EXPECT_GE(Drops->Particles().size(), 4u) << "it begins with particles";
    Drops->Clear();
    // Two seconds hold two passes of 15. That is so wherever in the pass Simulate has left it,
    // since each burst is met twice.
    World.Frame(2);
    EXPECT_EQ(Drops->Particles().size(), 30u);
}

// The particle is emitted at the origin and reported at the object's new place, unlike the
// fixture's default, where it stays behind.
TEST_F(ParticleTest, FollowsItsObjectInItsOwnSpace) {
    Change([](ParticleSettings& settings) { settings.Space = ParticleSpace::Local; });
    Drops->Emit(1);
    Drops->Owner().Transform().SetPosition({0, 4, 0});
    World.Frame();
    EXPECT_EQ(Drops->Particles()[0].Position, (Vector3{0, 4, 0}));
}

// The particles fly although the time scale is 0: half a second at 20 per second gives 10, each
// drawn as one quad of the canvas. Emission ends at 1 second and the last life at 2, so nothing is
// left at 2.5.
TEST(InterfaceParticles, FlyInWindowsThatStopTheGame) {
    const Ptr<Screen> screen = New<Screen>();
    TestWorld world;
    const Ref<Canvas> canvas = world.Spawn<Canvas>("Window");
    const Ref<InterfaceParticles> confetti = world.Spawn<InterfaceParticles>("Confetti");
    confetti->Owner().SetParent(Ref(canvas->Owner()), KeepWorld::No);
    confetti->SetSprite(MakeSprite(Texture::White()));
    confetti->SetSettings({.Duration = 1, .Lifetime = 1, .Rate = 20});
    confetti->Play();
    Clock::SetTimeScale(0);
    world.Step(0.5f);
    EXPECT_EQ(confetti->Particles().size(), 10u);
    EXPECT_EQ(canvas->Picture().Quads.size(), 10u);
    world.Step(2);
    EXPECT_FALSE(confetti->IsPlaying());
    EXPECT_EQ(canvas->Picture().Quads.size(), 0u);
}

TEST(ParticleSettings, ReadWhatDesignersWrite) {
    const auto settings = Json::Read<ParticleSettings>(
        R"({"Lifetime": [0.5, 1], "Speed": 3, "StartColor": ["FF0000", {"Colors": [[0, "0000FF"]], "Alphas": [[0, 1], [1, 0]]}]})",
        Json::Mode::Content);
    // A pair is read as a range, a single number as a range with equal ends. A color can likewise
    // be a pair, here of a plain color and a gradient that fades from alpha 1 to 0.
    EXPECT_EQ(settings.Lifetime, FloatRange(0.5f, 1));
    EXPECT_EQ(settings.Speed, FloatRange(3, 3));
    EXPECT_EQ(settings.StartColor.At(0, 0), (Color{1, 0, 0, 1}));
    EXPECT_EQ(settings.StartColor.At(1, 1), (Color{0, 0, 1, 0}));
}

/// What a renderer hands over, seen from afar.
std::vector<DrawVertex> DrawnBy(Renderer& renderer) {
    renderer.SetSharedMaterials({New<Material>()});
    DrawList list(Matrix4::From({0, 0, -100}, Quaternion::Identity));
    renderer.Draw(list);
    return list.Vertices();
}

TEST(Lines, GrowWithTheirNode) {
    TestWorld world;
    const auto beam = world.Spawn<LineRenderer>("Beam");
    beam->SetPoints({{}, {10, 0, 0}});
    beam->Owner().Transform().SetLocalScale({0.5f, 1, 1});
    beam->SetWidth(2);
    const std::vector<DrawVertex> corners = DrawnBy(*beam);
    ASSERT_EQ(corners.size(), 4u);
    // The end at 10 is halved by the node's scale. Corners 0 and 1 are the two sides of the start,
    // 2 lies at the far end; the bounds reach half the width beyond it, 5 + 1 = 6.
    EXPECT_FLOAT_EQ(corners[2].Position.X, 5);
    EXPECT_FLOAT_EQ(Distance(corners[0].Position, corners[1].Position), 2);
    EXPECT_FLOAT_EQ(beam->WorldBounds().Max().X, 6);
}

TEST(Trails, ReachBackAlongTheWayAndForgetJumps) {
    TestWorld world;
    const auto trail = world.Spawn<TrailRenderer>("Blade");
    trail->SetTime(0.5f);
    Transform& blade = trail->Owner().Transform();
    const auto fly = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            // 0.1 units in 0.1 seconds is one unit per second, so a trail of 0.5 seconds is 0.5
            // units long.
            blade.SetPosition(blade.Position() + Vector3{0.1f, 0, 0});
            world.Frame(0.1);
        }
    };
    // Extents are half sizes, and the bounds include half the width at either end, which is taken
    // off again.
    const auto reach = [&] { return trail->WorldBounds().Extents.X * 2 - trail->Width(); };
    fly(20);
    EXPECT_NEAR(reach(), 0.5, 0.01);
    const std::vector<DrawVertex> corners = DrawnBy(*trail);
    EXPECT_NEAR(corners.front().Tint.A, 0, 0.01);
    EXPECT_FLOAT_EQ(corners.back().Tint.A, 1);

    Clock::SetTimeScale(0);
    world.Frame(1);
    EXPECT_NEAR(reach(), 0.5, 0.01) << "it stays in a pause";
    Clock::SetTimeScale(1);

    blade.SetPosition({50, 0, 0});
    // Comes after the jump, so that no strip is drawn from the old place to 50. Two frames then
    // make 0.2 units.
    trail->Clear();
    fly(2);
    EXPECT_LT(reach(), 0.3);
    trail->SetEnabled(false);
    trail->SetEnabled(true);
    EXPECT_TRUE(DrawnBy(*trail).empty());
}

}  // namespace
}  // namespace engine
