/*
 * Pins down the edge cases of fuel, transport levels and trunk slots with exact numbers: a device
 * clock that jumps, damaged or foreign saves, and slots paid for with gems. OpenAt closes the game
 * and opens it again at a given date, so a record put in with Store takes effect only at the next
 * OpenAt. Time passes in frames of one second, apart from the jumps of the clock.
 */
#include "engine/assets/AssetStore.h"
#include "engine/time/ClockControl.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/home/HomeProjectInstaller.h"
#include "game/home/stations/IFuelService.h"
#include "game/home/stations/ITransportService.h"
#include "game/home/stations/transport/FuelRegenerationService.h"
#include "game/home/stations/transport/TransportService.h"
#include "support/EconomyGame.h"

namespace game {
namespace {

const DateTime Noon = *DateTime::Parse("2031-04-05T12:00:00Z");

class TransportRules : public testing::Test {
protected:
    void SetUp() override { _game->Get<ISaveService>().WipeAll(); }

    // Keeps the save but replaces the game, so services fetched earlier, such as a reference from
    // Get, must not be used afterwards.
    void OpenAt(DateTime date) {
        _game->Get<ISaveService>().ForceSave();
        _game.reset();
        _game.emplace(date, [](Container& container) { container.Install<HomeProjectInstaller>(); });
        AssetStore::Current().AddRoot("content");
        AssetStore::Current().AddRoot("build/content");
        Transport().Initialize();
    }
    template <class T>
    void Store(T record) {
        _game->Get<ISaveService>().Save(T::SaveKey, record);
    }
    void Wait(int seconds) {
        for (; seconds > 0; --seconds) _game->Frame(1);
    }
    template <class T>
    T& Get() {
        return _game->Get<T>();
    }
    ITransportService& Transport() { return Get<ITransportService>(); }
    IFuelService& Tank() { return Get<IFuelService>(); }

private:
    std::optional<EconomyGame> _game{std::in_place};
};

TEST_F(TransportRules, AUnitTakesItsWholeTimeWhateverTheDevicesClockSays) {
    using engine::detail::ClockControl;
    for (const double seconds : {-0.5, -3600.0, 0.5, 366 * 86400.0}) {
        SCOPED_TRACE(seconds);
        OpenAt(Noon);
        // The save outlives each pass of the loop, so the tank is filled up first; taking 10 then
        // leaves 90 each time.
        Tank().AddFuel(100);
        Tank().TryConsumeFuel(10);
        // One second short of the 300 for a unit. The clock's jump may neither grant it nor start
        // the wait anew; two more seconds of play bring it.
        Wait(299);
        ClockControl::SetDate(DateTime::UtcNow() + TimeSpan::FromSeconds(seconds));
        EXPECT_EQ(Tank().CurrentFuel(), 90);
        Wait(2);
        EXPECT_EQ(Tank().CurrentFuel(), 91);
        // 301 + 290 = 591 seconds played, still less than the 600 for two units.
        Wait(290);
        EXPECT_EQ(Tank().CurrentFuel(), 91) << "no second one for the same wait";
    }
}

TEST_F(TransportRules, DamagedRecordsOfFuelNeverOverfillTheTank) {
    for (const int64_t start : {INT64_MIN, INT64_C(-1), INT64_C(1), DateTime::Max.Ticks(), INT64_MAX}) {
        SCOPED_TRACE(start);
        OpenAt(Noon);
        Tank().AddFuel(100);
        Tank().TryConsumeFuel(10);
        // Replaces only the timer's record; the 90 units are kept apart from it.
        FuelSaveData record;
        record.IsInitialFuelGranted = true;
        record.FuelTimerStartDate = start;
        Store(record);
        OpenAt(Noon);
        // A start of 1 is a valid moment ages ago, so the tank has long filled up. The other
        // values are negative or lie in the future and count as a wait that begins now, which
        // brings one unit after 301 seconds.
        EXPECT_EQ(Tank().CurrentFuel(), start == 1 ? 100 : 90);
        Wait(301);
        EXPECT_EQ(Tank().CurrentFuel(), start == 1 ? 100 : 91);
    }
}

TEST_F(TransportRules, ARecordOfAnotherConfigurationLeavesTheNextStepOpen) {
    struct Case {
        int Level;
        std::vector<int> Steps;
        int ExpectedLevel;
        int ExpectedTank;  // steps taken of this level
    };
    // Covers a missing category, no steps at all, steps above three or below zero, and levels
    // outside 1 to 8. Each number is brought into its range by itself: level 99 becomes 8, and 7
    // steps become 3.
    for (const Case& each : {Case{1, {2, 1}, 1, 2}, Case{0, {}, 1, 0}, Case{3, {2, 50, -4}, 3, 0},
                             Case{99, {99, 99, 99}, 8, 3}, Case{1, {7, 0, 0}, 1, 3}}) {
        SCOPED_TRACE(each.Level);
        TransportSaveData record;
        record.Level = each.Level;
        record.CategorySteps = each.Steps;
        Store(record);
        OpenAt(Noon);
        EXPECT_EQ(Transport().TransportLevel(), each.ExpectedLevel);
        EXPECT_EQ(Transport().GetCurrentLevelStepProgress(TransportUpgradeCategory::FuelCapacity), each.ExpectedTank);
        EXPECT_EQ(Transport().HasStepsLeft(), each.ExpectedLevel < 8);
    }
}

TEST_F(TransportRules, TrunkSlotsAreBoughtWithGemsOneAfterAnother) {
    OpenAt(Noon);
    auto& gems = Get<IGemCurrencyService>();
    gems.AddGems(260, "test", 0);
    EXPECT_EQ(Transport().GetTrunkCapacity(), 4);
    EXPECT_TRUE(Transport().TryUnlockExtraTrunkSlot());
    EXPECT_TRUE(Transport().TryUnlockExtraTrunkSlot());
    EXPECT_FALSE(Transport().TryUnlockExtraTrunkSlot()) << "the third costs 200";
    // The first two slots cost 250 together, and the refused third took nothing.
    EXPECT_EQ(gems.GemsCount(), 10);
    // Grants the third slot without asking for gems, so the refusal below is due to the number of
    // slots, not to the price.
    Transport().UnlockExtraTrunkSlot();
    gems.AddGems(1000, "test", 0);
    EXPECT_FALSE(Transport().TryUnlockExtraTrunkSlot()) << "there are only three";
    OpenAt(Noon);
    // The four slots of the start and three extra ones, read back from the save.
    EXPECT_EQ(Transport().GetTrunkCapacity(), 7);
    EXPECT_EQ(Transport().GetTotalTrunkSlotCount(), 7);
}

}  // namespace
}  // namespace game
