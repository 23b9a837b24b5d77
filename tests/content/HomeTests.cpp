/*
 * Walks through the loaded home scene and checks it as a place: what can be reached, what stands
 * on the painted paths, where the walkable ground lies, whether saved things have distinct ids,
 * and how far wanderers get. The tests share a fixture that holds a running visit and its
 * navigation. A path is asked for by callback, so frames have to be played before the answer can
 * be read. The gates count as closed until a test opens them itself, and the order of asking and
 * opening matters there.
 */
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Layers.h"
#include "engine/physics/Physics.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/home/repairs/RepairedObject.h"
#include "game/loot/LootableController.h"
#include "game/loot/PickUpController.h"
#include "game/loot/observers/StoryObservers.h"
#include "game/story/cutscenes/CutsceneManager.h"
#include "support/Wanderers.h"

namespace game {
namespace {

/// The home base as players find it, with all its gates closed.
class Home : public testing::Test {
protected:
    /// From where the hero begins.
    Path WayTo(Vector3 goal) {
        // Empty means that no answer has come yet, which is something else than a path that was
        // not found. If the waiting ends without an answer, a default Path is returned.
        std::optional<Path> answer;
        Ways.RequestPath({0, 0, -8}, goal, Bind([&answer](const Path& path) { answer = path; }));
        Player.PlayUntil([&] { return answer.has_value(); });
        return answer.value_or(Path());
    }

