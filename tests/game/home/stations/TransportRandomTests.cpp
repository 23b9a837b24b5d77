/*
 * Compares the transport and fuel services with a tiny model of their rules through hundreds of
 * random turns. Pilot makes each move twice, once on the running game and once on Magpie, and
 * Compare then checks fuel, tank, interval, level and what is for sale. Closing the game keeps the
 * save but replaces all services, and the model is given the time that the device's clock claims
 * has passed. The fixed seeds make a failing run repeatable.
 */
#include "engine/assets/AssetStore.h"
#include "engine/time/ClockControl.h"
#include "game/assets/SOLoader.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/home/HomeProjectInstaller.h"
#include "game/home/stations/IFuelService.h"
#include "game/home/stations/ITransportService.h"
#include "game/home/stations/transport/TransportConfig.h"
#include "game/save/ISaveService.h"
#include "support/EconomyGame.h"

namespace game {
namespace {

constexpr int LastLevel = 8;
constexpr int StepsPerLevel = 3;

/// The transport by the rules as one would tell them to a friend.
struct Magpie {
    int Level = 1;
    // The index is the category's number: 0 enlarges the tank, 1 shortens the interval, and 2
    // matters here only for IsMaxed.
    int Steps[3] = {};  // of this level
    int Fuel = 100;
    double Waited = 0;  // for the next unit, in seconds
    int ExtraTank = 0;
    bool IsBoosted = false;

    // Steps of finished levels go on counting. The most is 7 * 3 + 3 = 24, which gives a tank of
    // 100 + 96 = 196 and an interval of 300 - 120 = 180 seconds.
    int AllSteps(int category) const { return (Level - 1) * StepsPerLevel + Steps[category]; }
    int Tank() const { return 100 + 4 * AllSteps(0) + ExtraTank; }
    // Whole seconds: with one engine step and the boost, 295 / 2 is 147.
    int Interval() const { return (300 - 5 * AllSteps(1)) / (IsBoosted ? 2 : 1); }
    int Hp() const { return 1000 + 250 * (Level - 1); }
    bool IsMaxed() const { return Steps[0] + Steps[1] + Steps[2] == 3 * StepsPerLevel; }

    /// What was waited for the present unit counts on, at most a whole one.
    void Settle() { Waited = Fuel < Tank() ? std::fmod(Waited, Interval()) : 0; }
    // With 90 of 100 units, 200 seconds waited and 500 more, 700 / 300 yields two units and 100
    // seconds stay for the next. A clock turned back makes the seconds negative, which can eat up
    // the wait but takes no fuel away.
    void Wait(double seconds) {
        Waited = std::max(0.0, Waited + seconds);
        // The test keeps a surplus: fuel above the tank would otherwise be cut down to it by min.
        if (Fuel < Tank()) Fuel = std::min(Tank(), Fuel + static_cast<int>(Waited / Interval()));
        Settle();
    }
    void Fill(int amount) {
        // Tops up to the tank but never lowers the fuel: 95 plus 10 gives 100, 110 in a tank of
        // 100 stays 110, and a negative amount changes nothing.
        Fuel = std::max(Fuel, std::min(Tank(), Fuel + amount));
        Settle();
    }
};

/// Flies, improves, waits, closes the game and turns the device's clock, in any order.
class Pilot {
public:
    explicit Pilot(uint64_t seed) : _random(seed) {
        // Wiped before Begin, so that the game opened there starts from nothing. This needs the
        // game that the member initializer has already made.
        Get<ISaveService>().WipeAll();
        Begin();
    }

    void Play(int turns) {
        for (int turn = 0; turn < turns && !testing::Test::HasFailure(); ++turn) {
            const int what = _random.Range(0, 100);
            what < 20   ? Fly()
            : what < 55 ? Improve()
            : what < 65 ? BreakThrough()
            : what < 85 ? Wait()
            : what < 90 ? BuyExtras()
            : what < 95 ? FindFuel()
                        : Restart();
            Compare(turn);
        }
    }
    int Level() const { return _expected.Level; }

private:
    template <class T>
    T& Get() {
        return _game->Get<T>();
    }
    ITransportService& Transport() { return Get<ITransportService>(); }
    IFuelService& Tank() { return Get<IFuelService>(); }

    // Destroys the running game with all its services, so references taken through Get before are
    // dead afterwards. The asset folders have to be added again before Initialize.
    void Begin() {
        _game.reset();
        _game.emplace(_date, [](Container& container) { container.Install<HomeProjectInstaller>(); });
        AssetStore::Current().AddRoot("content");
        AssetStore::Current().AddRoot("build/content");
        Transport().Initialize();
    }
    void Restart() {
        // Hours later, at once, or with a clock that was turned back.
        const double later = _random.Range(0, 4) == 0 ? -5000.5 : _random.Range(0.f, 1.f) * _random.Range(1, 40000);
        _date = DateTime::UtcNow() + TimeSpan::FromSeconds(later);
        Get<ISaveService>().ForceSave();
        Begin();
        _expected.IsBoosted = false;  // whoever sold them says so again
        _expected.ExtraTank = 0;
        // Comes after both resets, because the time away counts with the plain interval and the
        // tank without extras.
        _expected.Wait((_date - _left).TotalSeconds());
    }

