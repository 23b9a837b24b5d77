/*
 * Tests when and in which order triggers report enters and exits. Ears append what they are told
 * to one shared text, and the tests compare that text after a number of steps: a star stands for a
 * start, a plus for an enter, a minus for an exit. TriggerReports has a kinematic hero and places
 * zones around it; Bullets builds on it with a small trigger that is swept along its way. One test
 * replaces the text by sets and compares them with plain geometry.
 */
#include "engine/physics/PhysicsWorld.h"

#include <random>

namespace engine {
namespace {

// Shared by all ears, so the text also shows the order of calls between different objects.
std::string heard;

/// Writes down whom it hears of, and can be told to interfere.
class Ear : public Component {
public:
    // Run after the text is written, so a callback that throws or destroys something has still
    // been noted.
    std::function<void(Collider&)> InEnter, InExit;
    void OnStart() override { heard += Owner().Name() + "* "; }
    void OnTriggerEnter(Collider& other) override {
        heard += Owner().Name() + "+" + other.Owner().Name() + " ";
        if (InEnter) InEnter(other);
    }
    void OnTriggerExit(Collider& other) override {
        heard += Owner().Name() + "-" + other.Owner().Name() + " ";
        if (InExit) InExit(other);
    }
};

class TriggerReports : public PhysicsWorld {
protected:
    // The hero's radius is 0.5, and its body is what lets zones without one hear of it.
    TriggerReports() {
        Hero = MakeBall("hero", {0, 0, 0});
        Hero->Owner().SetLayer(1);
        HeroBody = AddBody(Hero, true);
    }

    /// A ball around the place, with an ear that has started.
    Ref<SphereCollider> MakeZone(const std::string& name, Vector3 position, float radius = 1) {
        const Ref<SphereCollider> zone = MakeBall(name, position, radius);
        // Meets layer 1, where the hero is, but neither layer 0 nor other zones.
        zone->Owner().SetLayer(2);
        zone->SetTrigger(true);
        zone->Owner().Add<Ear>();
        return zone;
    }
    /// What was heard since the last question, after so many steps.
    std::string Hear(int steps = 1) {
        Step(steps);
        // Takes the text away as it returns it, so the next question begins with an empty one.
        return std::exchange(heard, {});
    }
    void SetUp() override { heard.clear(); }

