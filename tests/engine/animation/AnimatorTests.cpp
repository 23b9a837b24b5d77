/*
 * Plays small graphs on a figure of three nodes and checks which state the animator is in, which
 * events reach the component beside it and how far the nodes have turned. The usual way through a
 * test is that Show builds the figure, parameters or triggers are set, World.Frame lets some
 * seconds pass, and State, Heard and Pitch tell the result. Where a test calls Update on the
 * animator itself, no frame of the world runs. The expected angles and times are worked out from
 * the keys, fades and frame lengths, so a change to one of these changes the others.
 */
#include "AnimationFixture.h"
#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/Avatar.h"
#include "engine/animation/TailMotion.h"
#include "engine/animation/lines/LineRenderer.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace engine {
namespace {

// Holds handles to the figure that was shown last. A test may call Show again for another graph:
// the handles then lead to the new figure, while the earlier one stays in the world unless the
// test destroys it.
class AnimatorTest : public AnimationFixture {
protected:
    /// An animated object with an arm, and a hand on it.
    void Show(Ptr<AnimatorGraph> graph) {
        // The listener sits on the same object as the animator, which is where the clip events
        // look for their handlers. Both nodes exist before the graph is set, so that tracks for
        // Arm and Hand find something to move.
        Body = World.Spawn<Listener>("Body");
        Arm = AddNode("Arm", Ref(Body->Owner()));
        Hand = AddNode("Hand", Arm);
        Figure = Body->Owner().Add<Animator>();
        Figure->SetGraph(std::move(graph));
    }
    // Layers are counted in the order in which the graph lists them, from 0.
    std::string_view State(int layer = 0) { return Figure->CurrentState(layer).Name.Name(); }

