/*
 * Loads one raid after another in a single visit and checks its ground as a place to play. The
 * first test asks for ways from the hero's start, looks for solid things where enemies and guards
 * stand, and lets wanderers try to get out. The second checks that build spots keep clear of wave
 * triggers and have a free line of fire around the ship. In both, a raid has to be loaded and
 * arrived in before anything is searched for, since the objects belong to its ground.
 */
#include "engine/navigation/Navigation.h"
#include "engine/objects/Layers.h"
#include "engine/physics/Physics.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/PermanentSpawnerController.h"
#include "game/loot/LootableController.h"
#include "game/loot/StashBoxController.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/WaveZone.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "support/Wanderers.h"

#include <cstdlib>

// The grounds of raids as places: one raid on each, all raids with CINDERHOLD_ALL_RAIDS=1.

namespace game {
namespace {

TEST(RaidGrounds, LeadToEverythingAndLetNobodyOut) {
    std::vector<std::string> raids{"Loot/loot_1",     "Loot/loot_2",     "Loot/loot_5",     "Loot/loot_8",
                                   "Loot/loot_10",    "Loot/loot_11",    "Defense/td_b1_1", "Defense/td_b1_2",
                                   "Defense/td_b1_3", "Defense/td_b2_1", "Defense/td_b2_2", "Defense/td_b2_3",
                                   "Defense/td_b3_1", "Defense/td_b3_2", "Defense/td_b3_3"};
    if (std::getenv("CINDERHOLD_ALL_RAIDS")) {
        for (int i = 1; i <= 12; ++i) raids.push_back(Format("Loot/loot_{0}", i));
        // Counts through three groups of fifteen: 16, for example, becomes td_b2_2.
        for (int i = 0; i < 45; ++i) raids.push_back(Format("Defense/td_b{0}_{1}", i / 15 + 1, i % 15 + 1));
    }
    Visit player({.FramesPerSecond = 60});
    const LayerMask solid = LayerMask::Of(Layers::ByName("Ground")) | LayerMask::Of(Layers::ByName("Obstacle")) |
                            LayerMask::Of(Layers::ByName("Wall"));
    std::vector<Ref<Collider>> things;
    for (const std::string& id : raids) {
        SCOPED_TRACE(id);
        player.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/" + id));
        player.Arrive();
        // Taken afresh for each raid, after the arrival has put her there.
        const Vector3 start = player.Hero().GetPosition();
        const auto expectWayTo = [&](Vector3 place, const std::string& name, float near = 2.6f) {
            std::optional<Path> way;
            Navigation::Current()->RequestPath(start, place, Bind([&way](const Path& found) { way = found; }));
            player.PlayUntil([&way] { return way.has_value(); });
            // Judged by where the way ends and not by whether it was found. The corners are known
            // not to be empty before the last one is read.
            EXPECT_TRUE(way && !way->Corners.empty() && Distance(way->Corners.back(), place) < near)
                << name << " at " << place.X << ", " << place.Z;
        };
        for (const auto& thing : FindAll<LootableController>()) {
            expectWayTo(thing->Owner().Transform().Position(), thing->Owner().Name());
        }
        // Not every raid needs to have a box, so a missing one is passed over.
        if (const auto box = Find<StashBoxController>()) expectWayTo(box->Owner().Transform().Position(), "the box");
        const auto expectNothingAt = [&](Vector3 place, float radius, const char* name) {
            // The sphere's centre is 1 above the place. With a radius of 1.7 it dips into the
            // ground, which is why the floor is excused below.
            Physics::Current()->OverlapSphere(place + Vector3::Up, radius, solid, things, Triggers::Ignore);
            for (const auto& thing : things) {
                EXPECT_EQ(thing->Owner().Name(), "Floor")
                    << "is in the way of " << name << " at " << place.X << ", " << place.Z;
            }
        };
        for (const auto& enemy : player.Get<IEnemyRegistry>().Enemies()) {
            expectWayTo(enemy->GetPosition(), "an enemy", 0.5f);
            expectNothingAt(enemy->GetPosition(), 0.2f, "an enemy");
        }
        // Spawners that are still inactive are included, as their guards will need the room later.
        for (const auto& hole : FindAll<PermanentSpawnerController>(Inactive::Include)) {
            expectNothingAt(hole->Owner().Transform().Position(), 1.7f, "a guard of the Heart");
        }

        // The enemies leave the field only now, because the checks above needed their positions,
        // and before the wanderers set out.
        for (const auto& enemy : FindAll<DefaultEnemyController>()) enemy->Owner().SetActive(false);
        const bool isLoot = id.starts_with("Loot");
        const Bounds inside = isLoot ? Bounds::Between({-20.2f, 0.5f, -6.2f}, {20.2f, 1.6f, 56.2f})
                                     : Bounds::Between({-30.2f, 0.5f, -12.2f}, {30.2f, 1.6f, 68.2f});
        // A second start deep in the ground, so that the far part is tried too and not only the
        // surroundings of the entrance.
        const Vector3 beyond = *Navigation::Current()->NearestWalkable({0, 0, 40}, Closeness::FromAbove);
        const Bounds walked = LetWander(player, {{start + Vector3::Up, inside}, {beyond + Vector3::Up, inside}}, 40, 8);
        // Shows that the wanderers moved at all; standing still would satisfy the bounds as well.
        EXPECT_GT(walked.Extents.X, 12) << "they did get around";
        EXPECT_GT(walked.Extents.Z, 15);
        player.Get<RaidSessionController>().UnloadCurrentRaid();
        player.Arrive();
    }
}

TEST(RaidGrounds, LetTurretsGuardTheShipAndPanelsHaveRoom) {
    constexpr float Reach = 10;   // improved once
    constexpr float Room = 5.4f;  // nearer, the panel of a spot covers that of the next wave
    constexpr Vector3 Barrel{0, 1.25f, 0};
    Visit player({.FramesPerSecond = 30});
    const LayerMask solid = LayerMask::Of(Layers::ByName("Obstacle")) | LayerMask::Of(Layers::ByName("Wall"));
    for (const char* id :
         {"td_b1_1", "td_b1_2", "td_b1_3", "td_b2_1", "td_b2_2", "td_b2_3", "td_b3_1", "td_b3_2", "td_b3_3"}) {
        player.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>(Format("Raids/Defense/{0}", id)));
        player.Arrive();
        for (const auto& spot : FindAll<TurretBuildSpotController>()) {
            const Vector3 turret = spot->Owner().Transform().Position();
            for (const auto& zone : FindAll<WaveZone>()) {
                EXPECT_GT(Distance(turret, zone->InfoTriggerPoint()->Position()), Room) << id << ", " << spot->SpotId();
            }
            // Tries 72 points on a ring around the ship. From a turret at (0, 0, 12) the point at
            // angle 0 is 6.5 away and is tested, while the one at 180 is 17.5 away and out of
            // reach.
            for (float angle = 0; angle < 360; angle += 5) {
                const Vector3 biter =
                    AngleAxis(angle, Vector3::Up) * Vector3{0, 0, 5.5f};  // the ship stands at the origin
                const float distance = Distance(turret, biter);
                if (distance > Reach) continue;
                // Only the origin is raised to the barrel, so the ray runs parallel to the line
                // between turret and biter. It ends at the biter's distance, and things behind it
                // do not count.
                const auto hit = Physics::Current()->Raycast(turret + Barrel, biter - turret, distance, solid);
                // What follows is evaluated only on failure, when there is a hit to name.
                EXPECT_FALSE(hit) << id << ": " << hit->Target->Owner().Name() << " hides the ship from "
                                  << spot->SpotId();
            }
        }
    }
}

}  // namespace
}  // namespace game