    Ref<SphereCollider> Hero;
    Ref<RigidBody> HeroBody;
};

TEST_F(TriggerReports, TellOnceInTheStepAfterSomethingWasSwitchedOnOverTheHero) {
    const auto zone = MakeZone("zone", {0, 0, 0});
    EXPECT_EQ(heard, "");
    // Three steps, one enter: staying inside is not reported again.
    EXPECT_EQ(Hear(3), "zone* zone+hero ");

    struct Case {
        std::string Name;
        // Called with false and true, and has to undo itself, because the cases share one zone and
        // one hero.
        std::function<void(bool)> Switch;
    };
    const Case cases[]{{"the zone's collider", [&](bool on) { zone->SetEnabled(on); }},
                       {"the zone's object", [&](bool on) { zone->Owner().SetActive(on); }},
                       {"the hero's collider", [&](bool on) { Hero->SetEnabled(on); }},
                       {"the hero", [&](bool on) { Hero->Owner().SetActive(on); }}};
    for (const Case& each : cases) {
        // Switching off forgets the pair without an exit, so switching on makes it a new one even
        // though no step came between.
        each.Switch(false);
        each.Switch(true);
        EXPECT_EQ(Hear(2), "zone+hero ") << "off and on within a frame: " << each.Name;
        each.Switch(false);
        EXPECT_EQ(Hear(2), "") << "off is no exit: " << each.Name;
        each.Switch(true);
        EXPECT_EQ(heard, "") << "never inside the call: " << each.Name;
        EXPECT_EQ(Hear(2), "zone+hero ") << each.Name;
    }
    // Destruction is as silent as switching off.
    Destroy(Hero);
    EXPECT_EQ(Hear(2), "");
}

TEST_F(TriggerReports, FollowWhoeverMovesAndTellExitsBeforeEnters) {
    const auto first = MakeZone("a", {0, 0, 0});
    const auto second = MakeZone("b", {10, 0, 0});
    EXPECT_EQ(Hear(), "a* b* a+hero ");
    // Placing the hero only changes the transform; the reports come with the next step.
    Hero->Owner().Transform().SetPosition({10, 0, 0});
    EXPECT_EQ(heard, "");
    EXPECT_EQ(Hear(2), "a-hero b+hero ");
    // The first zone is now 1 from the hero, less than 1 + 0.5, and enters. The second shrinks to
    // 0.1 and its centre moves 5 up, so it exits.
    first->Owner().Transform().SetPosition({10, 1, 0});
    second->SetRadius(0.1f);
    second->SetCenter({0, 5, 0});
    EXPECT_EQ(Hear(2), "b-hero a+hero ");
    // A trigger alone, without any body, is heard where a body stands; touching is enough.
    first->Owner().Transform().SetPosition({11.5f, 0, 0});
    EXPECT_EQ(Hear(2), "");
    // The radii add up to 1.5. A distance of exactly 1.5 kept the pair, 1.51 ends it.
    first->Owner().Transform().SetPosition({11.51f, 0, 0});
    EXPECT_EQ(Hear(2), "a-hero ");
}

TEST_F(TriggerReports, CountPairsWhoseLayersMeetAndThatHaveABody) {
    const auto zone = MakeZone("zone", {0, 0, 0});
    // Its top at -0.5 reaches into the zone, but neither of them has a body, so the pair does not
    // count yet.
    const auto floor = MakeBox("floor", {0, -1, 0}, {10, 1, 10});
    floor->Owner().SetLayer(1);
    EXPECT_EQ(Hear(2), "zone* zone+hero ");
    // Changing a layer under a standing pair gives a real exit, unlike switching off.
    Hero->Owner().SetLayer(0);
    EXPECT_EQ(Hear(2), "zone-hero ");
    Hero->Owner().SetLayer(1);
    EXPECT_EQ(Hear(2), "zone+hero ");
    Engine->SetLayersCollide(1, 2, false);
    EXPECT_EQ(Hear(2), "zone-hero ");
    // Names the layers the other way round: the setting belongs to the pair, not to an order.
    Engine->SetLayersCollide(2, 1, true);
    EXPECT_EQ(Hear(2), "zone+hero ");

    // A second collider enters for itself; colliders of one body never meet.
    const auto hand = MakeBall("hand", {0.5f, 0, 0}, 0.1f);
    hand->Owner().SetLayer(1);
    // The hand is inside the zone but has no body of its own until it is put below the hero.
    EXPECT_EQ(Hear(2), "");
    hand->Owner().SetParent(Ref<SceneObject>(&Hero->Owner()), KeepWorld::Yes);
    EXPECT_EQ(Hear(2), "zone+hand ");
    // The zone becomes part of the hero's body. Its pairs with hero and hand end, while the floor,
    // without a body itself, now meets one.
    zone->Owner().SetParent(Ref<SceneObject>(&Hero->Owner()), KeepWorld::Yes);
    EXPECT_EQ(Hear(2), "zone-hero zone-hand zone+floor ") << "with its new body it hears of the floor";
}

TEST_F(TriggerReports, TellBothOfTwoTriggers) {
    MakeZone("zone", {0, 0, 0});
    const auto orb = MakeZone("orb", {5, 0, 0});
    // On layer 2 the two triggers would not meet. On layer 1 they do, and the orb does not hear
    // the hero, which is on layer 1 too.
    orb->Owner().SetLayer(1);
    AddBody(orb, true);
    EXPECT_EQ(Hear(), "zone* orb* zone+hero ");
    orb->Owner().Transform().SetPosition({1, 0, 0});
    EXPECT_EQ(Hear(2), "zone+orb orb+zone ");
}

TEST_F(TriggerReports, TellLateListenersOfAllThatIsInside) {
    const auto zone = MakeZone("zone", {0, 0, 0});
    EXPECT_EQ(Hear(2), "zone* zone+hero ");
    // A second ear on the same object. Both write the name of the zone, so the number of entries
    // tells how many were called.
    const auto late = zone->Owner().Add<Ear>();
    late->SetEnabled(false);
    EXPECT_EQ(Hear(2), "");
    late->SetEnabled(true);
    // Start and enter come from the late ear alone; the first has already been told.
    EXPECT_EQ(Hear(2), "zone* zone+hero ");
    late->SetEnabled(false);
    late->SetEnabled(true);
    EXPECT_EQ(Hear(2), "zone+hero ") << "was disabled for a moment";

    // One that never heard of the enter hears no exit.
    late->SetEnabled(false);
    Step();
    late->SetEnabled(true);
    // Moved before the next step, so the late ear is enabled again but has not been told of the
    // hero. The single exit is that of the first ear.
    Hero->Owner().Transform().SetPosition({9, 0, 0});
    EXPECT_EQ(Hear(2), "zone-hero ");
}

TEST_F(TriggerReports, LetCallbacksSwitchOffWhatIsStillWaiting) {
    const auto first = MakeZone("a", {0, 0, 0});
    const auto second = MakeZone("b", {0, 0, 0});
    const auto ear = first->Owner().Get<Ear>();
    // Both enters are due in the same step. The first switches the second zone off, which must
    // then hear nothing.
    ear->InEnter = [&](Collider&) { second->SetEnabled(false); };
    EXPECT_EQ(Hear(2), "a* b* a+hero ");
    ear->InEnter = [&](Collider&) {
        first->SetEnabled(false);
        first->SetEnabled(true);  // told in the next step
        // From now on the callback throws. The step has to survive that, and the enter is still in
        // the text because it is written beforehand.
        ear->InEnter = [](Collider&) { throw std::runtime_error("broken"); };
    };
    second->SetEnabled(true);
    // Switched on again after the second zone, which puts it behind that zone in the order of
    // reports.
    first->SetEnabled(false);
    first->SetEnabled(true);
    EXPECT_EQ(Hear(), "b+hero a+hero ");
    EXPECT_EQ(Hear(2), "a+hero ");
    // Destroys the first zone while its own exit is still waiting, so that exit is dropped.
    second->Owner().Get<Ear>()->InExit = [&](Collider&) { DestroyNow(first->Owner()); };
    Hero->Owner().Transform().SetPosition({9, 0, 0});
    EXPECT_EQ(Hear(), "b-hero ") << "the one that was switched on first is told first";
}

TEST_F(TriggerReports, WaitForTheFirstStepAfterAPause) {
    const auto zone = MakeZone("zone", {0, 0, 0});
    zone->Owner().SetActive(false);
    Step();
    // Frames go on without physics steps: the ear starts, but the enter has to wait until time
    // runs again.
    Clock::SetTimeScale(0);
    zone->Owner().SetActive(true);
    EXPECT_EQ(Hear(3), "zone* ");
    Clock::SetTimeScale(1);
    EXPECT_EQ(Hear(3), "zone+hero ");
}

// Makes one random change per step and then compares what the ears have been told with a direct
// calculation for each pair of the 25 balls.
TEST_F(TriggerReports, AgreeWithTheDistancesWhateverHappens) {
    struct Ball {
        Ref<SphereCollider> Collider;
        std::set<int> Inside;  // of whom it has heard
    };
    std::vector<Ball> balls(25);
    // Switching a collider off or on brings no exits, so the sets are corrected by hand: that of
    // the ball itself, and its number in the others.
    const auto forget = [&](int index) {
        balls[index].Inside.clear();
        for (Ball& ball : balls) ball.Inside.erase(index);
    };
    // A fixed seed, so that a failure can be repeated.
    std::mt19937 random(5);
    const auto pick = [&](int count) { return std::uniform_int_distribution(0, count - 1)(random); };
    const auto place = [&] {
        return Vector3{0.1f * static_cast<float>(pick(40)), 0.1f * static_cast<float>(pick(40)), 0};
    };
    // Even numbers are triggers of radius 0.43, odd ones solid of radius 0.5. With places on a
    // grid of 0.1, squared distances are multiples of 0.01, while the squared sums of radii are
    // 0.7396 and 0.8649. So no pair just touches, where the engine counts a contact and the strict
    // comparison below does not.
    for (int i = 0; i < 25; ++i) {
        balls[i].Collider =
            i % 2 == 0 ? MakeZone(std::to_string(i), place(), 0.43f) : MakeBall(std::to_string(i), place());
        const auto ear = balls[i].Collider->Owner().GetOrAdd<Ear>();
        ear->InEnter = [&, i](Collider& other) {
            // Fails on a second enter without an exit between; the exit below fails likewise if
            // there was no enter.
            EXPECT_TRUE(balls[i].Inside.insert(std::stoi(other.Owner().Name())).second);
        };
        ear->InExit = [&, i](Collider& other) { EXPECT_TRUE(balls[i].Inside.erase(std::stoi(other.Owner().Name()))); };
    }
    // Its name is not a number, which the callbacks above could not convert.
    Hero->Owner().SetActive(false);

    int contacts = 0;
    for (int step = 0; step < 1000; ++step) {
        const int index = pick(25);
        SphereCollider& ball = *balls[index].Collider;
        SceneObject& object = ball.Owner();
        // Five and six both fall to the default, so moving is the most frequent change.
        switch (pick(7)) {
            case 0:
                ball.SetEnabled(!ball.Enabled());
                forget(index);
                break;
            case 1:
                object.SetLayer(pick(3));
                break;
            case 2:
                // The first five balls can be parents but never get one, so no cycle can arise.
                if (index >= 5) object.SetParent(Ref<SceneObject>(&balls[pick(5)].Collider->Owner()), KeepWorld::Yes);
                break;
            case 3:
                object.SetParent({}, KeepWorld::Yes);
                break;
            case 4:
                if (const auto body = object.Get<RigidBody>()) Destroy(body);
                // Two draws in three give the ball a body again; otherwise it stays without, or
                // belongs to that of its parent.
                if (pick(3) > 0) object.Add<RigidBody>()->SetKinematic(true);
                break;
            default:
                object.Transform().SetPosition(place());
        }
        Step();
        for (int a = 0; a < 25; ++a) {
            for (int b = 0; b < 25; ++b) {
                const SphereCollider &one = *balls[a].Collider, &other = *balls[b].Collider;
                const Vector3 way = one.Owner().Transform().Position() - other.Owner().Transform().Position();
                // Comparing the bodies rules out three things at once: a ball with itself, two
                // colliders of one body, and two that have none.
                const bool isInside = one.IsTrigger() && one.Enabled() && other.Enabled() &&
                                      one.Body() != other.Body() &&
                                      Layers::Meet(one.Owner().Layer(), other.Owner().Layer()) &&
                                      way.Length() < one.Radius() + other.Radius();
                ASSERT_EQ(balls[a].Inside.contains(b), isInside) << a << " and " << b << " in step " << step;
                contacts += isInside;
            }
        }
    }
    // Guards against a run in which hardly anything overlaps and the comparison proves little.
    EXPECT_GT(contacts, 1000);
}

/// A bullet at the origin; along x stand a thin wall and the hero.
class Bullets : public TriggerReports {
protected:
    Bullets() {
        Hero->Owner().Transform().SetPosition({2, 0, 0});
        Wall = MakeBox("wall", {1, 0, 0}, {0.05f, 2, 2});
        Wall->Owner().SetLayer(1);
    }
    // Replaces the clearing in the base class; Load empties the text itself.
    void SetUp() override { Load(); }

