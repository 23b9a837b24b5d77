/*
 * Plays the game at random against its offers, shop, tutorial mask and restarts, and checks after
 * each step that screen, clock and money agree. A step acts and lets a random time pass; then the
 * comparison lets things settle, closes panels and checks. The packs of gems paid for are counted
 * on the side, across restarts, and are the measure for what the game says she has. The
 * configuration has to be in place before the spender starts her visit.
 */
#include "engine/phone/DesktopStore.h"
#include "game/core/InputEvents.h"
#include "game/economy/resources/ResourceData.h"
#include "game/guidance/TutorialEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/scenes/SceneController.h"
#include "game/shop/offers/OfferPopupService.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

namespace game {
namespace {

/// Wants everything, buys half of it, and is disturbed all the time.
class Spender {
public:
    explicit Spender(uint64_t seed) : _random(seed) { _visit.Play(0.5); }

    // The upper bound is excluded, so the draw runs from 0 to 13. Buying has five of the fourteen
    // numbers, as it does nothing unless an offer is open.
    void Act() {
        const int what = _random.Range(0, 14);
        SCOPED_TRACE(Format("{0} in screen {1}", what, static_cast<int>(Screen())));
        if (what < 2) Offers().ShowOffer(_random.Pick(Sold).value(), {});
        if (what == 2) Offers().ShowGemOffer(_random.Range(1, 300), {});
        if (what == 3) Messages().Publish(ResourceShortageMessage{_visit.Resource("Advanced Shard"), 1});
        if (what >= 4 && what < 9) Buy();
        if (what == 9 && _visit.IsShown("CloseOffer")) _visit.Press("CloseOffer");
        if (what == 10) ShowMask(!_isMasked);
        if (what == 11) Screen() == UIType::InGame ? Screens().OpenShop() : Screens().CloseShop();
        if (what == 12) Leave();
        if (what == 13) _visit.Get<ICharacterLevelSystem>().AddExperience(40);
        _visit.Play(_random.Range(0.f, 1.2f));
    }

    /// Whatever came before: what she sees, hears and can do fits together, and nobody was paid twice.
    void Compare() {
        _visit.Play(1);
        // Panels can follow one another, so up to twenty are closed, one in a round. While an
        // offer is shown, they are left alone.
        for (int i = 0; i < 20; ++i) {
            for (const char* button : {"PerkPanel/Choose", "PerkCard", "FeatureUnlockWindow/Close"}) {
                if (!_visit.IsShown(button) || Offers().IsAnyShown()) continue;
                _visit.Press(button);
                _visit.Play(1);
                break;
            }
        }
        // Time and talk run just when she is in the game with no offer open. A tutorial mask makes
        // no difference here.
        const bool isFree = Screen() == UIType::InGame && !Offers().IsAnyShown();
        EXPECT_EQ(Clock::TimeScale() > 0, isFree);
        EXPECT_EQ(TalkPause::IsFree(), isFree);
        EXPECT_EQ(_visit.IsShown("OfferCanvas"), Offers().IsAnyShown());
        // What she spent, in gems: 120 for a shard, 50 for 1100 coins. Multiplying comes before
        // dividing, so 2200 coins make 110000 / 1100 = 100.
        const int bought = 120 * _visit.CountOf("Advanced Shard") + 50 * _visit.CountOf("Coins") / 1100;
        // The first pack brings 160 and later ones 80, so three packs make 80 * 4 = 320. After one
        // pack and one lot of coins, 110 are left, and 110 + 50 = 160.
        EXPECT_EQ(_visit.CountOf("Gems") + bought, _packs > 0 ? 80 * (_packs + 1) : 0) << _packs << " packs of gems";
    }

private:
    static constexpr std::array Sold = {OfferType::SoftResourceOffer2, OfferType::GachaShardAdvancedOffer1,
                                        OfferType::GemPack1};

    OfferPopupService& Offers() { return _visit.Get<OfferPopupService>(); }
    IMessagingService& Messages() { return _visit.Get<IMessagingService>(); }
    UISMController& Screens() { return _visit.Get<UISMController>(); }
    UIType Screen() { return Screens().CurrentState(); }

    void Buy() {
        for (const char* window : {"SoftResourceOffer2", "GachaShardAdvancedOffer1", "GemPack1"}) {
            if (!_visit.IsShown(window)) continue;
            const bool isPaid = _random.Range(0, 3) > 0;
            DesktopStore::UseOutcome(isPaid ? PurchaseOutcome::Success : PurchaseOutcome::Failure);
            _visit.Play(0.4);
            // In the pause the window may have gone; then nothing is pressed and no pack is
            // counted.
            if (!_visit.IsShown(window)) return;
            _visit.Press(std::string(window) + "/Buy");
            if (isPaid && std::string_view(window) == "GemPack1") ++_packs;
            return;
        }
    }
    void ShowMask(bool isShown) {
        _isMasked = isShown;
        isShown ? Messages().Publish(TutorialEvents::OnTutorialMaskShown{"lesson"})
                : Messages().Publish(TutorialEvents::OnTutorialMaskHidden{"lesson"});
    }
    void Leave() {
        const int way = _random.Range(0, 3);
        if (way == 2) {
            _visit.Get<SceneController>().LoadCurrentLevel().Forget();
            return _visit.Arrive();
        }
        _visit.Play(0.2);  // what was paid for is on the disk
        // The new start knows of no mask, so the next toggle has to show one, not hide it.
        _isMasked = false;
        way == 0 ? _visit.ComeBack() : _visit.BreakDown();
    }

    Random _random;
    Visit _visit{{.FramesPerSecond = 30}};
    int _packs = 0;
    bool _isMasked = false;
};

TEST(OfferTrial, LeavesNothingBehindWhateverHappens) {
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}},
        "OfferSettings": {"Database": "{\"_globalRequiredTaskId\": \"\"}"}}})");
    // A new seed in each run finds new paths; the trace names it, so that a failure can be played
    // again.
    const uint64_t seed = Random::FreshSeed();
    SCOPED_TRACE(Format("seed {0}", seed));
    Spender spender(seed);
    for (int i = 0; i < 80 && !testing::Test::HasFailure(); ++i) {
        SCOPED_TRACE(i);
        spender.Act();
        spender.Compare();
    }
}

}  // namespace
}  // namespace game
