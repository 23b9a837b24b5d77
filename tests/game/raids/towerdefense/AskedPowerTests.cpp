#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "support/Means.h"
#include "support/Mover.h"
#include "support/Regular.h"

#include <cstdio>
#include <cstdlib>

// Defense raids, by somebody who has just the power that the map asks for: the third one, or all 45 with
// CINDERHOLD_ALL_RAIDS=1 (in the release build that takes ten minutes). CINDERHOLD_STRENGTH=1.15 gives her more power,
// CINDERHOLD_TIMES prints how each went: the seconds at which waves began and ended, and how much of her health each
// took.

namespace game {
namespace {

std::vector<std::string> Chosen() {
    if (!std::getenv("CINDERHOLD_ALL_RAIDS")) return {"td_b1_3"};
    std::vector<std::string> all;
    for (int land = 1; land <= 3; ++land) {
        for (int raid = 1; raid <= 15; ++raid) all.push_back(Format("td_b{0}_{1}", land, raid));
    }
    return all;
}

class AskedPower : public testing::TestWithParam<std::string> {
protected:
    void SetUp() override {
        const Ptr<TowerDefenseRaidInfo> raid = Player.Get<ITowerDefenseRaidInfoResolver>().TryResolve(GetParam());
        const char* strength = std::getenv("CINDERHOLD_STRENGTH");
        Grow(Player, static_cast<float>(raid->PowerToOpen * (strength ? std::atof(strength) : 1)));
        Player.Get<RaidSessionController>().LoadRaid(raid);
        Player.Arrive();
        Raid = Player.Get<TowerDefenseRaidHandler>();
        End.Add(Raid->OnCompleted, Bind([this] { HasWon = true; }));
        Start = Clock::Now(ClockKind::Game);
    }
    void TearDown() override {
        if (!std::getenv("CINDERHOLD_TIMES")) return;
        std::printf("%-8s %s after %3d s, falls %d, ship down to %3.0f %%, waves%s\n", GetParam().c_str(),
                    HasWon ? "won " : "LOST", Seconds(), Falls, Ship * 100, Waves.c_str());
        std::fflush(stdout);
    }

    /// Or her ship.
    bool HasFallen() const { return Falls > 0 || Ship <= 0; }
    int Seconds() const { return static_cast<int>(Clock::Now(ClockKind::Game) - Start); }
    bool IsOver() const { return !Raid || Raid->IsOver() || !Raid->Transport() || Seconds() > 900; }

    void Watch() {
        const PlayerCharacterController& hero = Player.Hero();
        const int health = hero.IsDead() ? 0 : 100 * Player.Hero().Model().CurrentHealth / hero.GetMaxHealth();
        Falls += health == 0 && Health > 0;
        Health = health;
        Lowest = std::min(Lowest, health);
        Least = std::min(Least, health);
        Ship = std::min(Ship, Raid->Transport()->HpRatio());
        const bool isWave = Player.Get<WaveZonesController>().IsWaveInProgress();
        if (std::exchange(IsWave, isWave) == isWave) return;
        Waves += isWave ? Format(" {0}", Seconds()) : Format("-{0} ({1} %)", Seconds(), 100 - Lowest);
        Lowest = Health;
    }

    Visit Player{VisitOptions{.FramesPerSecond = 30}};
    const Ptr<Regular> Her = New<Regular>(Player);
    Ref<TowerDefenseRaidHandler> Raid;
    Subscriptions End;
    double Start = 0;
    bool HasWon = false, IsWave = false;
    int Falls = 0, Health = 100, Lowest = 100, Least = 100;
    float Ship = 1;
    std::string Waves;
};

TEST_P(AskedPower, IsEnoughToWin) {
    while (!IsOver()) {
        Her->Act();
        Player.Play(0.25);
        if (!IsOver()) Watch();
    }
    EXPECT_TRUE(HasWon);
    EXPECT_LE(Falls, 1);
}

/// What hurts most can be seen coming.
TEST_P(AskedPower, CostsLittleWhoKeepsMoving) {
    Mover mover(Player, {0, 0, 13});  // where her turrets are
    while (!IsOver()) {
        if (!mover.Act()) {
            Her->Act();
            Player.Play(0.25);
        }
        if (!IsOver()) Watch();
    }
    EXPECT_TRUE(HasWon);
    EXPECT_GT(Least, 33);
}

/// Crew, turret and gun shoot by themselves. That holds the first two raids.
TEST_P(AskedPower, IsntEnoughForWhoStandsStillBesideOneTurret) {
    WaveZonesController& waves = Player.Get<WaveZonesController>();
    const auto hasTurret = [] {
        return std::ranges::any_of(FindAll<TurretBuildSpotController>(),
                                   [](const auto& spot) { return static_cast<bool>(spot->Turret()); });
    };
    while (!IsOver() && !HasFallen() && waves.CompletedWaveCount() < Raid->TotalWaves()) {
        const bool isClear = Raid->GetActiveFirstSpawnEnemies().empty();      // or no wave begins
        if (!hasTurret() || !isClear || Clock::TimeScale() == 0) Her->Act();  // a card to choose, for one
        if (hasTurret()) waves.OnWaveStartRequested();
        Player.Play(0.25);
        Watch();
    }
    EXPECT_TRUE(HasFallen());
}

INSTANTIATE_TEST_SUITE_P(Each, AskedPower, testing::ValuesIn(Chosen()));

}  // namespace
}  // namespace game
