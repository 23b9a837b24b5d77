/*
 * Checks the squad's rules through SquadService and its helpers: how units gain cards and levels,
 * take places, die and get up again, and how calls and rests follow each other. Each test gets its
 * own Visit from the fixture, changes the squad by service calls and compares cards, selectors and
 * the UnitPower stat, which must agree with one another. ComeBack leaves the game and returns, so
 * squad data checked after it has come through the save. After a return, services have to be
 * fetched and listeners added anew.
 */
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadUnitStats.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"
#include "support/Visit.h"

namespace game {
namespace {

class SquadTest : public testing::Test {
protected:
    // Asks the visit on each call instead of keeping a reference, so it still gives the current
    // service after ComeBack.
    SquadService& Squad() { return visit.Get<SquadService>(); }
    int UnitPower() { return visit.Get<ICharacterStatsProvider>().GetStat(StatID::UnitPower)->TotalIntValue(); }
    // The id must be one the service knows, as the pointer is dereferenced unchecked.
    const UnitCardData& Card(std::string_view unitId) { return *Squad().TryGetCardDataById(unitId); }
    // Uses the selector's id as its index, which holds only while selectors lie in the order of
    // their ids, starting at 0.
    std::string InSelector(int id) { return Squad().GetAllSelectorData()[id].EquippedUnitId; }

