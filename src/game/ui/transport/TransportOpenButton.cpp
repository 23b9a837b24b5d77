/*
 * Opens the transport's panel on a press and shows its button when the task helper calls
 * ShowButton. OnStart hands that callback to the helper, if there is a task provider. The
 * transport service remembers the unlocking, so the message goes out once, though the button can
 * be shown again later.
 */
#include "game/ui/transport/TransportOpenButton.h"

#include "game/home/stations/ITransportService.h"
#include "game/home/stations/TransportEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/transport/ITransportUpgradeUiService.h"

namespace game {

DEFINE_REFLECTION(TransportOpenButton, NoBase, _button, _activeAfterTask)
REGISTER_TYPE(TransportOpenButton);

void TransportOpenButton::OnWake() {
    _button->Subscribe(Bind(this, [this] { _services.Panel->Open(); }));
}

void TransportOpenButton::OnStart() {
    if (_services.Tasks) _activeAfterTask.Init(*_services.Tasks, Bind<&TransportOpenButton::ShowButton>(this));
}

void TransportOpenButton::ShowButton() {
    SetActiveWithAnimation(Ref<SceneObject>(_button->Owner()));
    if (_services.Transport->IsFutureButtonUnlocked()) return;
    // Set before publishing, so that a listener who asks already finds it unlocked.
    _services.Transport->SetFutureButtonUnlocked();
    _services.Messages->Publish(TransportEvents::OnFeatureUnlocked{});
}

}  // namespace game
