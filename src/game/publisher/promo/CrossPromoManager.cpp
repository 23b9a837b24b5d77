/*
 * Promotes other games one by one and pays gems for installing them. InitRoutine loads the list,
 * settles what was installed since the last run and starts UpdateRoutine. GetNextCrossPromo picks
 * the first game not yet known and moves _step from Fetching to Ready, or back to Waiting when its
 * clip fails; Off means that none is left. A click marks the game as known, and HandleReturn looks
 * for the install when she comes back, pays and moves on to the next.
 */
#include "game/publisher/promo/CrossPromoManager.h"

#include "engine/device/ApplicationInfo.h"
#include "engine/device/Device.h"
#include "engine/math/Text.h"
#include "engine/phone/IPhoneBridge.h"
#include "engine/scene/Scenes.h"
#include "game/device/IAppStatusService.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/promo/CrossPromoAttributions.h"
#include "game/publisher/promo/CrossPromoUI.h"
#include "game/publisher/promo/PromoFiles.h"
#include "game/publisher/promo/PromoText.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

namespace {

void Tell(const std::string& message) {
    if (PublisherSdk::debug) Log::Info("[CrossPromo] " + message);
}

}  // namespace

CrossPromoManager::CrossPromoManager(Services services) : _services(services) { InitRoutine().Forget(); }
CrossPromoManager::~CrossPromoManager() = default;

Task<> CrossPromoManager::InitRoutine() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    const std::string& text = PublisherTuning::remoteConfig.CrossPromoData;
    if (text.empty()) co_return;
    _data = PublisherRemoteUtility::GetRemote<CrossPromoData>(text, CustomLogger("[CrossPromo] "));
    // A player without adverts sees no promotion either, unless the configuration allows it.
    if (!_data.enabled || (PublisherSdk::IsNoAds() && !_data.allowWithNoAds)) co_return;

    _files = New<PromoFiles>(_services.Http, "crosspromo", "crosspromo_lastModified_");
    _files->SetEndpoint(_data.endpoint);
    if (co_await _files->LoadFile(_data.itemsConfigUrl, false)) {
        if (const auto items = co_await _files->ReadItems<CrossPromoItem>(_data.itemsConfigUrl)) _items = *items;
    }
    // The package is the key for installs and rewards, so an item without one can't be followed.
    // This very game would count as installed from the outset.
    std::erase_if(_items, [this](const CrossPromoItem& item) {
        return item.androidPackageName.empty() || item.androidPackageName == _services.Application.Identifier;
    });
    if (_items.empty()) co_return;
    co_await Until([] { return QuietMoment::HasBegun(); });  // gems may be due, and her progress must be there
    _attributions = New<CrossPromoAttributions>(_services.Saves);
    _attributions->Load();
    // Comes before a game is chosen: those found on the phone become known and are passed over,
    // and those clicked in an earlier run and installed since pay their gems now.
    for (const CrossPromoItem& item : _items) CheckInstalledApp(item);
    _step = Step::Waiting;
    // HandleReturn uses _attributions, so it is bound once they are loaded.
    _services.AppStatus.OnFocus.Add(Bind<&CrossPromoManager::HandleReturn>(this));
    UpdateRoutine().Forget();
    // The lower level counts, as the tile may come before the window: with 10 and 6, fetching
    // begins here from level 6. Below that, UpdateRoutine takes over.
    if (PublisherSdk::CurrentLevel() < std::min(_data.showAfterLevel, _data.showWindowedAfterLevel)) co_return;
    GetNextCrossPromo().Forget();
    if (_data.showAfterGameStart) ShowAfterStart().Forget();
}

Task<> CrossPromoManager::ShowAfterStart() {
    // If no clip arrives now, this goes on waiting and shows the one that a later quest brings.
    co_await Until([this] { return _step == Step::Ready; });
    co_await Seconds(PublisherSdk::IsNoAds() ? _data.delayAfterStartNoAds : _data.delayAfterStart);
    TryShowCrossPromo(true);
}

