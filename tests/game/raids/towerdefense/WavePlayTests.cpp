/*
 * Plays the raid td_b1_1 from landing to heart by walking and pressing buttons, and breaks off
 * each of its three waves with ComeBack to see what is kept. Defender equips the hero, lands her
 * and wraps the playing of time, so that cards and falls don't bring the game to a halt. The steps
 * build on each other: cores are gathered, then a turret is built, and only then can a wave begin.
 * Pictures are taken on the way if a folder is named.
 */
#include "game/core/InputEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/squad/SquadService.h"
#include "game/inventory/IInventoryService.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/tasks/ITaskProvider.h"
#include "game/turrets/buildspots/IBuildInteractionLock.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "support/Visit.h"

// CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

// Null if the variable isn't set, and then the Visit is made without pictures. An empty name saves
// none either.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

/// A player who defends the transport with a pistol, Stella and what she builds.
class Defender {
public:
    // Pistol and squad are settled before the raid is loaded, so that she lands with them.
    explicit Defender(const std::string& raidId) {
        IInventoryService& inventory = Player.Get<IInventoryService>();
        const Ptr<IInventoryItem> pistol = inventory.CreateItem("pistol_1", {InventoryRarityType::Common});
        inventory.AddItem(pistol);
        inventory.EquipItem(pistol);
        Player.Get<SquadService>().AddCardToUnit("stellaria_1", 3);
        Player.Get<SquadService>().EquipUnit("stellaria_1");
        const Ptr<TowerDefenseRaidInfo> raid = Player.Get<ITowerDefenseRaidInfoResolver>().TryResolve(raidId);
        Player.Get<RaidSessionController>().LoadRaid(raid);
        Player.Arrive();
    }
    /// First she is shown where the raid leads, and nobody steers her meanwhile.
    void LookAround() {
        // Lets the showing begin first; asked right after landing, IsFree might still say yes.
        Player.Play(0.1);
        EXPECT_TRUE(PlayUntil([] { return HeroControl::IsFree(); }, 15));
    }

    // These three look things up at each call instead of keeping them, so they still hold after
    // ComeBack.
    TowerDefenseRaidHandler& Raid() { return Player.Get<TowerDefenseRaidHandler>(); }
    WaveZonesController& Waves() { return Player.Get<WaveZonesController>(); }
    PlayerTransport& Ship() { return *Raid().Transport(); }

    /// Takes a card whenever she has reached a level, and gets up after a fall: the game waits for that.
    bool PlayUntil(const std::function<bool()>& condition, double atMost) {
        // Time goes in slices of one second with a look at the buttons after each, so a limit is
        // rounded up: 3.5 gives four slices. The condition is asked once more at the end, since
        // the last press may have fulfilled it.
        for (double played = 0; played < atMost; played += 1) {
            if (Player.PlayUntil(condition, 1)) return true;
            EXPECT_FALSE(Player.IsShown("PerkPanel") && Waves().IsWaveInProgress()) << "cards wait for the wave's end";
            for (const char* button : {"PerkPanel/Choose", "PerkCard", "Revive/Free", "Revive/Video"}) {
                // Each button gets one try in a round, and none is pressed while the screen is
                // dark.
                if (Player.CanPress(button) && !Player.IsShown("Fade/Dark")) Player.Press(button);
            }
        }
        return condition();
    }
    void Photograph(const std::string& name) {
        if (Pictures && *Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST(WavePlay, LeadsFromTheFirstEnemiesToTheWakingHeartThroughRestarts) {
    Defender defender("td_b1_1");
    Visit& player = defender.Player;
    EXPECT_EQ(defender.Raid().GetActiveFirstSpawnEnemies().size(), 5u) << "they stand there when the curtain lifts";
    defender.Photograph("landing");
    defender.LookAround();
    // She walks about the landing place until five cores are gathered, as many as there were
    // enemies, and leaves out the remaining places once she has them.
    for (const Vector3 place : {Vector3{0, 0, 9}, {0, 0, 12}, {4, 0, 15}, {-4, 0, 15}, {-4, 0, 11}, {4, 0, 11}}) {
        if (player.CountOf("Bio Core") == 5) break;
        player.WalkTo(place, 1);
        defender.PlayUntil([&] { return player.CountOf("Bio Core") == 5; }, 5);
    }
    ASSERT_EQ(player.CountOf("Bio Core"), 5)
        << defender.Raid().GetKilledFirstSpawnEnemyCount() << " beaten, " << player.CountOf("Bio Core") << " cores";

    // Without a turret the request must come to nothing. The same call starts a wave further down,
    // once one is built.
    defender.Waves().OnWaveStartRequested();
    EXPECT_FALSE(defender.Waves().IsWaveInProgress()) << "first she learns to build";
    player.WalkTo({-8, 0, 10.6f});
    EXPECT_TRUE(defender.PlayUntil([&] { return player.CanPress("BuildSpots/Build/Order"); }, 5));
    player.Press("BuildSpots/Build/Order");
    player.Play(5);
    player.Press("BuildSpots/Claim");
    player.Play(2);

    player.WalkTo({0, 0, 13});
    EXPECT_TRUE(defender.PlayUntil([&] { return player.CanPress("InformPanel/Action"); }, 2));
    defender.Photograph("sign");
    // A fixed seed, so that each run breaks off the waves at the same moments.
    Random random(5);
    for (int wave = 1; wave <= 3; ++wave) {
        SCOPED_TRACE(wave);
        if (wave == 1) {
            player.Press("InformPanel/Action");
        } else {
            const bool isOffered = defender.PlayUntil([&] { return player.IsShown("WaveCountdown/Start"); }, 10);
            defender.Photograph("breath");
            defender.Photograph("breath");
            ASSERT_TRUE(isOffered) << player.Get<ITaskProvider>().GlobalTaskIndex();

            player.Press("WaveCountdown/Start");
        }
        player.Play(1);
        EXPECT_TRUE(player.Get<IBuildInteractionLock>().IsLocked());
        // The condition is never true, so this just lets 3 to 20 seconds pass while cards and
        // falls are seen to.
        defender.PlayUntil([] { return false; }, random.Range(3.f, 20.f));
        defender.Photograph("wave" + std::to_string(wave));

        // In the middle of the wave. Afterwards the same wave is due again and has to be started
        // anew, the first enemies stay beaten and the turret still stands.
        player.ComeBack();
        EXPECT_EQ(defender.Waves().CurrentWaveNumber(), wave);
        EXPECT_TRUE(defender.Raid().GetActiveFirstSpawnEnemies().empty());
        EXPECT_TRUE(Find<TurretBuildSpotController>()->Turret());
        defender.Waves().OnWaveStartRequested();
        // The result is kept so that the picture is taken even when the wave wasn't held; the
        // assertion would end the test before it.
        const bool isHeld = defender.PlayUntil([&] { return defender.Waves().CompletedWaveCount() == wave; }, 120);
        defender.Photograph("after" + std::to_string(wave));
        ASSERT_TRUE(isHeld);
        EXPECT_FALSE(player.Get<IBuildInteractionLock>().IsLocked());
    }
    EXPECT_TRUE(Find<TowerDefenseOutpost>()->IsActivated());
    defender.PlayUntil([] { return false; }, 12);  // what she gathers may bring a level
    // WalkTo is called on the Visit itself, where nobody takes cards, so a new level mustn't ask
    // for a choice on the way.
    EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});
    player.WalkTo({0, 0, 55}, 1);
    defender.Photograph("heart");
}

}  // namespace
}  // namespace game