    // Members are initialised in the order of their declaration, so the visit must stay first: the
    // next line dereferences Navigation::Current() at once.
    Visit Player;
    Navigation& Ways = *Navigation::Current();
};

// A way need not end in the middle of a thing, only nearer to it than the thing's own Reach. The
// cutter, for example, passes when the last corner lies less than 1.2 from (-3.5, -1.9).
TEST_F(Home, HasWaysToEverythingInTheYardAndNoneThroughClosedGates) {
    struct Place {
        const char* Name;
        Vector3 Middle;
        float Reach;  // how near one must come
    };
    const Place places[] = {
        {"cutter", {-3.5f, 0, -1.9f}, 1.2f},
        {"panel press", {-10, 0, 8}, 2.2f},
        {"terminal", {0, 0, 14}, 2},
        {"workshop", {10, 0, 8}, 2},
        {"Magpie", {2, 0, -18}, 2.5f},
        {"locker", {17, 0, -3}, 1.2f},
        {"weapon bench", {12, 0, -1}, 1.4f},
        {"notice board", {-4, 0, 5}, 1.2f},
        {"lantern", {-5.2f, 0, 11}, 1.2f},
        {"east gate", {30, 0, 0}, 1.5f},
        {"west trunks", {-30, 0, 0}, 2},
        {"north wrecks", {0, 0, 22}, 2},
        {"end of the jetty", {-9, 0, -28.2f}, 0.5f},
    };
    for (const auto& [name, middle, reach] : places) {
        // Found is tested before the corners are touched, because back() must not be called on an
        // empty list.
        const Path way = WayTo(middle);
        EXPECT_TRUE(way.Found && Distance(way.Corners.back(), middle) < reach) << name;
    }
    // These lie past the east gate, the west trunks and the north wrecks of the list above: x 38
    // is beyond the gate at x 30, for instance.
    for (const Vector3 beyond : {Vector3{38, 0, 0}, {-38, 0, 0}, {0, 0, 30}}) {
        EXPECT_FALSE(WayTo(beyond).Found) << "x " << beyond.X << ", z " << beyond.Z;
    }
}

/// What the meshes of the ground tell of the paths that are painted on it.
struct PaintedLine {
    // Points on the ground, where Y stands for the world's z.
    std::vector<Vector2> Line;
    float Width = 4;
    float Fade = 0;
    std::string Color;
    REFLECT(PaintedLine, Line, Width, Fade, Color)
};
struct PaintedGround {
    std::vector<PaintedLine> Strokes;
    REFLECT(PaintedGround, Strokes)
};
struct GroundFile {
    PaintedGround Ground;
    REFLECT(GroundFile, Ground)
};

// Walks along each painted path in steps of half a metre and lays a sphere as wide as the path at
// each step. Whatever it touches on the Obstacle layer is gathered first and reported together at
// the end.
TEST_F(Home, HasNothingOnItsPathsThatWouldStopHer) {
    constexpr float AtItsEnd = 6;  // stands what it leads to
    std::set<std::string> inTheWay;
    for (const auto& file : Files::List("content/Home/Meshes", "Ground.json")) {
        for (const auto& [line, width, fade, color] :
             Json::Read<GroundFile>(*Files::Read(file), Json::Mode::Save).Ground.Strokes) {
            if (color != "path" || fade > 0) continue;  // the shore
            std::vector<Vector2> places;
            // Each pair of neighbours makes one piece. A line with fewer than two points yields no
            // places, so front() and back() below are not called on an empty line.
            for (size_t i = 1; i < line.size(); ++i) {
                const float length = Distance(line[i - 1], line[i]);
                // The end of a piece is left out, since the next piece begins with it: a piece of
                // 1.2 gives places at 0, 0.5 and 1. Two equal points have length 0 and skip the
                // loop, which also avoids dividing by it.
                for (float way = 0; way < length; way += 0.5f)
                    places.push_back(Lerp(line[i - 1], line[i], way / length));
            }
            for (const Vector2 place : places) {
                // Measured straight to the nearer end and not along the line. A straight path of
                // 10 is therefore skipped altogether, as no place on it is more than 5 from an
                // end.
                if (std::min(Distance(place, line.front()), Distance(place, line.back())) < AtItsEnd) continue;
                std::vector<Ref<Collider>> found;
                // The sphere's centre is 1 above the ground and its radius is half the path's
                // width, so a path 4 wide is searched 2 to either side. Triggers do not stop
                // anybody and are left out.
                Physics::Current()->OverlapSphere({place.X, 1, place.Y}, width / 2,
                                                  LayerMask::Of(Layers::ByName("Obstacle")), found, Triggers::Ignore);
                for (const Ref<Collider>& each : found) {
                    const SceneObject& thing = each->Owner();
                    if (thing.Get<LootableController>()) continue;  // she breaks it
                    inTheWay.insert(Format("{0} at {1}, {2}", thing.Name(), place.X, place.Y));
                }
            }
        }
    }
    // Comparing with an empty set, instead of asking whether it is empty, makes a failure print
    // every obstacle with its place.
    EXPECT_EQ(inTheWay, std::set<std::string>());
}

// Asks for the nearest walkable point from each square metre of the area. An answer at a height of
// 0.2 or more means that the top of something has become walkable. How far the answer lies to the
// side is not checked.
TEST_F(Home, HasNoGroundToStandOnButTheGround) {
    // Whole steps are exact in a float, so the outermost rows at 76 and 105 are included.
    for (float x = -76; x <= 76; x += 1) {
        for (float z = -24; z <= 105; z += 1) {
            if (z > 66 && std::abs(x) > 38) continue;  // nothing lies beside the decks
            const std::optional<Vector3> ground = Ways.NearestWalkable({x, 1.2f, z});
            EXPECT_TRUE(ground && ground->Y < 0.2f) << "x " << x << ", z " << z;
        }
    }
}

// An insertion into a set fails when the value is already there, and that is how a repeated id
// shows.
TEST_F(Home, RemembersEachThingUnderAnIdOfItsOwn) {
    const auto expectOwnIds = []<class Kind>(const std::vector<Ref<Kind>>& things) {
        EXPECT_FALSE(things.empty());
        // Zero is put in beforehand, so a thing whose id is 0 fails just like one that shares its
        // id.
        std::set<uint32_t> ids{0};
        for (const Ref<Kind>& thing : things) {
            const Vector3 place = thing->Owner().Transform().Position();
            EXPECT_TRUE(ids.insert(thing->GetID()).second)
                << thing->Owner().Name() << " at " << place.X << ", " << place.Z << " has id " << thing->GetID();
        }
    };
    // Each call starts a set of its own: a lootable and an observer may have the same number, two
    // lootables may not.
    expectOwnIds(FindAll<LootableController>());
    expectOwnIds(FindAll<BaseSaveObserver>());
    std::set<std::string> pickUps{""};  // without one it would be there again after each start
    for (const auto& thing : FindAll<PickUpController>())
        EXPECT_TRUE(pickUps.insert(thing->ID()).second) << thing->ID();
}

// Works in two stages: first everything up to the court is opened and checked, then the court. A
// later gate must not be opened before the check that expects it closed.
TEST_F(Home, HasWaysToEverythingInTheNorthOnceItsGatesAreOpen) {
    for (const Ref<LootableController>& thing : FindAll<LootableController>()) {
        // The wrecks are broken, not repaired: each takes exactly as much damage as it has health
        // left.
        if (thing->Owner().Name() == "NorthWreck") thing->DamageReceive(thing->Model().CurrentHealth);
    }
    // Gates and goals are looked up by name beneath the parent of the cutscene manager's object,
    // so they have to stay somewhere under it. A name that is missing there is dereferenced all
    // the same.
    SceneObject& place = *Find<CutsceneManager>()->Owner().Parent();
    for (const char* gate : {"hill_gate", "gate_hall", "fire_wall", "decks_door", "decks_gate"}) {
        place.FindBelow(gate)->Get<RepairedObject>()->OnImmediatelyRepair();
    }
    // Time passes between opening the gates and asking for ways, so that the opening can take
    // effect in the running game.
    Player.Play(2);
    struct Place {
        const char* Name;
        float Reach;  // how near one must come
    };
    // The first entry names its type because the element type of the list is deduced from it; the
    // others are then built as the same type.
    for (const auto& [name, reach] : {Place{"Repair_AntennaTerminal", 2.5f},
                                      {"Repair_CraftGlass", 2.5f},
                                      {"Repair_SignalReceiverConsole", 2},
                                      {"call_beacon", 2},
                                      {"hill_spot_1", 2.5f},
                                      {"chest_hill", 2},
                                      {"BOSS_ZONE_SPAWNER_0", 1},
                                      {"gate_hall", 1},
                                      {"Repair_ProductionCC", 2.5f},
                                      {"Repair_ProdactionGenerator1", 2.5f},
                                      {"Repair_ProdactionGenerator2", 2.5f},
                                      {"Repair_CraftMotherboard", 2.5f},
                                      {"Repair_DronStation", 2.5f},
                                      {"hall_spot_1", 2.5f},
                                      {"egg_hall", 3},
                                      {"fire_wall", 1},
                                      {"BOSS_ZONE_SPAWNER_1", 1},
                                      {"Repair_DualLaserTurret", 3},
                                      {"Repair_Turret_FrostTurret", 3},
                                      {"Repair_Turret_ElectricTurret", 3},
                                      {"Repair_Turret_PlasmaTurret", 3},
                                      {"Repair_BoostTurret_Brock", 3},
                                      {"egg_walk", 3},
                                      {"BOSS_ZONE_SPAWNER_2", 1},
                                      {"Repair_DronStation2", 3},
                                      {"egg_decks", 3},
                                      {"Repair_DoorTrainingRoomDR1", 2},
                                      {"Repair_DoorTrainingRoomDR2", 2},
                                      {"BOSS_ZONE_SPAWNER_3", 1}}) {
        const Vector3 middle = place.FindBelow(name)->Transform().Position();
        const Path way = WayTo(middle);
        // Height is left out, since the goal is the position of an object, which need not lie on
        // the floor.
        EXPECT_TRUE(way.Found && HorizontalDistance(way.Corners.back(), middle) < reach) << name;
    }
    for (const Vector3 hidden : {Vector3{36, 0, 62}, {-77, 0, 30}, {36, 0, 100}, {-34, 0, 30}, {-19, 0, 84}}) {
        const Path way = WayTo(hidden);
        EXPECT_TRUE(way.Found && HorizontalDistance(way.Corners.back(), hidden) < 2) << hidden.X << ", " << hidden.Z;
    }
    for (const Ref<LootableController>& thing : FindAll<LootableController>()) {
        const Vector3 middle = thing->Owner().Transform().Position();
        // Leaves out the yard, which needs none of these gates, and the court, which is still
        // closed at this point.
        if (middle.Z < 23 || middle.Z > 106) continue;
        const Path way = WayTo(middle);
        EXPECT_TRUE(way.Found && HorizontalDistance(way.Corners.back(), middle) < 2)
            << thing->Owner().Name() << " at " << middle.X << ", " << middle.Z;
    }
    // Has to be asked before the next line opens that gate.
    EXPECT_FALSE(WayTo({0, 0, 112}).Found) << "the court has a gate of its own";
    place.FindBelow("gate_court")->Get<RepairedObject>()->OnImmediatelyRepair();
    Player.Play(2);
    for (const Vector3 inCourt : {Vector3{0, 0, 124}, {25, 0, 120}, {7.4f, 0, 124}, {0, 0, 137}, {-29, 0, 141}}) {
        const Path way = WayTo(inCourt);
        EXPECT_TRUE(way.Found && HorizontalDistance(way.Corners.back(), inCourt) < 1) << inCourt.X << ", " << inCourt.Z;
    }
}

// Each entry pairs a starting point with the box that its wanderers may not leave. They start at
// height 1 and the boxes span 0.5 to 1.6, so climbing onto something or falling through the ground
// counts as leaving too.
TEST_F(Home, LetsNobodyOutOfTheirZone) {
    const Bounds walked =
        LetWander(Player,
                  {{{0, 1, -8}, Bounds::Between({-31, 0.5f, -28.9f}, {30.6f, 1.6f, 22.5f})},  // out on the jetty
                   {{52, 1, 0}, Bounds::Between({30, 0.5f, -25}, {77.2f, 1.6f, 22.5f})},
                   {{-50, 1, 0}, Bounds::Between({-76.5f, 0.5f, -25}, {-29, 1.6f, 22.5f})},
                   {{6, 1, 46}, Bounds::Between({-31, 0.5f, 22.5f}, {31, 1.6f, 66.8f})},
                   {{48, 1, 46}, Bounds::Between({29.5f, 0.5f, 22.5f}, {81, 1.6f, 66.8f})},
                   {{-50, 1, 44}, Bounds::Between({-81, 0.5f, 22.5f}, {-29.5f, 1.6f, 66.8f})},
                   {{4, 1, 78}, Bounds::Between({-41, 0.5f, 66}, {41, 1.6f, 88.5f})},
                   {{4, 1, 98}, Bounds::Between({-41, 0.5f, 88}, {41, 1.6f, 106.8f})},
                   {{4, 1, 118}, Bounds::Between({-35, 0.5f, 106}, {35, 1.6f, 146.8f})}},
                  90, 40);
    // Wanderers that are stuck where they start would keep to their boxes as well, so the ground
    // they covered is checked besides.
    EXPECT_GT(walked.Extents.X, 70) << "they did get around";
    EXPECT_GT(walked.Extents.Z, 20);
}

}  // namespace
}  // namespace game
