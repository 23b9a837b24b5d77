/*
 * Offers one configured game in a window, at the start or whenever the level rises. InitRoutine
 * loads the configuration and starts UpdateRoutine, which watches the level; both go through
 * TryShowCrossPromoEndgame, which checks level and time. Show keeps to one window, and Open waits
 * for a quiet moment before making it.
 */
#include "game/publisher/promo/CrossPromoEndgameManager.h"

#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/promo/CrossPromoUI.h"
#include "game/publisher/promo/PromoText.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

REGISTER_TYPE(CrossPromoEndgameConfig);

Task<> CrossPromoEndgameManager::InitRoutine() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    const std::string& text = PublisherTuning::remoteConfig.CrossPromoEndgameData;
    if (text.empty()) co_return;
    _data = PublisherRemoteUtility::GetRemote<CrossPromoEndgameData>(text, CustomLogger("[CrossPromoEndgame] "));
    if (!_data.enabled) co_return;
    _config = Assets::Load<CrossPromoEndgameConfig>(CrossPromoEndgameConfig::Key);
    if (!_config || _config->androidPromotedUrl.empty()) co_return;
    // Started before the level is checked, so a player who is still below it gets the offer once
    // she has risen far enough.
    UpdateRoutine().Forget();
    if (PublisherSdk::CurrentLevel() < _data.showAfterLevel || !_data.showAfterGameStart) co_return;
    co_await Seconds(_data.delayAfterStart);
    TryShowCrossPromoEndgame(true);
}

Task<> CrossPromoEndgameManager::UpdateRoutine() {
    for (int level = PublisherSdk::CurrentLevel();;) {
        co_await Seconds(1);
        // The exchange stores the present level in the same step, so a rise from 4 to 5 counts
        // once and not again a second later.
        if (const int present = PublisherSdk::CurrentLevel(); present > std::exchange(level, present)) {
            TryShowCrossPromoEndgame(false);
        }
    }
}

void CrossPromoEndgameManager::TryShowCrossPromoEndgame(bool isImmediate) {
    if (PublisherSdk::CurrentLevel() < _data.showAfterLevel) {
        return Log::Info("CrossPromoEndgame is not ready (below minimum level).");
    }
    const double now = Clock::Now(ClockKind::Game);
    if (now < _nextShowTime) return Log::Info("CrossPromoEndgame is not ready (time).");
    // With delayBetweenShows 300, a try that passes at 1000 holds back further ones until 1300.
    _nextShowTime = now + _data.delayBetweenShows;
    Show(isImmediate);
}

void CrossPromoEndgameManager::Show(bool isImmediate) {
    // Two guards for two spans: _isOpening covers the waits in Open, when there is no window yet,
    // and _window the time after.
    if (_config && !_isOpening && !_window) Open(isImmediate ? 0 : _data.delayBeforeShow).Forget();
}

Task<> CrossPromoEndgameManager::Open(float delay) {
    _isOpening = true;
    // Unscaled, so the delay runs on while game time stands still. The quiet moment is sought
    // afterwards, since one from before the delay may have passed.
    co_await Seconds(delay, ClockKind::Unscaled);
    co_await Until([] { return QuietMoment::IsNow(); });
    // Lowered before the window is loaded, so a failed load doesn't block later tries.
    _isOpening = false;
    const Ptr<SceneObject> window = Assets::Load<SceneObject>("UI/Promotion/Window");
    if (!window) co_return;
    PublisherSdk::SendEvent("crosspromo_endgame_shown", _config->id);
    _window = Scenes::ActiveContainer().Instantiate(*window)->Get<CrossPromoUI>();
    _window->OnDownload.Add(Bind<&CrossPromoEndgameManager::HandleClick>(this));
    _window->OnTalk.Add(Bind(this, [this] { _device.OpenLink(_data.discordUrl); }));
    _window->Show({.Title = _config->title,
                   .Description = _config->description,
                   .CloseButtonDelay = _data.showCloseButtonAfterTime,
                   .CanTalk = !_data.discordUrl.empty(),
                   .HoldsGame = false});
}

void CrossPromoEndgameManager::HandleClick() {
    PublisherSdk::SendEvent("crosspromo_endgame_clicked", _config->id);
    // The id goes into the link as well as into the event, so both name the same promotion.
    _device.OpenLink(PromoText::Link(_config->androidPromotedUrl, "CrossPromoEndgame", _config->id));
    _window->Hide();
}

}  // namespace game
