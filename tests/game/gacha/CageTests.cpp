/*
 * Plays the life of a cage: it is paid for, waits on a timer, gets opened, gives its cards and
 * comes back later. The fixture puts a cage place with an id of its own into the scene and
 * rebuilds it after each restart, while claims, timers and cards have to survive in the save. The
 * tests below it cover the first quest, its price and the cage met in a raid.
 */
#include "engine/audio/AudioSource.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/gacha/cages/ApeRescueZoneSaveHandler.h"
#include "game/gacha/chances/GachaTables.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/home/repairs/RepairableController.h"
#include "game/home/repairs/RepairableData.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/ui/states/UISMController.h"
#include "support/RemoteBalance.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

/// A place of its own in the Yard, where cages come from the beginning.
struct Cages : testing::Test {
    Cages() { Build(); }
    void Build() {
        // The quest is saved as done before the place is built, because a place whose cage was
        // claimed before stays empty until then.
        Player.Get<TaskSaveHandler>().SaveTask("Home", "task_first_cage", false);
        engine::Build(R"({"prefab": "@Gameplay/CagePlace", "name": "Here", "position": [-6, 0, -1],
                          "set": {"ApeRescueZone.Id": 7, "SimpleTaskObject.ID": "cage_7"}})");
        Player.Hero().Owner().Transform().SetPosition({-6, 0, -3.4f});
        Player.Play(0.5);
        if (Player.Get<UISMController>().CurrentState() != UIType::InGame) Player.CloseNews();
        // Between two cages there is none to wait for, so an empty place is no failure here.
        if (const auto cage = Cage()) EXPECT_TRUE(Player.PlayUntil([&] { return cage->Model().IsActivated(); }, 3));
    }
    Ref<RepairableController> Cage() {
        for (const auto& repair : FindAll<RepairableController>()) {
            // A cage just freed can still be in the scene, so repaired ones are passed over. Data
            // may be null.
            if (repair->Data() && repair->Data()->ID == "cage_7" && !repair->Model().IsRepaired()) return repair;
        }
        return {};
    }
    /// The scene is new after each start.
    void Restart(TimeSpan later, bool isKilled) {
        // After a breakdown the time given in later is not used.
        isKilled ? Player.BreakDown() : Player.ComeBack(later);
        Build();
    }
    Visit Player{{.FramesPerSecond = 30}};
};

TEST_F(Cages, FreeEachOneOnceInAWeekOfVisits) {
    for (const char* resource :
         {"Wood", "Scrap", "Glass Scrap", "Circuit Scrap", "Panel", "Metal", "Lens", "Nanochip", "Power Cell"}) {
        Player.Give(resource, 4000);
    }
    // A fresh seed makes each run a different week; the trace below tells how far it got.
    Random random(Random::FreshSeed());
    int freed = 0;
    DateTime next = DateTime::Min;  // when somebody else may come
    const DateTime end = DateTime::UtcNow() + TimeSpan::FromDays(7);
    // Stops at the first failure, which would otherwise repeat on each later visit.
    while (DateTime::UtcNow() < end && !HasFailure()) {
        SCOPED_TRACE(Format("{0} freed, {1}", freed, DateTime::UtcNow().ToText()));
        EXPECT_EQ(Player.Get<ApeRescueZoneSaveHandler>().GetClaimedCount(7), freed);
        EXPECT_EQ(Player.Get<SquadGachaInfoHandler>().AllOwnedCount(), freed) << "each brings her cards once";
        const auto cage = Cage();
        // Checked in both directions: a cage that comes too early fails as much as one that is
        // late. Next starts at the minimum, so the first is due at once.
        EXPECT_EQ(bool(cage), DateTime::UtcNow() >= next);
        if (cage && cage->Model().IsReady()) {
            EventHolder<FixableEvents::OnFixCompleted>::CallEvent({cage->Data()});
            ++freed;
            next = DateTime::UtcNow() + TimeSpan::FromHours(4);
            // Sometimes the game breaks down right after the opening, before the cards are
            // dismissed. The checks at the top of the loop then show whether the claim and the
            // cards were each counted once.
            if (random.Range(0, 2) == 0) {
                Player.Play(0.1);
                Restart({}, true);
                continue;
            }
            ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("Cards/Continue"); }, 5));
            Player.Press("Cards/Continue");
            Player.Play(1);
        } else if (cage && !cage->Model().IsTimerSet()) {
            for (const ResourceCapacity& part : cage->Data()->Resources) {
                EventHolder<FixableEvents::OnFixPayment>::CallEvent({part.Data, {}});
                // Leaves the price partly paid, so that a later visit has to carry on from what
                // was saved.
                if (random.Range(0, 4) == 0) break;  // the rest another time
            }
            Player.Play(2);
        } else if (!cage && random.Range(0, 3) == 0) {
            auto& timers = Player.Get<ITimerService>();
            // The name has to match the game's timer to the letter. The expected time moves by the
            // same 15 minutes, or the check for the cage would fail.
            timers.SkipTime(timers.TryGetTimer("ApeResqueZone_7"), TimeSpan::FromMinutes(15));
            next = next - TimeSpan::FromMinutes(15);
        }
        Restart(TimeSpan::FromMinutes(random.Range(60, 900)), random.Range(0, 5) == 0);
    }
    // Guards against a week in which hardly anything happened and the checks passed for lack of
    // cages.
    EXPECT_GT(freed, 3);
}

