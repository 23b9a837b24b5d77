#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/tasks/IWaveProgressSource.h"
#include "support/Means.h"
#include "support/Regular.h"

#include <cstdio>
#include <cstdlib>

// Defense raids, by somebody who has just the power that the map asks for: one, or all 45 with CINDERHOLD_ALL_RAIDS=1
// (in the release build that takes ten minutes). CINDERHOLD_STRENGTH=1.15 gives her more power, CINDERHOLD_TIMES prints
// how each went, with the seconds at which waves began and ended.

namespace game {
namespace {

std::vector<std::string> Chosen() {
    if (!std::getenv("CINDERHOLD_ALL_RAIDS")) return {"td_b2_4"};
    std::vector<std::string> all;
    for (int land = 1; land <= 3; ++land) {
        for (int raid = 1; raid <= 15; ++raid) all.push_back(Format("td_b{0}_{1}", land, raid));
    }
    return all;
}

class AskedPower : public testing::TestWithParam<std::string> {};

TEST_P(AskedPower, IsEnoughToWin) {
    Visit player{VisitOptions{.FramesPerSecond = 30}};
    const Ptr<TowerDefenseRaidInfo> raid = player.Get<ITowerDefenseRaidInfoResolver>().TryResolve(GetParam());
    const char* strength = std::getenv("CINDERHOLD_STRENGTH");
    Grow(player, static_cast<float>(raid->PowerToOpen * (strength ? std::atof(strength) : 1)));
    player.Get<RaidSessionController>().LoadRaid(raid);
    player.Arrive();

    const Ref<TowerDefenseRaidHandler> visit(player.Get<TowerDefenseRaidHandler>());
    bool hasWon = false;
    Subscriptions end;
    end.Add(visit->OnCompleted, Bind([&] { hasWon = true; }));
    const auto regular = New<Regular>(player);
    const double start = Clock::Now(ClockKind::Game);
    int falls = 0;
    float ship = 1;
    std::string waves;
    bool isWave = false;
    while (visit && !visit->IsOver() && Clock::Now(ClockKind::Game) - start < 900) {
        const bool wasDown = player.Hero().IsDead();
        regular->Act();
        player.Play(0.25);
        if (!visit || !visit->Transport()) break;
        falls += player.Hero().IsDead() && !wasDown;
        ship = std::min(ship, visit->Transport()->HpRatio());
        const auto progress = Scenes::ActiveContainer().TryResolve<IWaveProgressSource>();
        if (!progress || isWave == (progress->StartedWaveCount() > progress->CompletedWaveCount())) continue;
        isWave = !isWave;
        waves += Format(isWave ? " {0}" : "-{0}", static_cast<int>(Clock::Now(ClockKind::Game) - start));
    }
    if (std::getenv("CINDERHOLD_TIMES")) {
        std::printf("%-8s %s after %3.0f s, falls %d, ship down to %3.0f %%, waves%s\n", GetParam().c_str(),
                    hasWon ? "won " : "LOST", Clock::Now(ClockKind::Game) - start, falls, ship * 100, waves.c_str());
        std::fflush(stdout);
    }
    EXPECT_TRUE(hasWon);
    EXPECT_LE(falls, 1);
}
INSTANTIATE_TEST_SUITE_P(Each, AskedPower, testing::ValuesIn(Chosen()));

}  // namespace
}  // namespace game
