/*
 * Takes the player from the camp to the map and back, one way at a time. OpenAsync and CloseAsync
 * keep calls apart by _isOpen and _isBusy and catch what is thrown, while ComeIn and GoOut hold
 * the steps themselves. SwitchOff ends a close as well as an opening that failed. The close button
 * and a chosen power source both lead to CloseAsync.
 */
#include "game/raids/map/RaidMapService.h"

#include "engine/drawing/RenderSettings.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/IRaidLootExtractionService.h"
#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/raids/map/RaidMapElementsController.h"
#include "game/raids/map/RaidMapSaveHandler.h"
#include "game/raids/map/RaidMapSystemLogger.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"
#include "game/raids/map/planet/RaidMapTransitionController.h"
#include "game/raids/map/window/RaidMapUiView.h"
#include "game/raids/map/window/RaidMapWindowView.h"
#include "game/scenes/ISceneCurtain.h"
#include "game/ui/states/UISMController.h"

namespace game {

RaidMapService::RaidMapService(Services services) : _services(std::move(services)) {
    _subscriptions.Add(_services.Window->Ui().ClosePressed, Bind(this, [this] { CloseAsync({}).Forget(); }));
    _subscriptions.Hear<GetPowerSourceSelectedMessage>(_services.Messages,
                                                       Bind(this, [this] { CloseAsync({}).Forget(); }));
}

bool RaidMapService::IsFutureButtonUnlocked() const { return _services.Save.IsFutureButtonUnlocked(); }
void RaidMapService::SetFutureButtonUnlocked() { _services.Save.SetFutureButtonUnlocked(); }

Task<> RaidMapService::OpenAsync(CancelToken token, Delegate<std::string()> raidId) {
    // A refused call just ends, without an error, so a caller has to look at IsOpen afterwards, as
    // ResourceRaidNavigator does.
    if (_isOpen || _isBusy || _services.Screens->CurrentState() != UIType::InGame) co_return;
    _isBusy = true;
    // Has to be read before ComeIn turns the fog off, because SwitchOff puts this value back.
    _hadFog = RenderSettings::Current().Fog;
    bool isThere = false;
    try {
        co_await ComeIn(token, raidId);
        isThere = true;
    } catch (const Canceled&) {
    } catch (const std::exception& exception) {
        RaidMapSystemLogger::Exception(Ref<Object>(this), exception);
    }
    _isBusy = false;
    // ComeIn may fail after it has set _isOpen; this takes that back too.
    if (!isThere) SwitchOff();
}

Task<> RaidMapService::ComeIn(CancelToken token, Delegate<std::string()> raidId) {
    RaidMapWindowView& window = *_services.Window;
    window.Ui().CoverWithCamp();  // while its camera is on
    RenderSettings::Current().Fog = false;
    _services.Screens->OpenRaidMapUI();
    window.SetMapVisible(true);
    window.Ui().FadeInteraction(false, true);
    window.Elements().Refresh();
    window.Planet().SetInputEnabled(false);
    window.Planet().SnapToRest();
    // The raid is asked for only now, after the elements were refreshed. Without a delegate or a
    // place, the planet stays as SnapToRest left it.
    if (const Ref<Transform> asked = raidId ? _services.Raids.PlaceOf(raidId()) : nullptr)
        window.Planet().SnapTo(asked);
    window.Ui().RefreshPlanetProgress(_services.Raids.CompletedPointCount(), _services.Raids.TotalPointCount());
    if (!_services.Save.IsFirstVisitCompleted() && !_services.Curtain.HidesHero()) {
        // Noted before the selection is shown, so a cancel in the middle of it doesn't bring it up
        // again. While the curtain hides the hero the whole step is left to a later opening.
        _services.Save.SetFirstVisitCompleted();
        co_await window.Ui().ShowPlanetSelectionAsync(token);
    }
    window.Flight().PrepareOpenPose(_services.Raids.TryGetActiveOpenTowerDefenseAnchor());
    co_await NextFrame().With(token);
    window.Ui().AnimateBlurInAsync(token).Forget();
    co_await window.Flight().PlayOpenAsync(token);
    // The map counts as open from here, but _isBusy still turns CloseAsync away until the last
    // step below is done.
    _isOpen = true;
    _services.Lessons.OnMapOpened();

    // What is new opens before her eyes.
    if (_services.Curtain.HidesHero()) co_await Until([this] { return !_services.Curtain.HidesHero(); }).With(token);
    window.Elements().RevealPendingChanges();
    window.Planet().SetInputEnabled(true);
    window.Ui().FadeInteraction(true, false);
    window.Ui().ShowWayOut();
}

Task<> RaidMapService::CloseAsync(CancelToken token) {
    if (!_isOpen || _isBusy || _services.Extraction.IsOpen()) co_return;
    _isBusy = true;
    try {
        co_await GoOut(token);
    } catch (const Canceled&) {
    } catch (const std::exception& exception) {
        RaidMapSystemLogger::Exception(Ref<Object>(this), exception);
    }
    _isBusy = false;
    // Also reached after a cancel or an error, so a flight that breaks off doesn't leave the map
    // on the screen.
    SwitchOff();
}

Task<> RaidMapService::GoOut(CancelToken token) {
    RaidMapWindowView& window = *_services.Window;
    window.Planet().SetInputEnabled(false);
    window.Ui().FadeInteraction(false, false);
    std::vector<Task<>> ways;
    ways.push_back(window.Flight().PlayCloseAsync(token));
    // The blur gets the length of the flight's blend and runs beside it. The map is switched off
    // only once both have ended.
    ways.push_back(window.Ui().AnimateBlurOutAsync(window.Flight().CloseBlendDuration(), token));
    co_await WhenAll(std::move(ways));
}

void RaidMapService::SwitchOff() {
    _isOpen = false;
    if (!_services.Window || !_services.Screens) return;  // the whole scene goes
    _services.Window->SetMapVisible(false);
    RenderSettings::Current().Fog = _hadFog;
    _services.Screens->CloseRaidMapUI();
    _services.Messages.Publish(GetPowerOverlayDismissedMessage{});
}

}  // namespace game