    Visit visit;
};

TEST_F(SquadTest, StellaComesWithHerFirstCardAndStays) {
    constexpr std::string_view Stella = SquadService::FirstUnitId;
    Squad().EquipUnit(Stella);
    EXPECT_TRUE(Squad().IsSelectedSquadEmpty()) << "she isn't there yet";
    int newUnits = 0;
    const auto ear = New<Object>();
    Squad().OnNewApeAdded.Add(Bind(ear.Get(), [&] { ++newUnits; }));
    Squad().AddCardToUnit(Stella, 1);
    Squad().AddCardToUnit(Stella, 1);
    // Two cards were added, but only the first one brings a new unit.
    EXPECT_EQ(newUnits, 1);
    EXPECT_EQ(Card(Stella).Level, 1);
    EXPECT_TRUE(Card(Stella).IsCanUpgrade());
    Squad().EquipUnit(Stella);
    EXPECT_EQ(InSelector(0), Stella);
    EXPECT_EQ(UnitPower(), 40);

    visit.ComeBack();
    EXPECT_EQ(InSelector(0), Stella);
    EXPECT_EQ(UnitPower(), 40);
    EXPECT_EQ(Card(Stella).CurrentCardAmount, 2);

    // Her fifth level brings a perk for the whole crew.
    auto& perks = visit.Get<PerksBonusProvider>();
    // Each pass adds just the cards missing for the next level. The perk is checked before each
    // upgrade, at levels 1 to 4, so it can't come too early.
    while (Card(Stella).Level < 5) {
        EXPECT_EQ(perks.ModifyNPCDamageByPerks(100), 100);
        Squad().AddCardToUnit(Stella, Card(Stella).TargetCardAmount - Card(Stella).CurrentCardAmount);
        Squad().UpgradeUnit(Stella);
    }
    // Four upgrades lead from level 1 to 5, and the power from 40 to 82.
    EXPECT_EQ(UnitPower(), 40 + 10 + 10 + 11 + 11);
    EXPECT_EQ(perks.ModifyNPCDamageByPerks(100), 103);
    visit.ComeBack();
    // Fetched again, as perks was taken before the return. 100 becoming 103 is a bonus of 3
    // percent.
    EXPECT_EQ(visit.Get<PerksBonusProvider>().ModifyNPCDamageByPerks(100), 103);
}

TEST_F(SquadTest, TheDeadLiveAgainInTimeWhereverTheyAre) {
    constexpr std::string_view Stella = SquadService::FirstUnitId;
    Squad().AddCardToUnit(Stella, 1);
    Squad().SaveUnitDeathDate(Stella);
    // The only unlocked unit is dead, so there is nobody to propose and the id is empty.
    EXPECT_EQ(Squad().ResolveBestAutoEquipUnitId(), "");
    int told = 0;  // so its panel shows it
    const auto ear = New<Object>();
    // Added after the card and the death, so the one change counted below is her getting up.
    Squad().OnUnitCardDataChanged.Add(Bind(ear.Get(), [&] { ++told; }));
    visit.Get<ITimerService>().SkipTime(Squad().GetDeathTimer(Stella), TimeSpan::FromMinutes(4));
    visit.Play(0.3);
    EXPECT_EQ(Squad().ResolveBestAutoEquipUnitId(), Stella);
    EXPECT_EQ(told, 1);

    Squad().SaveUnitDeathDate(Stella);
    // The death goes on running out while the game is closed: one minute is too short, but with
    // four more it is over.
    visit.ComeBack(TimeSpan::FromMinutes(1));
    EXPECT_TRUE(Card(Stella).IsDead);
    visit.ComeBack(TimeSpan::FromMinutes(4));
    EXPECT_FALSE(Card(Stella).IsDead);
}

TEST_F(SquadTest, NobodyPaysForMoreThanTheHighestLevel) {
    constexpr std::string_view Stella = SquadService::FirstUnitId;
    Squad().AddCardToUnit(Stella, 100'000);
    Squad().EquipUnit(Stella);
    visit.Give("Orbs", 1'000'000);
    // Cards and orbs are plentiful, so it is the highest level that stops the upgrades at 31. The
    // last level paid for must still add power, hence the comparison with level 30.
    Squad().AutoActionsHelper->AutoUpgradeEquippedUnits();
    const int level = Card(Stella).Level;
    EXPECT_EQ(level, 31);
    EXPECT_GT(Squad().TryGetUnitMainDataById(Stella)->GetMainUnitAttributes(level).Power,
              Squad().TryGetUnitMainDataById(Stella)->GetMainUnitAttributes(level - 1).Power);
}

TEST_F(SquadTest, ShotgunsCountWithAllTheirBullets) {
    const auto shown = [&](std::string_view id) {
        return SquadUnitStatSnapshotResolver::Resolve(*Squad().TryGetUnitMainDataById(id), 1).WeaponDps;
    };
    EXPECT_GT(shown("brock_3"), shown("vera_7")) << "who has a rifle of the same rarity hits for less";
    // 5 * 14 / 1.3 is 53.8, shown as 54. A single bullet would give about 11.
    EXPECT_EQ(shown("zero_19"), 54) << "5 bullets, each for 14, every 1.3 s";
}

TEST_F(SquadTest, EachUnitSitsInOnePlaceWhateverHappens) {
    // A fixed seed repeats the same steps in each run, so a failure can be found again by its step
    // number.
    constexpr unsigned Seed = 29;
    Random random(Seed);
    // An empty and an unknown id are mixed in with the 20 real ones, as the calls below must bear
    // them without breaking the rules.
    std::vector<std::string> ids{"", "stranger"};
    for (const UnitSquadData* unit : Squad().GetAllUnitData()) ids.push_back(unit->Id);
    ASSERT_EQ(ids.size(), 22u);
    const auto any = [&]() -> const std::string& { return ids[random.Range(0, static_cast<int>(ids.size()))]; };
    // Writes cards and selectors as text, so one comparison shows whether a return changed any of
    // these fields.
    const auto all = [&] {
        std::string text;
        for (const UnitCardData* card : Squad().GetAllCardData()) {
            text += Format("{0} {1} {2}/{3} {4}{5}{6}\n", card->CardUnitId, card->Level, card->CurrentCardAmount,
                           card->TargetCardAmount, card->IsUnlocked, card->IsEquipped, card->IsDead);
        }
        for (const SelectedCardData& selector : Squad().GetAllSelectorData()) {
            text += Format("{0} {1} {2}\n", selector.SelectorId, selector.EquippedUnitId, selector.IsBought);
        }
        return text;
    };

    for (int step = 0; step < 400; ++step) {
        SCOPED_TRACE(step);
        const std::string id = any();
        switch (random.Range(0, 9)) {
            case 0:
            case 1:
                Squad().AddCardToUnit(id, random.Range(0, 20));
                break;
            case 2:
                if (const auto* card = Squad().TryGetCardDataById(id); card && card->IsCanUpgrade()) {
                    Squad().UpgradeUnit(id);
                }
                break;
            case 3:
                Squad().EquipUnit(id);
                break;
            case 4: {
                const std::string leaving = any();
                const int place = Squad().TryGetSelectorDataByUnitId(leaving)
                                      ? Squad().TryGetSelectorDataByUnitId(leaving)->SelectorId
                                      : -1;
                const auto* card = Squad().TryGetCardDataById(id);
                // Read before the call, which may change IsEquipped. IsDead isn't asked, so a dead
                // unit is expected to take the place too.
                const bool canCome = card && card->IsUnlocked && !card->IsEquipped;
                Squad().EquipUnit(id, leaving);
                if (canCome && place >= 0) EXPECT_EQ(InSelector(place), id);
                break;
            }
            case 5:
                Squad().UnequipUnit(id);
                break;
            case 6:
                if (const auto* card = Squad().TryGetCardDataById(id); card && card->IsUnlocked) {
                    // The unit in the scene gets up at once when its time is over.
                    visit.Get<ITimerService>().StartTimer("SquadUnit_DeathTimer_" + id, TimeSpan::FromHours(1));
                    card->IsDead ? Squad().ResetUnitDeathDate(id) : Squad().SaveUnitDeathDate(id);
                }
                break;
            case 7:
                // Range leaves out its upper bound, so three times in four this equips and once in
                // four it buys.
                random.Range(0, 4) ? Squad().AutoActionsHelper->AutoEquipBestUnits() : Squad().BuySelector(3);
                break;
            default:
                // Only a roll of 8 leads here, and then one in 9 goes on, so a return comes about
                // once in 81 steps, some five times in 400.
                if (random.Range(0, 9) == 0) {
                    const std::string before = all();
                    visit.ComeBack();
                    EXPECT_EQ(all(), before);
                }
        }
        int power = 0;
        for (const UnitCardData* card : Squad().GetAllCardData()) {
            const auto places =
                std::ranges::count(Squad().GetAllSelectorData(), card->CardUnitId, &SelectedCardData::EquippedUnitId);
            // The count is compared with a flag: 1 for an equipped unit, 0 for another. A unit
            // sitting in two places fails either way.
            ASSERT_EQ(places, card->IsEquipped) << card->CardUnitId;
            ASSERT_TRUE(card->IsUnlocked || !card->IsEquipped) << card->CardUnitId;
            ASSERT_GE(card->CurrentCardAmount, 0);
            if (card->IsEquipped) power += Squad().GetUnitPower(card->CardUnitId);
        }
        // The stat must follow each step at once. The sum takes the equipped dead as well.
        ASSERT_EQ(UnitPower(), power);
    }
}

TEST_F(SquadTest, AutoActionsTakeTheStrongestAndSpendWhatIsThere) {
    SquadAutoActionsHelper& actions = *Squad().AutoActionsHelper;
    EXPECT_FALSE(actions.IsAutoEquipAvailable());
    for (const char* id : {"stellaria_1", "pip_2", "brock_3", "orla_11"}) Squad().AddCardToUnit(id, 5);
    Squad().SaveUnitDeathDate("brock_3");
    actions.AutoEquipBestUnits();
    EXPECT_EQ(InSelector(0), "orla_11");
    EXPECT_EQ(InSelector(1), "stellaria_1");
    EXPECT_EQ(InSelector(2), "pip_2");
    EXPECT_FALSE(actions.IsAutoEquipAvailable()) << "the dead stay behind";
    Squad().ResetUnitDeathDate("brock_3");
    EXPECT_TRUE(actions.IsAutoEquipAvailable());
    actions.AutoEquipBestUnits();
    // Place 1 held stellaria_1, which is as weak as pip_2 in place 2, so the lower place gives
    // way.
    EXPECT_EQ(InSelector(1), "brock_3") << "in place of the first of the weakest";

    EXPECT_TRUE(Squad().CanShowBuyButtonForSelector(3));
    // Places are sold in order: 4 is offered only after 3 is bought.
    EXPECT_FALSE(Squad().CanShowBuyButtonForSelector(4));
    Squad().BuySelector(3);
    EXPECT_TRUE(Squad().CanShowBuyButtonForSelector(4));
    actions.AutoEquipBestUnits();
    EXPECT_EQ(InSelector(3), "stellaria_1");

    // Five cards are enough for two levels, 70 and 170 orbs. The first of the crew is served first.
    EXPECT_TRUE(Squad().IsAnyUpgradeAvailable());
    // The cards would do, but there are no orbs yet, and this check asks for both.
    EXPECT_FALSE(actions.IsAutoUpgradeAvailable());
    visit.Give("Orbs", 70 + 170 + 3 * 70 + 29);
    EXPECT_EQ(actions.GetAutoUpgradePrice(), 70 + 170 + 3 * 70) << "she is told before";
    // Of 479 orbs the first takes 70 and 170, which leaves 239. The next pays 70 and has 169, one
    // short of its second level. The other two pay 70 each, and 29 remain.
    actions.AutoUpgradeEquippedUnits();
    EXPECT_EQ(Card("stellaria_1").Level, 3);
    EXPECT_EQ(Card("pip_2").Level, 2);
    EXPECT_EQ(Card("brock_3").Level, 2);
    EXPECT_EQ(visit.CountOf("Orbs"), 29);
}

TEST_F(SquadTest, StoredPlacesOfThoseWhoAreGoneAreFree) {
    SquadSaveData stored;
    stored.UnitCards = {{.CardUnitId = "gone_99", .Level = 3, .IsUnlocked = true, .IsEquipped = true},
                        {.CardUnitId = "pip_2", .Level = 2, .TargetCardAmount = 3, .IsUnlocked = true}};
    const auto place = [](int id, std::string unitId) {
        return SelectedCardData{id, std::move(unitId), true, true, true};
    };
    // Only pip_2 in place 1 may stay: gone_99 is no known unit, places 2 and 7 name pip_2 again,
    // and moss_4 has no stored card.
    stored.SelectedCards = {place(0, "gone_99"), place(1, "pip_2"), place(2, "pip_2"), place(3, "moss_4"),
                            place(7, "pip_2")};
    visit.Get<ISaveService>().Save(SquadSaveData::SaveKey, stored);
    visit.ComeBack();
    for (int id : {0, 2, 3, 4}) EXPECT_EQ(InSelector(id), "") << id;
    EXPECT_EQ(InSelector(1), "pip_2");
    EXPECT_TRUE(Card("pip_2").IsEquipped);
    // This is pip_2 alone at its stored level 2. The card of gone_99 adds nothing, though it is
    // marked as equipped.
    EXPECT_EQ(UnitPower(), 50);
    Squad().AddCardToUnit("moss_4", 1);
    Squad().EquipUnit("moss_4");
    EXPECT_EQ(InSelector(0), "moss_4");
}

TEST_F(SquadTest, CallsRunOutAndAreFollowedByARest) {
    std::string heard;
    const auto ear = New<Object>();
    const auto listen = [&] {
        heard.clear();
        Squad().CallHelper->OnSquadCalledEvent.Add(Bind(ear.Get(), [&] { heard += "called "; }));
        Squad().CallHelper->OnSquadReleaseEvent.Add(Bind(ear.Get(), [&] { heard += "released "; }));
        Squad().CallHelper->OnSquadCallFailed.Add(Bind(ear.Get(), [&] { heard += "failed "; }));
    };
    listen();
    Squad().CallHelper->OnSquadCalled();
    Squad().AddCardToUnit("pip_2", 1);
    Squad().EquipUnit("pip_2");
    Squad().SaveUnitDeathDate("pip_2");
    Squad().CallHelper->OnSquadCalled();
    Squad().ResetUnitDeathDate("pip_2");
    Squad().CallHelper->OnSquadCalled();
    // The three calls met an empty squad, then one whose only unit was dead, then the same unit
    // alive.
    EXPECT_EQ(heard, "failed failed called ");
    EXPECT_FALSE(Squad().CallHelper->IsInRefreshState());
    // Despite its name this gives the seconds left: nearly 9999 just after the call, and 0 once it
    // is over.
    EXPECT_NEAR(Squad().CallHelper->ElapsedCallSecondsToInit(), 9999, 1);

    visit.ComeBack(TimeSpan::FromSeconds(3 * 3600));
    EXPECT_EQ(Squad().CallHelper->ElapsedCallSecondsToInit(), 0);
    // The 10800 seconds away outlast the call by about 800, while the 60 below are enough for a
    // whole rest. Some rest is still left here, so it isn't counted from the moment the call ran
    // out.
    EXPECT_GT(Squad().CallHelper->ElapsedRefreshSecondsToInit(), 0);
    visit.ComeBack(TimeSpan::FromSeconds(60));
    EXPECT_EQ(Squad().CallHelper->ElapsedRefreshSecondsToInit(), 0);
    EXPECT_FALSE(Squad().CallHelper->IsInRefreshState()) << "a call of long ago starts no second rest";
    // The earlier listeners don't outlive a return. If they did, each event would be heard twice
    // below.
    listen();
    Squad().CallHelper->OnSquadCalled();
    Squad().CallHelper->OnSquadRelease();
    EXPECT_EQ(heard, "called released ");
    EXPECT_NEAR(Squad().CallHelper->ElapsedRefreshSecondsToInit(), 5, 0.5);
}

// A dead unit without a scene: the test sets its distance directly and reads in IsOffered what the
// helper told it last.
class LyingUnit final : public Object, public IDeadSquadUnit {
public:
    LyingUnit(std::string id, float distance) : Distance(distance), _id(std::move(id)) {}
    std::string_view UnitId() const override { return _id; }
    float DistanceToHero() const override { return Distance; }
    void ShowRevivePanel(bool isShown) override { IsOffered = isShown; }
    float Distance;
    bool IsOffered = false;

private:
    std::string _id;
};

TEST_F(SquadTest, OnlyTheClosestOfTheDeadOffersToBeRevived) {
    const auto near = New<LyingUnit>("pip_2", 2.0f), far = New<LyingUnit>("moss_4", 5.0f);
    SquadDeathHelper& dead = *Squad().DeathHelper;
    dead.AddUnitToActiveDeadUnits(Ref<IDeadSquadUnit>(far.Get()));
    EXPECT_TRUE(far->IsOffered);
    // A new unit is compared at once, with no time played. A changed distance is given 0.3 of play
    // to be noticed.
    dead.AddUnitToActiveDeadUnits(Ref<IDeadSquadUnit>(near.Get()));
    EXPECT_TRUE(near->IsOffered && !far->IsOffered);
    far->Distance = 1;
    visit.Play(0.3);
    EXPECT_TRUE(far->IsOffered && !near->IsOffered);
    // far held the offer at distance 1. Once it is removed, the offer must pass to near at 2.
    dead.RemoveUnitFromActiveDeadUnits("moss_4");
    visit.Play(0.3);
    EXPECT_TRUE(near->IsOffered);
}

}  // namespace
}  // namespace game
