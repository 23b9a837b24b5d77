/*
 * Plays the economy at random and keeps simple books beside it, which must agree with the game
 * after each step. An action goes to the real services and, by plain rules, to the books; finished
 * crafts are then claimed on both sides and the resource counts compared. A second copy of the
 * books holds what was last flushed to disk, and a restart falls back to it. Time is followed in
 * the same way, from the device's date at the start and the unscaled clock.
 */
#include "engine/tasks/Worker.h"
#include "engine/time/ClockControl.h"
#include "game/core/ITickService.h"
#include "game/economy/MilestonesService.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/payment/IPaymentService.h"
#include "game/economy/payment/PayData.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceSaveHandler.h"
#include "game/economy/timers/TimerService.h"
#include "support/EconomyGame.h"

namespace game {
namespace {

/// What the player owns, by the rules as one would tell them to a friend.
struct Books {
    std::map<int, int64_t> Counts;
    struct Craft {
        DateTime Start, End;
    };
    std::map<int, Craft> Crafts;

    // The sum is made in 64 bits and then held between 0 and INT_MAX, so neither INT_MAX + 5 nor a
    // loss greater than the stock can wrap round. An unknown id begins at 0.
    void Add(int id, int64_t amount) { Counts[id] = std::clamp<int64_t>(Counts[id] + amount, 0, INT_MAX); }
    bool Pay(const std::map<int, int64_t>& price) {
        // The whole price is checked before anything is taken, so a refused payment changes
        // nothing. An empty price is paid.
        for (const auto& [id, amount] : price) {
            if (Counts[id] < amount) return false;
        }
        for (const auto& [id, amount] : price) Add(id, -amount);
        return true;
    }
};

/// Plays at random: gathers, pays, crafts, skips, cheats with the clock, quits, loses power. After every step the game
/// must agree with the books.
class Player {
public:
    explicit Player(uint64_t seed) : _random(seed) {
        // Needs the game that the member's initializer has already made. Begin then replaces it
        // with one that starts on empty saves, matching the empty books.
        Get<ISaveService>().WipeAll();
        Begin();
    }

    void Play(int steps) {
        // Stops at the first failure, because the books and the game have parted by then and later
        // differences would tell nothing new.
        for (int step = 0; step < steps && !testing::Test::HasFailure(); ++step) {
            const int what = _random.Range(0, 100);
            what < 30   ? Gather()
            : what < 40 ? Lose()
            : what < 60 ? Buy()
            : what < 72 ? StartCraft()
            : what < 80 ? HurryCraft()
            : what < 93 ? Wait()
            : what < 96 ? SetDeviceClock()
            : what < 98 ? Flush()
                        : Restart();
            ClaimCrafts();
            Compare(step);
        }
    }

private:
    static constexpr int Crafts = 4;

    template <class T>
    T& Get() {
        return _game->Get<T>();
    }
    Ptr<ResourceData> AnyResource() {
        const Ptr<ResourceData> all[] = {_game->Wood, _game->Iron, _game->Coins, _game->Gems, _game->Orbs};
        return all[_random.Range(0, 5)];
    }
    int AnyAmount() {
        // The rare amounts try the limits: two of 1 << 30 already add up to one more than INT_MAX.
        const int special[] = {0, -3, INT_MAX, INT_MIN, 1 << 30};
        return _random.Range(0, 40) == 0 ? special[_random.Range(0, 5)] : _random.Range(1, 60);
    }
    static std::string CraftId(int craft) { return "craft_" + std::to_string(craft); }
    static int ProductOf(int craft) { return 5 + craft; }

    void Gather() {
        const Ptr<ResourceData> what = AnyResource();
        const int amount = AnyAmount();
        const float delay = _random.Range(0.f, 2.f);
        const int way = _random.Range(0, 5);
        if (way == 0) Get<IResourcesService>().AddResource(what, amount);
        if (way == 1) Get<IResourcesService>().AddResource(what->ID, amount);
        // The delay doesn't matter to the books: the amount has to be in the count at once.
        if (way == 2) Get<IResourcesService>().AddResourceDelayed(what, amount, delay);
        if (way == 3) Get<IResourcesService>().AddResourceSilent(what, amount);
        if (way == 4) {
            Get<IHardCurrencyService>().AddGems(amount, "play", delay);
            // Gems given this way ignore zero and negative amounts, while the other ways let a
            // negative amount lower the count.
            if (amount > 0) _books.Add(_game->Gems->ID, amount);
        } else {
            _books.Add(what->ID, amount);
        }
    }

