/*
 * Lets a customer buy at random while the power fails and the disk fills up, and checks that she
 * has what she paid for, once. A turn arms one blow, presses, lets a frame deliver, enters the
 * payment in the receipts, restarts the game from the disk as it was at the blow, and compares.
 * The receipts are kept apart from the game and aren't set back with it, so they are the measure.
 * A longer walk lets weeks go by and checks what runs out with time.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/data/Prefs.h"
#include "engine/http/HttpClient.h"
#include "engine/phone/DesktopStore.h"
#include "engine/scene/Application.h"
#include "engine/tasks/Worker.h"
#include "engine/time/ClockControl.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/home/stations/IFuelService.h"
#include "game/inventory/IInventoryService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/shop/IAdSkipStateService.h"
#include "game/shop/IIAPPurchaseBroadcaster.h"
#include "game/shop/INoAdsProvider.h"
#include "game/shop/INoAdsPurchaseLogic.h"
#include "game/shop/ITimedResourcePurchasesContext.h"
#include "game/shop/ITowerDefensePurchasesContext.h"
#include "game/shop/OfferBlockers.h"
#include "support/TestWorld.h"

#include <csignal>
#include <sys/resource.h>

namespace game {
namespace {

// Asks the container anew at each call. A reference kept over a restart would belong to the
// program that has ended.
template <class T>
T& Get() {
    return ProjectContainer().Resolve<T>();
}

/// Everything that she has paid for, by the rules as one would tell them to a friend.
struct Receipts {
    std::map<std::string, int> Paid;

    int Count(const char* id) const { return Paid.contains(id) ? Paid.at(id) : 0; }
    int Gems() const {
        int gems = 400 * Count("no_ads_vip") + 60 * Count("bio_core_start") + 60 * Count("pack_transport");
        // No pack must mean no gems: without this test, zero packs would give 160 - 80 = 80. Three
        // packs give 160 + 2 * 80 = 320.
        if (const int packs = Count("gems_1")) gems += 160 + 80 * (packs - 1);
        if (const int packs = Count("gems_4")) gems += 1900 + 950 * (packs - 1);
        gems += 300 * Legends();
        return gems + 200 * Count("no_ads") + 100 * Count("bio_core_x2") + 100 * Count("starter_pack");
    }
    int Coins() const {
        return 2000 * Count("no_ads_vip") + 500 * Count("pack_transport") + 800 * Count("starter_pack") +
               3000 * Legends();
    }
    int Legends() const { return Count("legend_1") + Count("legend_1_more"); }
    int Metal() const { return 80 * Count("pack_transport") + 40 * Count("starter_pack"); }
    int Tank() const { return 20 * Count("fuel_max_1") + 30 * Count("fuel_max_2"); }
};

// Drawn by number from 0 to 4, so a new moment needs a wider draw in Shop. Later has no handler
// that waits for it: the disk is copied when the game is restarted.
enum class Blow { None, BeforeItIsDelivered, WhileRewardsAreGiven, BeforeTheStoreKnows, Later };

/// A customer whose power fails at the worst moments. She never leaves the start of the game: no scene is needed.
class Customer {
public:
    explicit Customer(uint64_t seed) : _random(seed) {
        ::signal(SIGXFSZ, SIG_IGN);  // a write beyond the limit is refused, no more
        Open();
    }
    ~Customer() { EndProgram(); }

    void Shop() {
        static constexpr const char* Products[] = {"gems_1",      "gems_4",         "no_ads",         "no_ads_vip",
                                                   "tool_x2",     "weapon_x2",      "fuel_max_1",     "fuel_max_2",
                                                   "bio_core_x2", "bio_core_start", "pack_transport", "starter_pack",
                                                   "call_pack_1", "legend_1",       "legend_1_more",  "squad_place"};
        const std::string id = Products[_random.Range(0, std::ssize(Products))];
        const auto product = Assets::Load<IAPProductSO>("Products/" + id);
        const int presses = _random.Range(1, 3);
        const auto outcome = static_cast<PurchaseOutcome>(std::max(0, _random.Range(-5, 3)));
        const auto blow = static_cast<Blow>(_random.Range(0, 5));
        SCOPED_TRACE(
            Format("{0} x {1}, outcome {2}, blow {3}", id, presses, static_cast<int>(outcome), static_cast<int>(blow)));
        _isDiskFull = _random.Range(0, 4) == 0;
        DesktopStore::UseOutcome(outcome);
        // Armed before the presses, because the handlers added in Open look at it during the
        // delivery.
        _blow = blow;
        for (int i = 0; i < presses; ++i) Get<IIAPPurchaseBroadcaster>().InstantiatePurchases(*product);
        if (blow != Blow::BeforeItIsDelivered) FrameLoop::Current()->Frame(1.0 / 60);

        // What the money has left her for. With the first delivery the power may have failed.
        int paid = outcome != PurchaseOutcome::Success || blow == Blow::BeforeItIsDelivered ? 0 : presses;
        // The copy was made at the first delivery, so a second press isn't on it. The first counts
        // in full, even if the blow fell while its rewards were given: the next start has to make
        // it good.
        if (_hasStruck) paid = std::min(paid, 1);
        int& all = _receipts.Paid[id];
        all += paid;
        // The cap is on the total: one owned and two more presses are still one.
        if (product->Type == ProductKind::NonConsumable) all = std::min(all, 1);

        if (blow != Blow::None) Restart();
        Compare();
    }

    /// Hours go by, the game is closed and opened, the clock jumps: never does she have less than she bought.
    void LiveFor(int hours) {
        DateTime skipEnd = DateTime::Min;
        std::optional<DateTime> firstSight;
        DesktopStore::UseOutcome(PurchaseOutcome::Success);
        while (hours > 0 && !testing::Test::HasFailure()) {
            const int step = _random.Range(1, 12);
            hours -= step;
            const bool isJump = _random.Range(0, 12) == 0;
            const int jump = isJump ? _random.Range(-72, 72) : 0;
            engine::detail::ClockControl::SetDate(DateTime::UtcNow() + TimeSpan::FromHours(step + jump));
            FrameLoop::Current()->Frame(1.0 / 60);
            if (_random.Range(0, 4) == 0) Restart();

            const DateTime now = DateTime::UtcNow();
            SCOPED_TRACE(Format("{0} hours before the end, at {1}", hours, now.ToText()));
            if (_random.Range(0, 10) == 0) {
                Get<IIAPPurchaseBroadcaster>().InstantiatePurchases(*Assets::Load<IAPProductSO>("Products/no_ads_vip"));
                FrameLoop::Current()->Frame(1.0 / 60);
                // A purchase lengthens what is left: with two days to go it ends in nine, and
                // after a gap it starts from now.
                skipEnd = std::max(skipEnd, now) + TimeSpan::FromDays(7);
                ++_receipts.Paid["no_ads_vip"];
            }
            EXPECT_EQ(Get<IAdSkipStateService>().IsNoRewardAds(), now < skipEnd);
            // On sale again within the last day: not at 30 hours left, but at 20.
            EXPECT_EQ(Get<INoAdsPurchaseLogic>().IsAnyNoAdsAvailable(), now + TimeSpan::FromDays(1) >= skipEnd);

            auto& offers = Get<ITimedResourcePurchasesContext>();
            const auto pack = Assets::Load<IAPProductSO>("Products/starter_pack");
            if (!firstSight && _random.Range(0, 5) == 0) firstSight = now;
            // Called in each round from the first sight on; the repeats must not start the day
            // again.
            if (firstSight) offers.ActivateOffer(*pack);
            const TimeSpan day = TimeSpan::FromDays(1);
            // With the clock set back 72 hours after the first sight, the sum would give 96 hours,
            // but a day is the most there is.
            const TimeSpan left =
                firstSight ? std::clamp(*firstSight + day - now, TimeSpan::Zero, day) : TimeSpan::Zero;
            EXPECT_NEAR(offers.GetRemainingTime(*pack).TotalSeconds(), left.TotalSeconds(), 60);
            // Before the first sight nothing is left either, yet that doesn't count as expired.
            EXPECT_EQ(offers.IsExpired(*pack), firstSight && left == TimeSpan::Zero);
            EXPECT_EQ(Get<IPurchasedOfferBlockerService>().IsBlocked(OfferType::StarterPackResources),
                      offers.IsExpired(*pack));
            EXPECT_EQ(Get<IResourcesService>().GetResourceCount(42), _receipts.Gems());
        }
    }

private:
    // Plays until purchases are ready, for 600 frames at most, which is ten seconds of the game. A
    // small number cuts the start short. The handlers are added at each start, as they hang on the
    // services of that program.
    void Open(int frames = 600) {
        engine::detail::ClockControl::UseVirtualTime(true);
        HttpClient::Instead = [](const HttpRequest&) { return HttpResponse{.Status = 204}; };
        AssetStore::Current().AddRoot("tests/content");
        DesktopStore::UseOutcome(PurchaseOutcome::Success);
        Application::Start({.Headless = true, .AskedScene = "Empty"});
        Get<IRewardService>().OnRewardDataExecuted.Add(Bind(_life.Get(), [this] {
            // The copy comes before the limit, or its own files couldn't be written.
            StrikeIf(Blow::WhileRewardsAreGiven);
            if (_isDiskFull) LimitDisk(0);
        }));
        Get<IIAPPurchaseBroadcaster>().OnProductPurchasedNonRewardLogic.Add(Bind(_life.Get(), [this] {
            // Here the limit is lifted first, as the copy has to write again.
            LimitDisk(RLIM_INFINITY);
            StrikeIf(Blow::BeforeTheStoreKnows);
        }));
        while (--frames >= 0 && !Get<IIAPPurchaseBroadcaster>().IsReady()) FrameLoop::Current()->Frame(1.0 / 60);
    }

    /// What the disk holds at this moment is all that will be left.
    void StrikeIf(Blow blow) {
        // The flag is set when the blow fits, and the first hit alone copies; a second delivery
        // would overwrite the copy with a later state.
        if (_blow == blow && !std::exchange(_hasStruck, true)) CopyDisk();
    }
    void CopyDisk() {
        Worker::Drain();
        // An older copy has to go first: this way of copying fails on a file that is already
        // there.
        std::filesystem::remove_all(Left());
        std::filesystem::copy(Files::DataFolder(), Left(), std::filesystem::copy_options::recursive);
    }
    void Restart() {
        // After a blow the copy is there already, and what happened since is meant to be lost.
        if (!_hasStruck) CopyDisk();
        Die();
        if (_random.Range(0, 3) == 0) {  // and once more, in any frame of the start
            Open(_random.Range(0, 20));
            // The first Die has moved the copy away, so the next one needs another.
            CopyDisk();
            Die();
        }
        Open();
    }
    void Die() {
        const DateTime now = DateTime::UtcNow();
        // The program ends before the folders are changed, so what it may save on its way out is
        // thrown away.
        EndProgram();
        engine::detail::ClockControl::SetDate(now);
        std::filesystem::remove_all(Files::DataFolder());
        std::filesystem::rename(Left(), Files::DataFolder());
        // What is held in memory would still be that of the ended program.
        Prefs::Reload();
        _hasStruck = false;
        _blow = Blow::None;
    }
    // It lies beside the data folder, so that renaming it needs no move to another disk.
    static std::filesystem::path Left() { return Files::DataFolder().string() + "-left"; }

    static void LimitDisk(rlim_t bytes) {
        // The hard limit stays open, as a process without special rights couldn't raise it again.
        const rlimit limit{.rlim_cur = bytes, .rlim_max = RLIM_INFINITY};
        ::setrlimit(RLIMIT_FSIZE, &limit);
    }

    void Compare() {
        EXPECT_EQ(Get<IResourcesService>().GetResourceCount(42), _receipts.Gems());
        EXPECT_EQ(Get<IResourcesService>().GetResourceCount(41), _receipts.Coins());
        EXPECT_EQ(Get<IResourcesService>().GetResourceCount(12), _receipts.Metal());
        EXPECT_EQ(std::ssize(Get<IInventoryService>().GetAllItems()), _receipts.Count("starter_pack"));
        EXPECT_EQ(Get<IFuelService>().AdditionalPurchasedMaxFuel(), _receipts.Tank());
        EXPECT_EQ(Get<IToolX2BoostService>().IsX2Purchased(), _receipts.Count("tool_x2") > 0);
        EXPECT_EQ(Get<IWeaponX2BoostService>().IsX2Purchased(), _receipts.Count("weapon_x2") > 0);
        EXPECT_EQ(Get<INoAdsProvider>().IsNoAds(), _receipts.Count("no_ads") + _receipts.Count("no_ads_vip") > 0);
        EXPECT_EQ(Get<IAdSkipStateService>().IsNoRewardAds(), _receipts.Count("no_ads_vip") > 0);
        EXPECT_EQ(Get<IResourcesService>().GetResourceCount(43), 10 * _receipts.Count("call_pack_1"));
        const auto cards = [](const char* id) { return Get<SquadService>().TryGetCardDataById(id)->CurrentCardAmount; };
        EXPECT_EQ(cards("luma_17"), 4 * _receipts.Legends());
        EXPECT_EQ(cards("gorilla_6"), 8 * _receipts.Count("squad_place"));
        auto& cores = Get<ITowerDefensePurchasesContext>();
        EXPECT_EQ(cores.BioCoreStartValue().CurrentValue(), 3 * _receipts.Count("bio_core_start"));
        EXPECT_EQ(cores.IsBioCoreX2().CurrentValue(), _receipts.Count("bio_core_x2") > 0);
    }

    Random _random;
    Receipts _receipts;
    Blow _blow = Blow::None;
    bool _hasStruck = false;
    bool _isDiskFull = false;  // from the first reward on, until the game has tried to save
    Ptr<Object> _life = New<Object>();
};

class PurchaseTrial : public testing::TestWithParam<uint64_t> {};
INSTANTIATE_TEST_SUITE_P(Seeds, PurchaseTrial, testing::Values(1, 2));

TEST_P(PurchaseTrial, EachPaymentIsHadOnceWheneverThePowerFails) {
    Customer customer(GetParam());
    for (int turn = 0; turn < 25 && !HasFailure(); ++turn) {
        SCOPED_TRACE("turn " + std::to_string(turn));
        customer.Shop();
    }
}

TEST(Purchases, LastAsLongAsTheyWereSoldFor) {
    Customer customer(3);
    // 672 hours in steps of 1 to 11 make about 112 rounds.
    customer.LiveFor(28 * 24);
}

}  // namespace
}  // namespace game
