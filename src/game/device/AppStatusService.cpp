/*
 * Turns the engine's focus and pause notices into one answer, whether the app is at focus, and
 * raises an event when that answer changes. A bridge component on its own lasting object passes
 * the notices on, and Dispose removes that object.
 */
#include "game/device/AppStatusService.h"

#include "engine/scene/Scenes.h"

namespace game {

REGISTER_TYPE(AppStatusServiceInstaller);

namespace {

class AppStatusBridge final : public Component {
public:
    void OnFocus(bool hasFocus) override { ChangeListener->OnFocusChanged(hasFocus); }
    void OnPause(bool isPaused) override { ChangeListener->OnPauseChanged(isPaused); }
    Ref<IChangeListener> ChangeListener;
};

}  // namespace

BaseAppStatusService::BaseAppStatusService(std::string bridgeName) : _bridge(CreateObject(std::move(bridgeName))) {
    Scenes::KeepAcrossLoads(*_bridge);
    _bridge->Add<AppStatusBridge>()->ChangeListener = Ref<IChangeListener>(this);
}

void BaseAppStatusService::Dispose() {
    if (_bridge) Destroy(_bridge);
}

void BaseAppStatusService::OnFocusChanged(bool hasFocus) {
    _isFocus = hasFocus;
    UpdateAppState();
}

void MobileAppStatusService::OnPauseChanged(bool pauseStatus) {
    _isPause = pauseStatus;
    UpdateAppState();
}

void BaseAppStatusService::UpdateAppState() {
    const bool isAtFocus = IsFocus();
    // Leaving often brings two notices: lost focus raises OnUnfocus, and the pause after it
    // changes nothing, so it stays silent. On return, OnFocus waits until both are undone.
    if (std::exchange(_isAppAtFocus, isAtFocus) == isAtFocus) return;
    isAtFocus ? OnFocus() : OnUnfocus();
}

void AppStatusServiceInstaller::Install(Container& container) {
    container.Bind<IAppStatusService>().To<MobileAppStatusService>().Eager();
}

}  // namespace game