Task<> CrossPromoManager::GetNextCrossPromo() {
    const auto next = std::ranges::find_if(
        _items, [this](const CrossPromoItem& item) { return !_attributions->IsKnown(item.androidPackageName); });
    _current = next == _items.end() ? CrossPromoItem() : *next;
    _step = next == _items.end() ? Step::Off : Step::Fetching;
    OnItemChanged();
    if (_step == Step::Off) co_return;  // she has seen them all
    // A copy, because _current can change while the files load.
    const CrossPromoItem item = _current;
    co_await _files->LoadFile(item.icon, true);
    co_await _files->LoadFile(item.logo, true);
    const bool isHere = co_await _files->LoadFile(item.video, true);
    // Another call has chosen a different game meanwhile; _step belongs to that one now and must
    // be left alone.
    if (item.androidPackageName != _current.androidPackageName) co_return;
    // The clip alone decides: without icon or logo the game is still offered. Waiting lets
    // UpdateRoutine try again at the next quest.
    _step = isHere ? Step::Ready : Step::Waiting;
    OnItemChanged();
}

/// Each new quest is an occasion. The files are fetched one earlier.
Task<> CrossPromoManager::UpdateRoutine() {
    for (int level = PublisherSdk::CurrentLevel();;) {
        co_await Seconds(1);
        // The loop ends for good when all games are known or when she has bought freedom from
        // adverts.
        if (!IsAllowed()) co_return;
        const int present = PublisherSdk::CurrentLevel();
        if (present <= level) continue;
        level = present;
        // With levels 10 and 6 this holds from 5, so the files can be there when 6 is reached.
        const bool isNear = level >= std::min(_data.showAfterLevel, _data.showWindowedAfterLevel) - 1;
        if (_step == Step::Waiting && isNear) GetNextCrossPromo().Forget();
        // Without this wait, a clip still on its way would cost her this quest's offer. A failed
        // fetch ends the wait too.
        if (level >= _data.showAfterLevel) co_await Until([this] { return _step != Step::Fetching; });
        TryShowCrossPromo(false);
    }
}

bool CrossPromoManager::IsAllowed() const {
    return _step != Step::Off && (!PublisherSdk::IsNoAds() || _data.allowWithNoAds);
}

void CrossPromoManager::TryShowCrossPromo(bool isImmediate) {
    if (!IsAllowed()) return;
    const int above = PublisherSdk::CurrentLevel() - _data.showAfterLevel;
    if (above < 0) return Tell("Crosspromo is not ready (below minimum level).");
    const double now = Clock::Now(ClockKind::Game);
    const bool isNoAds = PublisherSdk::IsNoAds();
    if (_data.controlByLevel) {
        // With showAfterLevel 10 and a step of 3, the turns are 10, 13 and 16. A step of 0 means
        // level 10 alone, and is tested first because a remainder by 0 is undefined.
        const bool isTurn = _data.showLevelStep == 0 ? above == 0 : above % _data.showLevelStep == 0;
        if (!isTurn) return Tell("Crosspromo is not ready (level step).");
    } else if (now < _nextShowTime || now < (isNoAds ? _data.delayAfterStartNoAds : _data.delayAfterStart)) {
        return Tell("Crosspromo is not ready (time).");
    }
    if (_step != Step::Ready) return Tell("Crosspromo is not ready (video).");
    // Set after the clip is known to be ready, so a refusal above doesn't use up the time between
    // shows.
    _nextShowTime = now + (isNoAds ? _data.delayBetweenShowsNoAds : _data.delayBetweenShows);
    Show(isImmediate);
}

void CrossPromoManager::Show(bool isImmediate) {
    // _isOpening keeps a second call out during the waits in Open, and _window while one is on
    // screen.
    if (_step == Step::Ready && !_isOpening && !_window) Open(isImmediate ? 0 : _data.delayBeforeShow).Forget();
}

