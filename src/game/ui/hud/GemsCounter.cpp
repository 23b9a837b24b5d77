/*
 * Shows how much the player has of one resource and animates each change. Two messages lead here:
 * one brings a new value outright, the other tells of an addition and works out what to show from
 * the number shown and the number stored. Both end in the SetNumber with two values, which moves
 * _shown to the goal at once and lets the text run after it.
 */
#include "game/ui/hud/GemsCounter.h"

#include "game/config/GameConfig.h"
#include "game/economy/IBigNumberFormatter.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(GemsCounter, AttributeCounter, _resource, _icon, _updateDuration)
REGISTER_TYPE(GemsCounter);

void GemsCounter::Construct(IResourcesService& resources, IMessagingService& messages, IBigNumberFormatter& formatter) {
    _resources = &resources;
    _messages = &messages;
    _formatter = &formatter;
}

void GemsCounter::OnWake() {
    _icon->SetSprite(_resource->Icon);
    // Taken before subscribing, so the first message has a number to start from; OnStart writes it
    // without a bounce.
    _shown = _resources->GetResourceCount(_resource);
    _messages->Subscribe<ResourceValueUpdatedMessage>(Bind<&GemsCounter::Follow>(this), SubscriptionType::Permanent);
    _messages->Subscribe<ResourceAddedMessage>(Bind<&GemsCounter::CountLanded>(this), SubscriptionType::Permanent);
}
void GemsCounter::OnStart() { SetNumber(_shown); }
void GemsCounter::OnDestroy() {
    // Unsubscribing names the same method and object as subscribing did, and must happen before
    // the counter goes.
    _messages->Unsubscribe<ResourceValueUpdatedMessage>(Bind<&GemsCounter::Follow>(this));
    _messages->Unsubscribe<ResourceAddedMessage>(Bind<&GemsCounter::CountLanded>(this));
}

void GemsCounter::Follow(const ResourceValueUpdatedMessage& message) {
    // A suppressed update leaves _shown as it is, so the counter stays behind the stored amount
    // until another message moves it.
    if (message.ResourceId != _resource->ID || message.SuppressCounters) return;
    SetNumber(_shown, message.NewValue);
}
void GemsCounter::CountLanded(const ResourceAddedMessage& message) {
    if (message.Resource != _resource) return;
    SetNumber(_shown, message.CountAfter(_shown, _resources->GetResourceCount(_resource)));
}
void GemsCounter::SetNumber(int current) {
    _shown = current;
    _counter->SetText(_formatter->Format(current));
}
void GemsCounter::SetNumber(int previous, int current) {
    // Without a difference there is neither a bounce nor a run of the text.
    if (previous == current) return;
    // This is the goal and not what the text has reached: if 10 to 15 is still running when 20
    // comes, the next run goes from 15 to 20.
    _shown = current;
    const InGameConfig& config = GameConfig::Instance->UI->InGame;
    _bounceScaleCoef = config.CounterScalingCoef;
    PlayBounceAnimation(config.CounterScalingDuration);
    // The run is in fractions but the formatter gets whole numbers, so 12.6 is written as 13.
    _count.Animate(_counter, static_cast<float>(previous), static_cast<float>(current), _updateDuration,
                   Bind(this, [this](float value) { return _formatter->Format(RoundToInt(value)); }));
}

}  // namespace game