    void Fly() {
        // From -2 to 59; a cost of zero or less always succeeds and takes nothing.
        const int cost = _random.Range(-2, 60);
        const bool isEnough = _expected.Fuel >= cost;
        EXPECT_EQ(Transport().RaidBlockedBy(_expected.Level, cost),
                  isEnough ? TransportEntryBlockReason::None : TransportEntryBlockReason::InsufficientFuel);
        EXPECT_EQ(Tank().TryConsumeFuel(cost), isEnough);
        if (isEnough) _expected.Fuel -= std::max(0, cost);
        _expected.Settle();
    }

    void Improve() {
        const int category = _random.Range(0, 3);
        const bool isLeft = _expected.Steps[category] < StepsPerLevel;
        // Taken before the step is counted, so that the growth can be filled in below: 4 units for
        // a tank step, 0 for the others.
        const int tankBefore = _expected.Tank();
        EXPECT_EQ(Transport().ApplyPaidCategoryUpgrade(TransportUpgradeCategory(category)), isLeft);
        if (!isLeft) return;
        ++_expected.Steps[category];
        // With 298 seconds waited, an interval that drops from 300 to 295 makes a unit due at once
        // and leaves 3 seconds.
        _expected.Wait(0);  // a better engine may have done it already
        _expected.Fill(_expected.Tank() - tankBefore);
    }
    void BreakThrough() {
        const bool isPossible = _expected.IsMaxed() && _expected.Level < LastLevel;
        EXPECT_EQ(Transport().ApplyPaidBreakthrough(), isPossible);
        if (!isPossible) return;
        ++_expected.Level;
        // Three steps of level 1 and none of level 2 both make AllSteps 3, so tank and interval
        // don't jump here.
        std::ranges::fill(_expected.Steps, 0);
    }

    void Wait() {
        for (int frame = _random.Range(0, 60); frame > 0; --frame) {
            const bool isAsleep = _random.Range(0, 30) == 0;  // the game, or the computer
            const double seconds = isAsleep ? _random.Range(100.f, 4000.f) : _random.Range(0.2f, 20.f);
            _game->Frame(seconds);
            _expected.Wait(seconds);
        }
    }
    void BuyExtras() {
        Tank().SetAdditionalPurchasedMaxFuel(_expected.ExtraTank = _random.Range(0, 3) * 20);
        // The tank may have shrunk below the fuel. The fuel stays, but nothing is being waited for
        // any more.
        _expected.Settle();
        Tank().SetPurchasedRegenBoostActive(_expected.IsBoosted = _random.Range(0, 2) == 0);
        _expected.Wait(0);
    }
    void FindFuel() {
        const int amount = _random.Range(-5, 60);
        if (_random.Range(0, 2) == 0) {
            Tank().AddFuel(amount);
            _expected.Fill(amount);
        } else if (amount > 0) {  // a reward goes beyond the tank
            Get<IResourcesService>().AddResource(Tank().FuelResource(), amount);
            _expected.Fuel += amount;
            _expected.Settle();
        }
    }

    void Compare(int turn) {
        SCOPED_TRACE("after turn " + std::to_string(turn));
        // Renewed each turn, since Restart measures the time away from the last comparison.
        _left = DateTime::UtcNow();
        EXPECT_EQ(Tank().CurrentFuel(), _expected.Fuel);
        EXPECT_EQ(Tank().MaxFuel(), _expected.Tank());
        EXPECT_EQ(Tank().RegenIntervalSeconds(), _expected.Interval());
        EXPECT_EQ(Tank().IsTimerVisible(), _expected.Fuel < _expected.Tank());
        EXPECT_EQ(Transport().TransportLevel(), _expected.Level);
        EXPECT_EQ(Transport().CurrentStats().Hp, _expected.Hp());
        // Something must be on offer until the last step of the last level is taken; otherwise the
        // player would be stuck halfway.
        bool isAnythingForSale = Transport().CanApplyBreakthrough() && Transport().TryGetBreakthroughCost();
        for (const TransportUpgradeCategory category : TransportConfig::Categories) {
            EXPECT_EQ(Transport().GetCurrentLevelStepProgress(category), _expected.Steps[static_cast<int>(category)]);
            isAnythingForSale |= Transport().TryGetCategoryUpgradeCost(category).has_value();
        }
        EXPECT_EQ(isAnythingForSale, !_expected.IsMaxed() || _expected.Level < LastLevel);
    }

    Random _random;
    Magpie _expected;
    DateTime _date = *DateTime::Parse("2031-04-05");
    DateTime _left;
    std::optional<EconomyGame> _game{std::in_place};
};

class TransportChaos : public testing::TestWithParam<uint64_t> {};
INSTANTIATE_TEST_SUITE_P(Seeds, TransportChaos, testing::Values(1, 23));

TEST_P(TransportChaos, FuelAndLevelsAreAsTheRulesSay) {
    Pilot pilot(GetParam());
    pilot.Play(900);
    // Proves that the run got far enough: level 8 takes 7 * 9 = 63 steps and seven breakthroughs.
    EXPECT_EQ(pilot.Level(), LastLevel);
}

}  // namespace
}  // namespace game