Task<> CrossPromoManager::Open(float delay) {
    _isOpening = true;
    co_await Seconds(delay, ClockKind::Unscaled);
    co_await Until([] { return QuietMoment::IsNow(); });
    _isOpening = false;
    // Both waits can be long: HandleReturn may have ended this offer, and a fetch may be under way
    // for the next.
    if (_step != Step::Ready || !IsAllowed()) co_return;  // she may have paid for no adverts meanwhile
    const Ptr<SceneObject> window = Assets::Load<SceneObject>("UI/Promotion/Window");
    if (!window) co_return;
    // Gems are promised only where an install can be noticed; elsewhere the window gets a reward
    // of 0.
    const bool isRewarded = _services.Phone.SeesInstalls() || PublisherSdk::debug;  // trials say what is installed
    PublisherSdk::SendEvent("crosspromo_shown", _current.androidPackageName);
    _window = Scenes::ActiveContainer().Instantiate(*window)->Get<CrossPromoUI>();
    _window->OnDownload.Add(Bind<&CrossPromoManager::HandleClick>(this));
    _window->Show({.Title = _current.title,
                   .Description = _current.description,
                   .Reward = isRewarded ? _current.reward : 0,
                   .Clip = _files->PlaceOf(_current.video),
                   .Logo = _files->PlaceOf(_current.logo),
                   .Icon = _files->PlaceOf(_current.icon),
                   .CloseButtonDelay = _data.showCloseButtonAfterTime});
}

void CrossPromoManager::HandleClick() {
    PublisherSdk::SendEvent("crosspromo_clicked", _current.androidPackageName);
    // Marked before the store opens. Were the game unknown when the install is found, it would
    // pass for one she had before and pay nothing.
    _attributions->AddClicked(_current.androidPackageName);
    _isAwaitingInstall = true;
    OpenStore();
}
void CrossPromoManager::OpenStore() {
    // A clip named fox_video gives the creative fox.
    const std::string creative = Text::ReplaceAll(PromoText::NameOfFile(_current.video), "_video", "");
    _services.Machine.OpenLink(PromoText::Link(_current.androidClickUrl, "CrossPromo", creative));
}

void CrossPromoManager::HandleReturn() {
    // Without an install the flag stays up, so she may come back several times before it is found.
    // _current remains the same game until then.
    if (!_isAwaitingInstall || !CheckInstalledApp(_current)) return;
    _isAwaitingInstall = false;
    // No longer Ready, so neither window nor tile offers the finished game in the half second
    // before the next is chosen.
    _step = Step::Waiting;
    if (_window) _window->CelebrateReward();
    After(0.5, Bind(this, [this] { GetNextCrossPromo().Forget(); }));
}

// Tells whether the game is on the phone, not whether it paid. An unknown one is noted without
// gems, a clicked one pays once, and one already paid changes nothing.
bool CrossPromoManager::CheckInstalledApp(const CrossPromoItem& item) {
    const std::string& package = item.androidPackageName;
    if (!_services.Phone.IsInstalled(package)) return false;
    if (!_attributions->IsKnown(package)) {
        _attributions->AddInstalled(package);
        Tell("App " + package + " already installed.");
    } else if (_attributions->IsRewardDue(package)) {
        PublisherSdk::SendEvent("crosspromo_rewarded", package);
        _attributions->GiveReward(package, item.reward);
    }
    return true;
}

// The pointer leads to _current, whose content changes with the next game: ask again after
// OnItemChanged and don't keep it.
const CrossPromoItem* CrossPromoManager::ItemForTile() const {
    const bool isShown = _step == Step::Ready && IsAllowed() && _data.windowedEnabled &&
                         PublisherSdk::CurrentLevel() >= _data.showWindowedAfterLevel;
    return isShown ? &_current : nullptr;
}

}  // namespace game
