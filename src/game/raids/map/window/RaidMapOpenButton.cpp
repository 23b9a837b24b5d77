/*
 * Opens the raid map on a press, or by itself once the scene has loaded, if the raid session asked
 * for that. In the second case the curtain is held until the map reports that it is open, its
 * opening task ends or the button is destroyed.
 */
#include "game/raids/map/window/RaidMapOpenButton.h"

#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/scenes/SceneLoadingGates.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(RaidMapOpenButton, NoBase, _button, _activeAfterTask)
REGISTER_TYPE(RaidMapOpenButton);

void RaidMapOpenButton::OnWake() {
    _button->Subscribe(Bind(this, [this] {
        _services.Lessons->OnOpenButtonClicked();
        _services.Map->OpenAsync().Forget();
    }));
}

void RaidMapOpenButton::OnStart() {
    if (_services.Tasks) _activeAfterTask.Init(*_services.Tasks, Bind<&RaidMapOpenButton::ShowButton>(this));
    // The request is consumed only when the button is unlocked; otherwise it is left untouched.
    if (!_services.Map->IsFutureButtonUnlocked() || !_services.Raids->TryConsumeOpenRaidMapOnReturnRequest()) return;
    _return.Hear<SceneLoadedMessage>(*_services.Messages, Bind(this, [this] { Reopen().Forget(); }));
}

void RaidMapOpenButton::OnDestroy() {
    _activeAfterTask.Dispose();
    ReleaseCurtain();
}

void RaidMapOpenButton::ShowButton() {
    SetActiveWithAnimation(Ref<SceneObject>(_button->Owner()));
    if (_services.Map->IsFutureButtonUnlocked()) return;
    // Set before the message goes out, so whoever hears it already finds the button unlocked.
    _services.Map->SetFutureButtonUnlocked();
    _services.Messages->Publish(RaidMapEvents::OnFeatureUnlocked{});
}

Task<> RaidMapOpenButton::Reopen() {
    // Ends the wait for the scene, so a later load does not open the map again.
    _return.Clear();
    _services.Curtain->Hold();
    _holdsCurtain = true;
    _return.Add(_services.Lessons->OnMapOpened, Bind<&RaidMapOpenButton::ReleaseCurtain>(this));
    _services.Lessons->ReportMapOpenRequestedAfterRaidReturn();
    co_await _services.Map->OpenAsync();
    ReleaseCurtain();  // whatever became of it
}

void RaidMapOpenButton::ReleaseCurtain() {
    // Several paths lead here; the flag lets only the first one after a hold release the curtain.
    if (std::exchange(_holdsCurtain, false)) _services.Curtain->Release();
}

}  // namespace game