TEST_F(Cages, CallWhoComes) {
    // About 9 m from the cage, with time for a call already begun to end. The second place is 2.4
    // m from it.
    Player.Hero().Owner().Transform().SetPosition({0, 0, -8});
    Player.Play(3);
    const Ref<AudioSource> voice = Cage()->Owner().FindBelow("Broken")->Get<AudioSource>();
    EXPECT_FALSE(voice->IsPlaying());
    Player.Hero().Owner().Transform().SetPosition({-6, 0, -3.4f});
    EXPECT_TRUE(Player.PlayUntil([&] { return voice->IsPlaying(); }, 1));
}

TEST(FirstCage, IsFollowedByOthersOnceItsQuestIsDone) {
    Visit visit({.FramesPerSecond = 30});
    // One claim is on record while the quest is still open, the state in which a new cage would be
    // wrong.
    visit.Get<ApeRescueZoneSaveHandler>().AddClaimed(7);
    const auto hasCage = [&] {
        Build(R"({"prefab": "@Gameplay/CagePlace", "position": [-6, 0, -1],
                  "set": {"ApeRescueZone.Id": 7, "SimpleTaskObject.ID": "cage_7"}})");
        visit.Play(0.5);
        return std::ranges::any_of(FindAll<RepairableController>(),
                                   [](const auto& repair) { return repair->Data() && repair->Data()->ID == "cage_7"; });
    };
    EXPECT_FALSE(hasCage()) << "the quest would ask her to free somebody again";
    visit.Get<TaskSaveHandler>().SaveTask("Home", "task_first_cage", false);
    // Coming back brings a new scene, so hasCage builds its place afresh.
    visit.ComeBack();
    EXPECT_TRUE(hasCage());
}

TEST(FirstCage, TakesWhatItsQuestNames) {
    Visit visit;
    std::map<int, int> named, taken;
    const auto quest = Assets::Load<RepairableData>("Configs/Repairables/Cage_1");
    for (const ResourceCapacity& part : quest->Resources) named[part.Data->ID] = part.Capacity;
    const auto cages = Assets::Load<GachaConfig>(std::string(GachaConfig::ConfigKey));
    for (const auto& part : cages->FirstCages.front().Resources) taken[part.Id] = part.Count;
    // Maps compare ids and amounts whatever order the two lists have.
    EXPECT_EQ(named, taken);
}

TEST(RaidCage, OpensForNothingOnceAndForGemsFromThenOn) {
    // Set before the visit is created, so that the game starts with it.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}}}})");
    Visit player{{.FramesPerSecond = 30, .Adverts = AdvertPlay::Show}};
    player.Get<TaskSaveHandler>().SaveTask("Home", "task_first_cage", false);
    player.Give("Gems", 20);
    for (const char* button : {"CagePanel/Free", "CagePanel/Gems"}) {
        SCOPED_TRACE(button);
        player.Get<RaidSessionController>().LoadRaid(Assets::Load<LootRaidInfo>("Raids/Loot/loot_2"));
        player.Arrive();
        player.Hero().SaveRaidPosition({14, 0, 36.5f}, {});
        player.Play(6);  // the camera shows her what there is
        player.Press(button);
        ASSERT_TRUE(player.PlayUntil([&] { return player.IsShown("Cards/Continue"); }, 5));
        player.Press("Cards/Continue");
        player.Play(1);
        EXPECT_EQ(player.Get<UISMController>().CurrentState(), UIType::InGame) << "she didn't come from the shop";
        EXPECT_FALSE(player.IsShown("CagePanel"));
    }
    // The free opening leaves the 20 gems alone and the second costs 15.
    EXPECT_EQ(player.CountOf("Gems"), 5);
    EXPECT_EQ(player.Get<SquadGachaInfoHandler>().AllOwnedCount(), 2);
}

}  // namespace
}  // namespace game