    Ref<Listener> Body;
    Ref<Animator> Figure;
    Ref<SceneObject> Arm;
    Ref<SceneObject> Hand;
};

TEST_F(AnimatorTest, UsesATriggerOnceForAllLayersThatWaitForIt) {
    const GraphLayer layer{.Entry = "Idle",
                           .States = {{.Name = "Idle"}, {.Name = "Hit"}, {.Name = "Again"}},
                           .Transitions = {{.From = "Idle", .To = "Hit", .When = {"Damaged"}},
                                           {.From = "Hit", .To = "Again", .When = {"Damaged"}}}};
    Show(AnimatorGraph::Make({.Triggers = {"Damaged"}}, {layer, layer}));
    // A trigger that is taken back before a frame runs leaves nothing behind, so Idle is kept.
    Figure->SetTrigger("Damaged");
    Figure->ResetTrigger("Damaged");
    World.Frame();
    EXPECT_EQ(State(), "Idle");

    // Setting it twice counts as once, and that one use serves both layers. If a second use were
    // stored, it would carry a layer from Hit on to Again in one of the later frames, which is why
    // three of them run.
    Figure->SetTrigger("Damaged");
    Figure->SetTrigger("Damaged");
    for (int i = 0; i < 3; ++i) World.Frame();
    EXPECT_EQ(State(0), "Hit");
    EXPECT_EQ(State(1), "Hit");
}

TEST_F(AnimatorTest, ReadsTheConditionsOfTransitions) {
    // In each case Speed is 0.75, Kind is 2, Moves is true and Armed is false. The float holds
    // 0.75 exactly, so > and >= can be told apart right at the limit. All strings of a list must
    // hold: Moves together with Armed fails because of Armed.
    const struct {
        std::vector<std::string> When;
        bool IsMet;
    } cases[] = {{{"Speed > 0.5"}, true},     {{"Speed > 0.75"}, false},  {{"Speed >= 0.75"}, true},
                 {{"Speed < 0.75"}, false},   {{"Kind == 2"}, true},      {{"Kind != 2"}, false},
                 {{"Kind <= 2"}, true},       {{"Moves"}, true},          {{"!Moves"}, false},
                 {{"Moves", "Armed"}, false}, {{"Moves", "!Armed"}, true}};
    for (const auto& [when, isMet] : cases) {
        // A transition without From may be taken from whatever state the layer is in, and one
        // without At needs no particular moment, so a single frame decides each case.
        Show(AnimatorGraph::Make(
            {.Bools = {{"Moves", true}, {"Armed", false}}, .Floats = {{"Speed", 0.75f}}, .Ints = {{"Kind", 2}}},
            {{.Entry = "A", .States = {{.Name = "A"}, {.Name = "B"}}, .Transitions = {{.To = "B", .When = when}}}}));
        World.Frame();
        EXPECT_EQ(State(), isMet ? "B" : "A") << when[0];
    }
}

TEST_F(AnimatorTest, TakesDueTransitionsAtOnceOnDemandWithoutPlaying) {
    Show(AnimatorGraph::Make(
        {.Triggers = {"Attack"}},
        {{.Entry = "Idle",
          .States = {{.Name = "Idle"},
                     {.Name = "Attack", .Clip = Single("Attack", 1, {}, {{.At = 0, .Call = "Open"}})}},
          .Transitions = {{.To = "Attack", .When = {"Attack"}, .Fade = 0.2f}}}}));
    // With a time scale of 0 and an update of 0 seconds no time can pass, so only the trigger can
    // cause the change of state.
    Clock::SetTimeScale(0);
    Figure->SetTrigger("Attack");
    Figure->Update(0);
    EXPECT_EQ(State(), "Attack");
    // The event at 0 is not part of entering the state. It waits until time passes, which is what
    // the frame at normal speed shows.
    EXPECT_EQ(Body->Heard, "");
    Clock::SetTimeScale(1);
    World.Frame();
    EXPECT_EQ(Body->Heard, "open");
}

TEST_F(AnimatorTest, SendsEachEventOnceInEveryPass) {
    // Events are listed out of order on purpose; they are heard by their time. Their At is in
    // seconds, so 0.5 is the very end of this clip.
    Show(AnimatorGraph::Make({}, {{.Entry = "Walk",
                                   .States = {{.Name = "Walk",
                                               .Clip = Loop("Walk", 0.5f, {},
                                                            {{.At = 0.5f, .Call = "End"},
                                                             {.At = 0, .Call = "Open"},
                                                             {.At = 0.4f, .Call = "Close"}})}}}}));
    // The frame covers two whole passes and 0.3 seconds of a third. Where one pass meets the next,
    // the end of the old one is heard before the beginning of the new one; the third close would
    // come at 1.4.
    World.Frame(1.3);
    EXPECT_EQ(Body->Heard, "open close end open close end open");
    Body->Heard.clear();
    // Goes from 1.3 to 2.3 in small steps: close at 1.4, end and open at 1.5, close at 1.9, end
    // and open at 2.0. None is lost or repeated at the border of two frames.
    for (int i = 0; i < 60; ++i) World.Frame(1.0 / 60);
    EXPECT_EQ(Body->Heard, "close end open close end open");
}

TEST_F(AnimatorTest, LetsTheLastEventOfAClipFindTheNextState) {
    // Here At is a share of the clip and not seconds: 1 means that Appear has been played to its
    // end. No condition is needed beside it.
    Show(AnimatorGraph::Make(
        {}, {{.Entry = "Appear",
              .States = {{.Name = "Appear", .Clip = Single("Appear", 0.5f, {}, {{.At = 0.5f, .Call = "End"}})},
                         {.Name = "Stand", .Clip = Loop("Stand", 2)}},
              .Transitions = {{.From = "Appear", .To = "Stand", .At = 1, .Fade = 0.1f}}}}));
    std::string_view found;
    // The handler runs inside the frame, after the layer has already gone over to Stand. Its jump
    // must therefore land in Stand, not in the state that sent the event.
    Body->Then = [&] {
        found = State();
        Figure->JumpTo(0.3f, 0);
    };
    World.Frame(0.6);
    EXPECT_EQ(Body->Heard, "end");
    EXPECT_EQ(found, "Stand");
    // The 0.1 seconds left of the frame are not added after the jump, otherwise the place would be
    // beyond 0.3.
    EXPECT_FLOAT_EQ(Figure->CurrentState(0).NormalizedTime, 0.3f);
}

TEST_F(AnimatorTest, LeavesALoopOnlyWhereItMay) {
    // The blow may be left from its middle on, and goes over into the next one at its end.
    Show(
        AnimatorGraph::Make({.Bools = {{"Motion", false}, {"Critical", false}}},
                            {{.Entry = "Blow",
                              .States = {{.Name = "Blow", .Clip = Loop("Blow", 1, {}, {{.At = 0.5f, .Call = "Close"}})},
                                         {.Name = "Walk"},
                                         {.Name = "Critical"}},
                              .Transitions = {{.From = "Blow", .To = "Walk", .When = {"Motion"}, .At = 0.5f},
                                              {.From = "Blow", .To = "Critical", .When = {"Critical"}, .At = 1}}}}));
    Figure->SetBool("Motion", true);
    // At 0.3 the condition holds, but the middle of the clip is not reached. The next frame ends
    // at 0.6, beyond 0.5, and also passes the event there, which is heard although the state is
    // left in the same frame.
    World.Frame(0.3);
    EXPECT_EQ(State(), "Blow");
    World.Frame(0.3);
    EXPECT_EQ(State(), "Walk");
    EXPECT_EQ(Body->Heard, "close");

    // Motion must be off now: from 0.7 on, the way to Walk would be open at once and would hide
    // the one under test.
    Figure->SetBool("Motion", false);
    Figure->SetBool("Critical", true);
    Figure->Enter("Blow", 0.7f, 0);
    // From 0.7 the first frame leads to 0.9, still short of the end, and the second to 1.1, beyond
    // it.
    World.Frame(0.2);
    EXPECT_EQ(State(), "Blow");
    World.Frame(0.2);
    EXPECT_EQ(State(), "Critical");
}

TEST_F(AnimatorTest, StaysInAStateThatAnyStateLeadsToUnlessItBeginsAgain) {
    for (const bool again : {false, true}) {
        Show(AnimatorGraph::Make({.Triggers = {"Hit"}},
                                 {{.Entry = "Hit",
                                   .States = {{.Name = "Hit", .Clip = Single("Hit", 1)}, {.Name = "Idle"}},
                                   .Transitions = {{.From = "Hit", .To = "Idle", .When = {"Hit"}, .At = 0.9f},
                                                   {.To = "Hit", .When = {"Hit"}, .Again = again}}}}));
        World.Frame(0.5);
        // Two transitions wait for the same trigger. The one to Idle is closed until 0.9, so the
        // one that leads from any state to Hit takes it.
        Figure->SetTrigger("Hit");
        World.Frame(0.25);
        // The trigger is judged before the time of the frame is added: a restarted clip stands at
        // 0 + 0.25, one that went on at 0.5 + 0.25.
        EXPECT_FLOAT_EQ(Figure->CurrentState(0).NormalizedTime, again ? 0.25f : 0.75f);
        // Without a restart the clip is now at 0.95, where the way to Idle is open. A trigger that
        // was still set would lead there.
        World.Frame(0.2);
        EXPECT_EQ(State(), "Hit") << "the trigger must be used up";
    }
}

TEST_F(AnimatorTest, ClosesAHitWindowOnlyAfterAStepHasSeenItOpen) {
    Show(AnimatorGraph::Make({.Triggers = {"Leave"}},
                             {{.Entry = "Blow",
                               .States = {{.Name = "Blow",
                                           .Clip = Single("Blow", 1, {},
                                                          {{.At = 0.01f, .Call = "Open"},
                                                           {.At = 0.02f, .Call = "Close", .AfterStep = true},
                                                           {.At = 0.03f, .Call = "End"}})},
                                          {.Name = "Idle"}},
                               .Transitions = {{.To = "Idle", .When = {"Leave"}}}}}));
    // All three events are due at 0.1, but the one marked AfterStep has to wait for a physics step
    // after the opening. End waits behind it, so the order of the events is kept.
    World.Frame(0.1);
    EXPECT_EQ(Body->Heard, "open");
    // Leaving the state must not drop the events that are already due, otherwise the window would
    // stay open.
    Figure->SetTrigger("Leave");
    World.Frame(0.001);
    EXPECT_EQ(Body->Heard, "open") << "no step ran in this frame";
    World.Frame(0.02);
    EXPECT_EQ(Body->Heard, "open close end") << "also when the state has been left meanwhile";
}

/// A blow that hits whoever stands in its trigger while that is open.
class Fist : public Component {
public:
    void Strike() { Owner().Get<SphereCollider>()->SetEnabled(true); }
    void Miss() { Owner().Get<SphereCollider>()->SetEnabled(false); }
    // Counts entries, so an enemy that stays in the trigger over several steps adds one hit.
    void OnTriggerEnter(Collider&) override { ++Hits; }
    int Hits = 0;
};
// The clip below calls these two by name.
CALLABLE(Fist, Strike, Miss);

TEST_F(AnimatorTest, HitsAnEnemyWhoStandsThereAlthoughTheFrameIsLong) {
    const Ptr<Physics> physics = New<Physics>();
    const Ref<Fist> fist = World.Spawn<Fist>("Fist");
    const auto window = fist->Owner().Add<SphereCollider>();
    window->SetTrigger(true);
    window->SetEnabled(false);
    fist->Owner().Add<RigidBody>()->SetKinematic(true);
    World.Spawn<SphereCollider>("Enemy");
    // Runs with the collider switched off, so the enemy is there before the window opens and has
    // not been counted.
    World.Frame();
    fist->Owner().Add<Animator>()->SetGraph(AnimatorGraph::Make(
        {}, {{.Entry = "Blow",
              .States = {{.Name = "Blow",
                          .Clip = Single(
                              "Blow", 0.2f, {},
                              {{.At = 0.05f, .Call = "Strike"}, {.At = 0.1f, .Call = "Miss", .AfterStep = true}})}}}}));
    // The clip is over within this one frame, so both events are due in it. Strike opens the
    // trigger, but Miss has to wait, and with no step since the opening there is no hit yet.
    World.Frame(0.5);
    EXPECT_EQ(fist->Hits, 0);
    // Now a step meets the open trigger and reports the enemy, and after that Miss may close it.
    // The further frame shows that the blow doesn't hit again.
    World.Frame(0.5);
    World.Frame(0.5);
    EXPECT_EQ(fist->Hits, 1);
    EXPECT_FALSE(window->Enabled());
}

TEST_F(AnimatorTest, BeginsAnewAfterTheObjectWasSwitchedOff) {
    Show(AnimatorGraph::Make(
        {.Floats = {{"IdleType", 0}}, .Triggers = {"Dead", "Shout"}},
        {{.Entry = "Stand",
          .States = {{.Name = "Stand", .Clip = Loop("Stand", 1, {Turn("Arm", {{0, 0}})})},
                     {.Name = "Dead", .Clip = Single("Dead", 1, {Turn("Arm", {{0, 90}})})},
                     {.Name = "Shout"}},
          .Transitions = {{.To = "Dead", .When = {"Dead"}}, {.From = "Stand", .To = "Shout", .When = {"Shout"}}}}}));
    SceneObject& object = Body->Owner();
    // Leaves the figure lying with a Shout pending: that transition starts only from Stand, so the
    // trigger can't be used in Dead. The ASSERT ends just this lambda, not the test.
    const auto die = [&] {
        Figure->SetTrigger("Dead");
        World.Frame();
        Figure->SetTrigger("Shout");
        Figure->SetFloat("IdleType", 2);
        ASSERT_FLOAT_EQ(Pitch(Arm), 90);
    };
    const auto expectFresh = [&] {
        // The pose must be right before the next frame, otherwise the dead figure would be seen
        // for a moment.
        EXPECT_FLOAT_EQ(Pitch(Arm), 0) << "before anybody sees it";
        World.Frame();
        // Had the pending Shout survived, Stand would have gone over to it in this frame. Numbers
        // are kept, triggers are not.
        EXPECT_EQ(State(), "Stand");
        EXPECT_EQ(Figure->GetFloat("IdleType"), 2);
    };
    die();
    object.SetActive(false);
    // A trigger set while the object is off is dropped too, unlike the Enter at the end of this
    // test.
    Figure->SetTrigger("Dead");
    object.SetActive(true);
    expectFresh();

    // A ragdoll froze the animator before the object was put away.
    die();
    // Disabling the animator alone keeps its state. It is still disabled when the object comes
    // back, so the fresh start has to wait until it is enabled again.
    Figure->SetEnabled(false);
    World.Frame();
    EXPECT_EQ(State(), "Dead");
    object.SetActive(false);
    object.SetActive(true);
    Figure->SetEnabled(true);
    expectFresh();

    // What is asked for while nobody looks holds.
    object.SetActive(false);
    Figure->Enter("Dead", 1, 0);
    object.SetActive(true);
    EXPECT_FLOAT_EQ(Pitch(Arm), 90);
}

TEST_F(AnimatorTest, BlendsClipsFadesAndLayers) {
    // A track with a single key holds its angle over the whole clip, so the results below depend
    // on weights and not on the time.
    const auto pose = [](std::string name, float degrees) {
        return Loop(std::move(name), 1, {Turn("Arm", {{0, degrees}})});
    };
    Show(AnimatorGraph::Make(
        {.Floats = {{"Speed", 0}, {"Side", 0}, {"Ahead", 0}}, .Triggers = {"Strafe"}},
        {{.Name = "Body",
          .Entry = "Move",
          .States = {{.Name = "Move",
                      .Blend = {.By = {"Speed"},
                                .Clips = {{.At = {0}, .Clip = pose("Walk", 0)}, {.At = {2}, .Clip = pose("Run", 40)}}}},
                     {.Name = "Strafe",
                      .Blend = {.By = {"Side", "Ahead"},
                                .Clips = {{.At = {0, 0}, .Clip = pose("Stand", 0)},
                                          {.At = {1, 0}, .Clip = pose("Right", 20)},
                                          {.At = {0, 1}, .Clip = pose("Ahead", 60)}}}}},
          .Transitions = {{.To = "Strafe", .When = {"Strafe"}, .Fade = 0.4f}}},
         {.Name = "Upper",
          .Weight = 0,
          .Mask = {"Hand"},
          .Entry = "Aim",
          .States = {{.Name = "Aim", .Clip = Loop("Aim", 1, {Turn("Arm", {{0, 90}}), Turn("Hand", {{0, 80}})})}}}}));
    // Speed lies a quarter of the way from Walk at 0 to Run at 2, which gives a quarter of 40
    // degrees.
    Figure->SetFloat("Speed", 0.5f);
    World.Frame(0.1);
    EXPECT_NEAR(Pitch(Arm), 10, 0.1);
    EXPECT_FLOAT_EQ(Pitch(Hand), 0);

    // The upper layer turns the arm to 90 and the hand to 80, but its mask lets just the hand
    // through: half of 80 is 40. At weight 0 the hand returns to its own angle.
    Figure->SetLayerWeight(1, 0.5f);
    World.Frame(0.1);
    EXPECT_NEAR(Pitch(Arm), 10, 0.1) << "outside the mask";
    EXPECT_NEAR(Pitch(Hand), 40, 0.1);
    Figure->SetLayerWeight(1, 0);
    World.Frame(0.1);
    EXPECT_FLOAT_EQ(Pitch(Hand), 0);

    Figure->SetFloat("Ahead", 1);
    Figure->SetTrigger("Strafe");
    // The fade takes 0.4 seconds, so 0.1 is a quarter: 10 + 0.25 * (60 - 10) = 22.5. Speed is
    // still 0.5, so Move goes on giving 10.
    World.Frame(0.1);
    EXPECT_EQ(State(), "Strafe");
    EXPECT_NEAR(Pitch(Arm), 22.5, 0.3) << "a quarter of the way from 10 to 60";
    World.Frame(0.4);
    EXPECT_NEAR(Pitch(Arm), 60, 0.1);
    // The point (0, 0.5) lies halfway between Stand and Ahead; Right has no share in it.
    Figure->SetFloat("Ahead", 0.5f);
    World.Frame(0.1);
    EXPECT_NEAR(Pitch(Arm), 30, 0.5);
}

TEST_F(AnimatorTest, TakesSlowerStepsInsteadOfShorterOnes) {
    Show(AnimatorGraph::Make(
        {.Floats = {{"Speed", 0}}},
        {{.Entry = "Move",
          .States = {{.Name = "Move",
                      .Blend = {.By = {"Speed"},
                                .Clips = {{.At = {0}, .Clip = Loop("Stand", 1, {Turn("Arm", {{0, 0}})})},
                                          {.At = {1}, .Clip = Loop("Walk", 1, {Turn("Arm", {{0, 40}})})}},
                                .SlowDown = {0.2f, 1}}}}}}));
    struct Case {
        float Speed;
        float Pitch;
        float Place;  // after a second
    };
    // The speed of play is Speed kept between 0.2 and 1, and the blend uses Speed divided by it.
    // At 0.5 the full walk runs at half speed: 0.5 / 0.5 = 1 gives 40 degrees. At 0.1 play stays
    // at 0.2, and 0.1 / 0.2 = 0.5 gives 20 degrees.
    for (const auto& [speed, pitch, place] : {Case{1, 40, 1}, Case{0.5f, 40, 0.5f}, Case{0.1f, 20, 0.2f}}) {
        // Each case begins at 0 again, so the place after one second equals the speed of play.
        Figure->Enter("Move", 0, 0);
        Figure->SetFloat("Speed", speed);
        Figure->Update(1);
        EXPECT_NEAR(Pitch(Arm), pitch, 0.5f) << speed;
        EXPECT_NEAR(Figure->CurrentState(0).NormalizedTime, place, 0.001f) << speed;
    }
}

TEST_F(AnimatorTest, GoesOnFromThePoseInWhichAFadeIsInterrupted) {
    Show(AnimatorGraph::Make(
        {.Triggers = {"B", "C"}},
        {{.Entry = "A",
          .States = {{.Name = "A", .Clip = Single("A", 1, {Turn("Arm", {{0, 0}})})},
                     {.Name = "B", .Clip = Single("B", 1, {Turn("Arm", {{0, 80}})})},
                     {.Name = "C", .Clip = Single("C", 1, {Turn("Arm", {{0, 0}})})}},
          .Transitions = {{.To = "B", .When = {"B"}, .Fade = 1}, {.To = "C", .When = {"C"}, .Fade = 1}}}}));
    Figure->SetTrigger("B");
    World.Frame(0.5);
    Figure->SetTrigger("C");
    // Takes the transition without any time passing. The arm must stay at 40, the pose halfway to
    // B; a fade that began from B itself would jump to 80.
    Figure->Update(0);
    EXPECT_NEAR(Pitch(Arm), 40, 0.1);
    // Halfway from the held 40 to 0 of C.
    World.Frame(0.5);
    EXPECT_NEAR(Pitch(Arm), 20, 0.1);
}

TEST_F(AnimatorTest, RebindsToANewLookInTheSameFrame) {
    Show(AnimatorGraph::Make(
        {.Bools = {{"Swings", false}}},
        {{.Entry = "Swing", .States = {{.Name = "Swing", .Clip = Loop("Swing", 1, {Turn("Arm", {{0, 30}})})}}}}));
    const auto avatar = New<Avatar>();
    Figure->SetBool("Swings", true);
    World.Frame();
    EXPECT_NEAR(Pitch(Arm), 30, 0.1);

    // The destroyed arm can still be read until the frame ends, so for a while there are two nodes
    // named Arm. Rebind must give the old one its own angle back and bind the new one.
    const Ref<SceneObject> old = Arm;
    Destroy(Ref<Object>(old));
    const Ref<SceneObject> arm = AddNode("Arm", Ref(Body->Owner()));
    Figure->Rebind();
    EXPECT_FLOAT_EQ(Pitch(old), 0);
    // Rebind also sets the parameters back to the values given in the graph.
    EXPECT_FALSE(Figure->GetBool("Swings"));
    World.Frame();
    EXPECT_NEAR(Pitch(arm), 30, 0.1);

    const Ref<SceneObject> wing = AddNode("Wing", Ref(Body->Owner()));
    // The avatar translates the node names of clips: the track for Arm now moves Wing, and Arm
    // gets its own angle back.
    avatar->Nodes["Arm"] = "Wing";
    Figure->SetAvatar(avatar);
    World.Frame();
    EXPECT_FLOAT_EQ(Pitch(arm), 0);
    EXPECT_NEAR(Pitch(wing), 30, 0.1);
}

TEST_F(AnimatorTest, KeepsWhatBothGraphsHaveWhenTheyAreExchanged) {
    const auto make = [](float degrees) {
        return AnimatorGraph::Make(
            {.Bools = {{"Motion", false}}, .Triggers = {"Go"}},
            {{.Entry = "Idle",
              .States = {{.Name = "Idle"}, {.Name = "Run", .Clip = Loop("Run", 1, {Turn("Arm", {{0, degrees}})})}},
              .Transitions = {{.From = "Idle", .To = "Run", .When = {"Motion"}}, {.To = "Idle", .When = {"Go"}}}},
             {.Name = "Upper", .Weight = 0, .Entry = "None", .States = {{.Name = "None"}}}});
    };
    const Ptr<AnimatorGraph> first = make(10);
    Show(first);
    Figure->SetBool("Motion", true);
    Figure->SetLayerWeight(1, 0.5f);
    World.Frame();
    EXPECT_NEAR(Pitch(Arm), 10, 0.1);
    Figure->SetTrigger("Go");
    // The new graph begins at its entry, but values that both graphs know are kept: the weight 0.5
    // replaces the 0 written in the graph, and Motion leads from Idle to Run in the next frame.
    Figure->SetGraph(make(20));
    EXPECT_EQ(State(), "Idle");
    EXPECT_EQ(Figure->LayerWeight(1), 0.5f);
    World.Frame();
    EXPECT_NEAR(Pitch(Arm), 20, 0.1);

    const auto changed = New<OverrideGraph>(first);
    Figure->SetGraph(changed);
    World.Frame(0.25);
    // Exchanging a clip takes effect while it plays: the place goes on from 0.25 to 0.5, and the
    // hand, which the old clip didn't move, is bound as well. A name that the graph doesn't have
    // is refused with false.
    EXPECT_TRUE(changed->SetClip("Run", Loop("Sneak", 1, {Turn("Arm", {{0, 50}}), Turn("Hand", {{0, 5}})})));
    EXPECT_FALSE(changed->SetClip("Fly", {}));
    World.Frame(0.25);
    EXPECT_NEAR(Pitch(Arm), 50, 0.1);
    EXPECT_NEAR(Pitch(Hand), 5, 0.1);
    EXPECT_FLOAT_EQ(Figure->CurrentState(0).NormalizedTime, 0.5f);
}

TEST_F(AnimatorTest, SendsEventsOfSilentLayersButNoneOfAStateThatWasLeft) {
    Show(AnimatorGraph::Make(
        {.Triggers = {"Leave"}},
        {{.Entry = "Swing",
          .States = {{.Name = "Swing", .Clip = Loop("Swing", 1, {}, {{.At = 0.5f, .Call = "Open"}})}, {.Name = "Idle"}},
          .Transitions = {{.To = "Idle", .When = {"Leave"}, .Fade = 1}}},
         {.Weight = 0,
          .Entry = "Hurt",
          .States = {{.Name = "Hurt", .Clip = Single("Hurt", 1, {}, {{.At = 0.5f, .Call = "End"}})}}}}));
    World.Frame(0.4);
    Figure->SetTrigger("Leave");
    // Both clips pass 0.5 in this frame. Swing is still fading out but has been left, so its event
    // is dropped; Hurt has weight 0 but is the current state of its layer, so its event is sent.
    World.Frame(0.4);
    EXPECT_EQ(Body->Heard, "end");
}

TEST_F(AnimatorTest, SurvivesWhateverHandlersDo) {
    const auto graph = AnimatorGraph::Make({}, {{.Entry = "A",
                                                 .States = {{.Name = "A",
                                                             .Clip = Single("A", 1, {Turn("Arm", {{0, 0}})},
                                                                            {{.At = 0.1f, .Call = "Fail"},
                                                                             {.At = 0.2f, .Call = "Open"},
                                                                             {.At = 0.3f, .Call = "Nobody"},
                                                                             {.At = 0.4f, .Call = "End"}})}}}});
    // Each deed is done from inside the Open event. Rebinding, switching off and destroying drop
    // the events that remain; a new graph and a nested update let End through, once.
    const struct {
        std::function<void()> Deed;
        std::string Heard;
    } cases[] = {{[] {}, "open end"},
                 {[this] { Figure->Rebind(); }, "open"},
                 {[this] { Body->Owner().SetActive(false); }, "open"},
                 {[this] { Destroy(Ref<Object>(Body->Owner())); }, "open"},
                 {[&] { Figure->SetGraph(New<OverrideGraph>(graph)); }, "open end"},
                 {[this] { Figure->Update(0.05f); }, "open end"}};
    int errors = 0;
    int warnings = 0;
    Log::OnLine.Add(Bind([&](const LogLine& line) {
        errors += line.Level == LogLevel::Exception;
        warnings += line.Level == LogLevel::Warning;
    }));
    for (const auto& [deed, heard] : cases) {
        Show(graph);
        // A deed may destroy the object, after which Body is empty. This pointer keeps the
        // listener readable for the check.
        const Ptr<Listener> body(*Body);
        body->Then = [&] {
            body->Then = {};
            deed();
        };
        World.Frame(0.5);
        EXPECT_EQ(body->Heard, heard);
        // Removes the figure so that it sends nothing in the frame of the next case. The one that
        // destroyed itself is already gone.
        if (Body) DestroyNow(Body->Owner());
    }
    // The handler refers to the counters of this test and must not outlive them.
    Log::OnLine.Clear();
    // The throwing handler is called once in each of the six cases and doesn't stop the events
    // behind it. Three cases get as far as Nobody, yet together they log one warning.
    EXPECT_EQ(errors, 6);
    EXPECT_EQ(warnings, 1) << "a call that nobody takes is worth one line";
}

TEST_F(AnimatorTest, LeavesTheLastWordToLateUpdates) {
    struct Aim : Component {
        void OnLateUpdate() override { Owner().Transform().SetLocalEulerAngles({70, 0, 0}); }
    };
    Show(AnimatorGraph::Make(
        {}, {{.Entry = "A", .States = {{.Name = "A", .Clip = Loop("A", 1, {Turn("Arm", {{0, 10}})})}}}}));
    const Ref<Aim> aim = Arm->Add<Aim>();
    World.Frame();
    World.Frame();
    // The animator writes its pose before the late updates run, so what they set is what remains.
    EXPECT_NEAR(Pitch(Arm), 70, 0.1);
    aim->SetEnabled(false);
    World.Frame();
    // The clip's angle is constant, so the return to 10 shows that the animator writes it anew in
    // each frame.
    EXPECT_NEAR(Pitch(Arm), 10, 0.1);
}

TEST_F(AnimatorTest, LetsATailSwingAfterTheBody) {
    const Ref<SceneObject> tail = CreateObject("Tail");
    const Ref<SceneObject> tip = AddNode("Tip", tail);
    tip->Transform().SetLocalPosition({0, 0, -1});
    const Ref<TailMotion> motion = tail->Add<TailMotion>();
    World.Frame();
    tail->Transform().SetPosition({0.5f, 0, 0});
    World.Frame();
    EXPECT_LT(tip->Transform().Position().X, 0.3f) << "it stays behind";
    World.Step(3);
    EXPECT_NEAR(tip->Transform().Position().X, 0.5f, 0.01f);

    tail->Transform().SetPosition({1, 0, 0});
    World.Frame();
    // Switching the motion off puts the tip back exactly where it would be without any swinging,
    // at its local position under the moved tail.
    motion->SetEnabled(false);
    EXPECT_EQ(tip->Transform().Position(), (Vector3{1, 0, -1}));
}

TEST_F(AnimatorTest, RunsUnscaledThroughAPause) {
    const auto graph = AnimatorGraph::Make(
        {}, {{.Entry = "A",
              .States = {{.Name = "A",
                          .Clip = Single(
                              "A", 1,
                              {Turn("Arm", {{0, 0}, {1, 90}}),
                               {.Node = "Hand", .Property = "Active", .Keys = {{0, 1}, {0.4f, 0}, {0.9f, 1}}}})}}}});
    Clock::SetTimeScale(0);
    Show(graph);
    World.Frame(0.5);
    EXPECT_FLOAT_EQ(Pitch(Arm), 0);
    EXPECT_TRUE(Hand->IsActive());
    Figure->SetUnscaled(true);
    // The frame before counted nothing, so the clip is now at 0.5: half of the turn, and between
    // the keys at 0.4 and 0.9 where the hand is off. The next frame ends at 1, after it is on
    // again.
    World.Frame(0.5);
    EXPECT_NEAR(Pitch(Arm), 45, 0.1);
    EXPECT_FALSE(Hand->IsActive());
    World.Frame(0.5);
    EXPECT_TRUE(Hand->IsActive());
}

TEST_F(AnimatorTest, MovesPropertiesOfComponents) {
    // Begins without a graph, because the renderer must be there with its width of 5 before the
    // tracks are bound. That width is what the state without a clip has to restore.
    Show({});
    const Ref<LineRenderer> line = Arm->Add<LineRenderer>();
    line->SetWidth(5);
    // The first number of a key is the time, the rest are the values: one for a width, two for a
    // texture scale. Linear easing makes the middle of the clip exactly the middle of the values.
    const auto track = [](std::string property, std::vector<std::vector<float>> keys) {
        return ClipTrack{
            .Node = "Arm", .Property = "LineRenderer." + property, .Ease = Ease::Linear, .Keys = std::move(keys)};
    };
    Figure->SetGraph(AnimatorGraph::Make({.Triggers = {"Stop"}},
                                         {{.Entry = "Grow",
                                           .States = {{.Name = "Grow",
                                                       .Clip = Single("Grow", 1,
                                                                      {track("Width", {{0, 0}, {1, 2}}),
                                                                       track("TextureScale", {{0, 0, 4}, {1, 2, 4}})})},
                                                      {.Name = "Rest"}},
                                           .Transitions = {{.To = "Rest", .When = {"Stop"}}}}}));
    World.Frame(0.5);
    EXPECT_FLOAT_EQ(line->Width(), 1);
    EXPECT_EQ(line->TextureScale(), (Vector2{1, 4}));
    Figure->SetTrigger("Stop");
    World.Frame(0.5);
    EXPECT_FLOAT_EQ(line->Width(), 5) << "what no clip moves any more has its own value";
}

TEST(AnimatorGraphs, AreRefusedWhenTheyDontFitTogether) {
    const auto make = [](GraphState state, GraphTransition transition) {
        return AnimatorGraph::Make({.Floats = {{"Speed", 0}}, .Triggers = {"Go"}},
                                   {{.Entry = "A", .States = {state}, .Transitions = {transition}}});
    };
    // This pair fits together. Each graph refused below changes one of the two, so the pair shows
    // that the rest of the graph is not to blame.
    const GraphState plain{.Name = "A"};
    const GraphTransition self{.From = "A", .To = "A", .When = {"Go"}};
    EXPECT_NO_THROW(make(plain, self));
    EXPECT_ANY_THROW(make({.Name = "B"}, self));
    // A speed can't be read from a trigger; it takes a number.
    EXPECT_ANY_THROW(make({.Name = "A", .SpeedBy = "Go"}, self));
    EXPECT_ANY_THROW(make({.Name = "A", .Blend = {.By = {"Speed"}, .Clips = {{.At = {0}}}}}, self));
    EXPECT_ANY_THROW(make(plain, {.From = "A", .To = "B", .When = {"Go"}}));
    // With neither a condition nor an At nothing says when to take it.
    EXPECT_ANY_THROW(make(plain, {.From = "A", .To = "A"}));
    EXPECT_ANY_THROW(make(plain, {.From = "A", .To = "A", .When = {"Speed > fast"}}));
    EXPECT_ANY_THROW(Single("X", 0));
    // One value after the time is too little for a rotation.
    EXPECT_ANY_THROW(Single("X", 1, {{.Node = "Arm", .Property = "LocalRotation", .Keys = {{0, 1}}}}));
    EXPECT_ANY_THROW(Single("X", 1, {{.Node = "Arm", .Property = "Listener.Nothing", .Keys = {{0, 1}}}}));
    // The event lies beyond the end of the clip and could never be reached.
    EXPECT_ANY_THROW(Single("X", 1, {}, {{.At = 2, .Call = "End"}}));
}

}  // namespace
}  // namespace engine