    void Lose() {
        std::vector<ResourceCapacity> list;
        for (int i = _random.Range(0, 4); i > 0; --i) {
            list.push_back({AnyResource(), _random.Range(0, 50)});
            _books.Add(list.back().Data->ID, -list.back().Capacity);
        }
        Get<IResourcesService>().RemoveResource(list);
    }

    void Buy() {
        PayList price;
        std::map<int, int64_t> total;
        for (int i = _random.Range(0, 5); i > 0; --i) {
            const Ptr<ResourceData> what = _random.Range(0, 3) == 0 ? _game->Gems : AnyResource();
            const int amount = AnyAmount();
            const bool isGemEntry = what == _game->Gems && _random.Range(0, 2) == 0;
            price.push_back(isGemEntry ? Ptr<IPayData>(New<GemPayData>(amount))
                                       : Ptr<IPayData>(New<ResourcePayData>(what, amount)));
            // Entries for the same resource are added up before the books pay. With 50 gems, a
            // price of 30 and 40 must be refused, though each alone could be paid. Negative
            // entries count as nothing.
            total[what->ID] += std::max(amount, 0);
        }
        EXPECT_EQ(Get<IPaymentService>().TryPayAll(price), _books.Pay(total));
    }

    void StartCraft() {
        const int craft = _random.Range(0, Crafts);
        if (_books.Crafts.contains(craft)) return;
        const bool isPaid = Get<IPaymentService>().TryPayAll({New<ResourcePayData>(_game->Wood, 10)});
        EXPECT_EQ(isPaid, _books.Pay({{_game->Wood->ID, 10}}));
        if (!isPaid) return;
        const TimeSpan duration = TimeSpan::FromSeconds(_random.Range(0, 30));
        Get<ITimerService>().StartTimer(CraftId(craft), duration);
        // No frame passes between starting the timer and this line, so both sides begin at the
        // same moment.
        _books.Crafts[craft] = {Now(), Now() + duration};
    }

    void HurryCraft() {
        const int craft = _random.Range(0, Crafts);
        const Ptr<ITimer> timer = Get<ITimerService>().TryGetTimer(CraftId(craft));
        ASSERT_EQ(bool(timer), _books.Crafts.contains(craft));
        if (!timer) return;
        if (_random.Range(0, 3) == 0) {
            Get<ITimerService>().CompleteTimer(timer);
            _books.Crafts[craft].End = Now();
        } else {
            const TimeSpan time = TimeSpan::FromSeconds(_random.Range(0, 20));
            Get<ITimerService>().SkipTime(timer, time);
            _books.Crafts[craft].End = _books.Crafts[craft].End - time;
        }
    }

    void ClaimCrafts() {
        // The two sides decide separately whether a craft is done, the game by its timer and the
        // books by their end date. If they disagree, the iron counts differ in the comparison that
        // follows. The products of 5 to 8 also show when one craft was taken for another.
        for (int craft = 0; craft < Crafts; ++craft) {
            const Ptr<ITimer> timer = Get<ITimerService>().TryGetTimer(CraftId(craft));
            if (timer && timer->IsCompleted()) {
                Get<IResourcesService>().AddResource(_game->Iron, ProductOf(craft));
                Get<ITimerService>().RemoveTimer(timer);
            }
            const auto expected = _books.Crafts.find(craft);
            if (expected == _books.Crafts.end() || expected->second.End > Now()) continue;
            _books.Add(_game->Iron->ID, ProductOf(craft));
            _books.Crafts.erase(expected);
        }
    }

    void Wait() { _game->Frame(_random.Range(0.f, 3.f)); }
    /// Helps nobody before the next start.
    void SetDeviceClock() {
        // The date may jump forwards or back. The books don't use it until the next start, so
        // running crafts must not notice it.
        _deviceTime = *DateTime::Parse("2031-04-05") + TimeSpan::FromSeconds(_random.Range(0, 200) / 2.0);
        engine::detail::ClockControl::SetDate(_deviceTime);
    }

