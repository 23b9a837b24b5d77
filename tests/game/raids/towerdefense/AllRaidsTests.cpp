/*
 * Plays raids one after another in one shared Visit: land, clear the ground, look for a way to the
 * build spots, fight the waves, then try the heart. Fly has to come first, since it loads the
 * raid. PlayWave takes no wave number but plays whichever is due, so it is called once for each
 * configured wave. Only the first wave of a zone must get as far as the transport; the later ones
 * are killed as they appear.
 */
#include "engine/data/Files.h"
#include "engine/navigation/Navigation.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/WaveZone.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "support/Visit.h"

// Defense raids with a hero whom nothing hurts: one on each ground, or all 45 with CINDERHOLD_ALL_RAIDS=1.

namespace game {
namespace {

class RaidTour {
public:
    void Fly(const Ptr<TowerDefenseRaidInfo>& raid) {
        Player.Get<RaidSessionController>().LoadRaid(raid);
        Player.Arrive();
        EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});  // levels would stop the game for a choice
        Player.Hero().Model().InitHealth(100'000'000);
        KillAll(Player.Get<TowerDefenseRaidHandler>().GetActiveFirstSpawnEnemies());
    }
    void KillAll(const std::vector<Ref<IEnemyDamageable>>& enemies) {
        // Goes through a copy, because a death may take the enemy out of the very list that was
        // passed in.
        for (const Ref<IEnemyDamageable>& enemy : std::vector(enemies)) enemy->ApplyDamage({.Damage = 10'000'000});
    }
    // The answer comes through a callback, so the game has to run until it is there. A path that
    // ends short of the place doesn't count: its last corner must lie less than 1 unit away.
    bool HasWayTo(Vector3 place) {
        std::optional<Path> way;
        Navigation::Current()->RequestPath(Player.Hero().GetPosition(), place,
                                           Bind([&](const Path& found) { way = found; }));
        Player.PlayUntil([&] { return way.has_value(); });
        return way && !way->Corners.empty() && Distance(way->Corners.back(), place) < 1;
    }
    Ref<WaveZone> ZoneOfNow() {
        const Ref<Transform> sign = Player.Get<WaveZonesController>().CurrentZoneInfoTriggerPoint();
        return sign ? sign->Owner().GetAbove<WaveZone>() : nullptr;
    }
    /// False if nobody of it comes to the transport, or if it never ends.
    bool PlayWave(bool untilTheShip) {
        WaveZonesController& waves = Player.Get<WaveZonesController>();
        PlayerTransport& ship = *Player.Get<TowerDefenseRaidHandler>().Transport();
        // Wave and zone are noted before the start, because both may move on when the wave ends.
        // Waves count from 1, so wave 3 is over once three are completed.
        const int wave = waves.CurrentWaveNumber();
        const Ref<WaveZone> zone = ZoneOfNow();
        const bool isFromTheEast = zone && zone->InfoTriggerPoint()->Position().X > 0;
        Player.Hero().SetTo({isFromTheEast ? -26.f : 26.f, 0, -8});  // out of everybody's way
        const bool hasBegun = Player.PlayUntil([&] {
            ITask* step = Player.Get<ITaskProvider>().CurrentTask();
            if (step && step->ID() == "td_b1_1_turret") step->Complete(false);  // the very first wave waits for it
            waves.OnWaveStartRequested();
            return waves.IsWaveInProgress();
        });
        if (!hasBegun) return false;
        const auto isBitten = [&] { return ship.CurrentHp() < ship.MaxHp(); };
        if (untilTheShip && !Player.PlayUntil(isBitten, 60)) return false;
        // Makes the ship whole again; damage left from this wave would let isBitten pass at once
        // in a later one.
        ship.ReviveAction();
        return Player.PlayUntil(
            [&] {
                // Repeated at each check, since a wave sends its enemies bit by bit and one round
                // would miss those still to come.
                KillAll(zone->ActiveEnemies());
                return waves.CompletedWaveCount() == wave;
            },
            120);
    }

    Visit Player{{.FramesPerSecond = 30}};
};

TEST(AllRaids, HaveTheirGroundTheirSpotsTheirWavesAndAHeart) {
    RaidTour tour;
    std::set<std::string> places;
    for (const Ptr<TowerDefenseRaidInfo>& raid : tour.Player.Get<ITowerDefenseRaidInfoResolver>().OrderedRaidInfos()) {
        SCOPED_TRACE(raid->RaidId);
        const std::string record = *Files::Read("content/" + raid->RaidChunksDataPath + ".json");
        // The text before the first comma of the chunk file stands for the ground. A ground seen
        // before is skipped unless the variable is set, whatever its value. The set grows either
        // way, so the count at the end holds for both kinds of run.
        if (!places.insert(record.substr(0, record.find(','))).second && !std::getenv("CINDERHOLD_ALL_RAIDS")) continue;
        tour.Fly(raid);
        for (const Ref<TurretBuildSpotController>& spot : FindAll<TurretBuildSpotController>()) {
            EXPECT_TRUE(tour.HasWayTo(spot->Owner().Transform().Position() + Vector3{0, 0, -2})) << spot->SpotId();
        }
        for (const TowerDefenseZoneConfig& zone : raid->ZoneConfigs) {
            for (size_t wave = 0; wave < zone.Waves.size(); ++wave) {
                // Stops the whole test on failure, since the next call would meet the same
                // unfinished wave.
                ASSERT_TRUE(tour.PlayWave(wave == 0)) << "wave " << wave;
            }
        }
        const Ref<TowerDefenseOutpost> heart = Find<TowerDefenseOutpost>();
        heart->ApplyDamage({.Damage = 1});
        EXPECT_LT(heart->HpRatio(), 1);
        EXPECT_TRUE(tour.HasWayTo(heart->GetPosition() + Vector3{0, 0, -4}));
        tour.Player.Hero().SetTo(heart->GetPosition() + Vector3{0, 0, -4});
        EXPECT_TRUE(tour.Player.PlayUntil([] {
            // With no enemies at all all_of is true, so this waits for at least one who is there
            // and alive.
            return !std::ranges::all_of(FindAll<DefaultEnemyController>(), &DefaultEnemyController::IsDead);
        })) << "nobody guards it";
    }
    EXPECT_EQ(places.size(), 9u);
}

}  // namespace
}  // namespace game