    // Gives the test a fresh bullet at the origin. The step lets its ear start, and the text of
    // that start is thrown away.
    void Load() {
        if (Bullet) DestroyNow(Bullet->Owner());
        Bullet = MakeZone("bullet", {0, 0, 0}, 0.1f);
        Body = AddBody(Bullet, true);
        Step();
        heard.clear();
        OfBullet = Bullet->Owner().Get<Ear>();
    }

    Ref<BoxCollider> Wall;
    Ref<SphereCollider> Bullet;
    Ref<RigidBody> Body;
    Ref<Ear> OfBullet;
};

TEST_F(Bullets, TellWhatTheyTouchInOrderWhereTheyTouchIt) {
    std::vector<float> stops;
    // Notes where the body stands while the callback runs, which is the point of contact and not
    // the goal.
    OfBullet->InEnter = [&](Collider&) { stops.push_back(Body->Position().X); };
    Body->MovePosition({3, 0, 0});
    // The call only sets a goal; the next step travels there.
    EXPECT_EQ(Body->Position().X, 0);
    EXPECT_EQ(Hear(), "bullet+wall bullet+hero ");
    // The wall's near face is at 1 - 0.025 = 0.975, less the bullet's radius 0.1 gives 0.875. For
    // the hero it is 2 - 0.5 - 0.1 = 1.4.
    EXPECT_THAT(stops, testing::ElementsAre(testing::FloatNear(0.875f, 1e-3f), testing::FloatNear(1.4f, 1e-3f)));
    EXPECT_EQ(Body->Position().X, 3);
    // The goal lies beyond both, so the exits follow in the next step.
    EXPECT_EQ(Hear(2), "bullet-hero bullet-wall ");

    Bullet->Owner().Transform().SetPosition({0, 0, 0});
    EXPECT_EQ(Hear(2), "") << "a jump sweeps nothing";
    Body->MovePosition({1, 0, 0});
    EXPECT_EQ(Hear(), "bullet+wall ");
    Body->MovePosition({1, 0.1f, 0});
    EXPECT_EQ(Hear(2), "") << "still inside";
    Body->MovePosition({2, 0, 0});
    EXPECT_EQ(Hear(), "bullet-wall bullet+hero ") << "out at the end of its way";
}

TEST_F(Bullets, EndTheirWayWhereACallbackWantsThem) {
    struct Case {
        std::string Name;
        std::function<void()> Callback;
        // Where the bullet must be along x after the step: 0.875 is its contact with the wall, 0.5
        // the place the callback chose.
        float End;
    };
    const auto shelf = Make("shelf", {0, 0, 0});
    const Case cases[]{
        {"trigger off", [&] { Bullet->SetEnabled(false); }, 0.875f},
        {"object off", [&] { Bullet->Owner().SetActive(false); }, 0.875f},
        {"placed", [&] { Bullet->Owner().Transform().SetPosition({0.5f, 0, 0}); }, 0.5f},
        {"put below another", [&] { Bullet->Owner().SetParent(shelf, KeepWorld::Yes); }, 0.875f},
        {"a new goal, for the next step", [&] { Body->MovePosition({-1, 0, 0}); }, 0.875f},
        {"made dynamic", [&] { Body->SetKinematic(false); }, 0.875f},
    };
    for (const Case& each : cases) {
        // The callbacks leave the bullet switched off, dynamic or below another object, so each
        // case needs a new one.
        Load();
        OfBullet->InEnter = [&](Collider&) { each.Callback(); };
        Body->MovePosition({3, 0, 0});
        // The hero is missing here because the rest of the way is given up, although the goal lay
        // behind it.
        EXPECT_EQ(Hear(), "bullet+wall ") << each.Name;
        EXPECT_NEAR(Body->Owner().Transform().Position().X, each.End, 1e-3f) << each.Name;
    }
}

TEST_F(Bullets, MeetNobodyWhomACallbackTookAway) {
    // The wall comes first, so the hero is off before the bullet gets there. The way itself goes
    // on to its goal.
    OfBullet->InEnter = [&](Collider&) { Hero->SetEnabled(false); };
    Body->MovePosition({3, 0, 0});
    EXPECT_EQ(Hear(2), "bullet+wall bullet-wall ");
    EXPECT_EQ(Body->Position().X, 3);

    // Placed before the step comes: that counts, not the old goal.
    Load();
    Body->MovePosition({3, 0, 0});
    Bullet->Owner().Transform().SetPosition({0, 5, 0});
    EXPECT_EQ(Hear(2), "");
    EXPECT_EQ(Body->Position().Y, 5);
}

TEST_F(Bullets, AreHeardByZonesOnTheirWay) {
    // Lies halfway between the origin and the goal (3, 6, 0), on a line that passes above the wall
    // and the hero. Layer 1 lets it meet the bullet, whose body serves for both.
    MakeZone("zone", {1.5f, 3, 0}, 0.2f)->Owner().SetLayer(1);
    Body->MovePosition({3, 6, 0});
    EXPECT_EQ(Hear(), "zone* bullet+zone zone+bullet ");
    EXPECT_EQ(Hear(2), "bullet-zone zone-bullet ");
}

}  // namespace
}  // namespace engine
