/*
 * Connects pick-ups to their model: one view reports the touch, and the others answer with what is
 * seen or paid. The trigger view calls Model->OnPickedUp, and the object, resource and token
 * views, subscribed to that same event, hide the thing and pay for it. The icon and glow views
 * follow other events of the model. The paying views don't need a flight player: without one, only
 * the flight is left out.
 */
#include "game/loot/PickUpViews.h"

#include "engine/drawing/HighlightEffect.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/rendering/highlight/HighlightController.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

DEFINE_REFLECTION(TriggerPickUpView, NoBase, _trigger)
REGISTER_TYPE(TriggerPickUpView);
DEFINE_REFLECTION(ObjectPickUpView, NoBase, _object, _pickedUpEffect)
REGISTER_TYPE(ObjectPickUpView);
DEFINE_REFLECTION(IconPickUpView, NoBase, _icon)
REGISTER_TYPE(IconPickUpView);
REGISTER_TYPE(ResourceCollectPickUpView);
REGISTER_TYPE(DrawTokenPickUpView);
DEFINE_REFLECTION(HighlightPickUpView, NoBase, _highlight)
REGISTER_TYPE(HighlightPickUpView);

void TriggerPickUpView::OnSubscribeEvents() {
    subscriptions.Add(_trigger->OnEnter, Bind<&TriggerPickUpView::PickUp>(this));
}
void TriggerPickUpView::PickUp() {
    // The flag is set before the event goes out, so a second entry, even one during the call,
    // finds it true and does nothing.
    if (!std::exchange(_isTriggered, true)) Model->OnPickedUp();
}

void ObjectPickUpView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnPickedUp, Bind<&ObjectPickUpView::Vanish>(this));
}
void ObjectPickUpView::Vanish() {
    if (_object) _object->SetActive(false);
    if (_pickedUpEffect) _pickedUpEffect->Play();
}

void IconPickUpView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnResourceChange, Bind<&IconPickUpView::Show>(this));
    // The resource may have been set before this subscription, and then no change would be
    // reported.
    Show();
}
void IconPickUpView::Show() {
    if (Model->Resource.Data) _icon->SetSprite(Model->Resource.Data->Icon);
}

void ResourceCollectPickUpView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnPickedUp, Bind<&ResourceCollectPickUpView::Collect>(this));
}
void ResourceCollectPickUpView::Collect() {
    const Ptr<ResourceData> resource = Model->Resource.Data;
    // Read before paying, because the flights carry running totals: from 10, a bundle of 3 is
    // stored at once as 13, and the icons take 11, 12 and 13 with them.
    const int before = _resources->GetResourceCount(resource);
    if (!_flights) return _resources->AddResource(resource, Model->Resource.Capacity);
    _resources->AddResourceSilent(resource, Model->Resource.Capacity);
    for (int i = 1; i <= Model->Resource.Capacity; ++i) {
        _flights->Play(resource, Owner().Transform().Position(), {}, before + i);
    }
}

void DrawTokenPickUpView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnPickedUp, Bind<&DrawTokenPickUpView::Collect>(this));
}
void DrawTokenPickUpView::Collect() {
    _currency->AddDrawTokenDefault(1, 0);
    if (!_flights) return;
    _flights->Play(_currency->SilverGachaKeysData()->Icon, ResourceCounterType::Keys, Owner().Transform().Position(),
                   1);
}

void HighlightPickUpView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnObserve, Bind<&HighlightPickUpView::Glow>(this));
}
void HighlightPickUpView::Glow() {
    // The last glow is handed over and the new one kept, so that OnUnsubscribeEvents has the
    // current one to kill.
    if (_highlight && _config) _glow = HighlightController::PlayObserveGlow(_highlight, _glow, _config->Config());
}

}  // namespace game
