/*
 * Shows the stored number at once when enabled, then rolls to each new one and swells at the end.
 * _target is where the roll is going, while Count() is what the label shows on the way, so new
 * amounts are reckoned and compared with _target.
 */
#include "game/ui/hud/SimpleResourceCounter.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"

namespace game {

REGISTER_TYPE(SimpleResourceCounter);

void SimpleResourceCounter::Construct(IResourcesService& resources, IMessagingService& messages) {
    _resources = &resources;
    _messages = &messages;
}

void SimpleResourceCounter::OnEnable() {
    SetResource(_resource);
    // Sets the target too, or the first message would be measured against an old one.
    SetNumber(_target = _resources->GetResourceCount(_resource));
    _subscriptions.Hear<ResourceValueUpdatedMessage>(*_messages,
                                                     Bind(this, [this](const ResourceValueUpdatedMessage& message) {
                                                         if (!message.SuppressCounters)
                                                             Follow(message.ResourceId, message.NewValue);
                                                     }));
    _subscriptions.Hear<ResourceAddedMessage>(*_messages, Bind(this, [this](const ResourceAddedMessage& message) {
        // Messages about other resources come here as well; Follow drops them by their id.
        Follow(message.Resource->ID, message.CountAfter(_target, _resources->GetResourceCount(_resource)));
    }));
}
void SimpleResourceCounter::OnDisable() {
    _subscriptions.Clear();
    // The number may stop halfway, which OnEnable puts right from the store.
    _counterChange.Kill();
}

void SimpleResourceCounter::Follow(int id, int value) {
    // A second message with the same value mustn't start the roll again.
    if (id != _resource->ID || value == _target) return;
    _target = value;
    _counterChange.Kill(true);
    _counterChange = Tween::Value(Count(), value, _updateDuration, Bind<&ResourceCounter::SetNumber>(this))
                         .SetEase(_updateCurve)
                         .SetUnscaled()
                         .OnComplete(Bind<&ResourceCounter::PlayBounceAnimation>(this));
}

}  // namespace game