    /// Everything reaches the disk: now and then because of something that must never be forgotten.
    void Flush() {
        if (_random.Range(0, 2) == 0) {
            Get<ISaveService>().ForceSave();
        } else {
            Get<IMilestonesService>().Reach("milestone_" + std::to_string(_milestones++));
            Worker::Drain();
            _game->Frame(0);
        }
        _onDisk = _books;
        // The saved dates lose their fractions of a second, so the copy for the disk loses them
        // too. The running books keep the exact dates.
        for (auto& [id, craft] : _onDisk.Crafts) {
            for (DateTime* date : {&craft.Start, &craft.End}) *date = DateTime::FromUnixSeconds(date->UnixSeconds());
        }
    }

    void Restart() {
        // The damage comes before the flush, so that it can reach the disk with it. Without a
        // flush, the reload drops both.
        if (_random.Range(0, 3) == 0) DamageSaves();
        if (_random.Range(0, 3) != 0) Flush();
        Get<ISaveService>().ReloadSlot();  // what isn't on the disk is lost, as in a power cut
        _books = _onDisk;
        _deviceTime = DateTime::UtcNow();
        Begin();
        for (auto& [id, craft] : _books.Crafts) {  // none begins in the future
            // If the clock was set back, a craft is moved as a whole and keeps its length. Saved
            // as 100 to 120 and loaded at 60, it is 40 ahead and becomes 60 to 80.
            const TimeSpan ahead = std::max(craft.Start - Now(), TimeSpan::Zero);
            craft = {craft.Start - ahead, craft.End - ahead};
        }
    }
    void Begin() {
        _game.reset();
        _game.emplace(_deviceTime);
        // Chosen so that Now() equals the device's time at this moment and grows only with the
        // unscaled clock. At 40 seconds on that clock, the start lies 40 seconds before the
        // device's time.
        _startedAt = _deviceTime - TimeSpan::FromSeconds(Clock::Now(ClockKind::Unscaled));
        Get<ITickService>().Pause();  // no autosave: only the player decides what is on the disk
    }

    /// Leaves entries in the records that no game would write.
    void DamageSaves() {
        auto& saves = Get<ISaveService>();
        auto resources = saves.Load<ResourcesSaveData>(ResourcesSaveData::SaveKey);
        if (!resources.SaveResources.empty()) {
            // The books know nothing of these entries, so they must not change a count. The false
            // amount stands before the real entry with the same id, and the real one has to win.
            resources.SaveResources.insert(resources.SaveResources.begin(), {resources.SaveResources.back().Id, 4321});
        }
        saves.Save(ResourcesSaveData::SaveKey, resources);
        auto timers = saves.Load<TimersSaveData>(TimersSaveData::SaveKey);
        if (!timers.Timers.empty()) timers.Timers.insert(timers.Timers.begin(), {timers.Timers.back().Id, 1, 2, 3});
        timers.Timers.insert(timers.Timers.begin(), {" ", 1, 2, 3});
        // This id lies outside the crafts 0 to 3, so the player doesn't ask for it; loading it
        // must not disturb the others.
        timers.Timers.insert(timers.Timers.begin(), {"craft_9", 1, 2, LLONG_MIN});
        saves.Save(TimersSaveData::SaveKey, timers);
    }

    /// The trusted clock: the device's when the game began, and what has passed since.
    DateTime Now() { return _startedAt + TimeSpan::FromSeconds(Clock::Now(ClockKind::Unscaled)); }

    void Compare(int step) {
        for (const Ptr<ResourceData>& each : {_game->Wood, _game->Iron, _game->Coins, _game->Gems, _game->Orbs}) {
            EXPECT_EQ(Get<IResourcesService>().GetResourceCount(each), _books.Counts[each->ID])
                << each->Name << " after step " << step;
        }
    }

    Random _random;
    DateTime _deviceTime = *DateTime::Parse("2031-04-05");
    std::optional<EconomyGame> _game{std::in_place};
    DateTime _startedAt;
    Books _books;
    Books _onDisk;
    int _milestones = 0;
};

TEST(EconomyPlay, NeverCreatesOrLosesAnything) {
    for (const uint64_t seed : {1, 2, 3, 4}) {
        // The seeds are fixed, so a failing walk can be repeated, and the trace names the seed it
        // belongs to.
        SCOPED_TRACE(seed);
        Player(seed).Play(1200);
    }
}

}  // namespace
}  // namespace game
