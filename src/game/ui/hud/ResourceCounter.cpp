#include "game/ui/hud/ResourceCounter.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/graphics/Image.h"
#include "engine/interface/text/Label.h"
#include "engine/objects/SceneObject.h"
#include "game/economy/IBigNumberFormatter.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"

namespace game {

DEFINE_REFLECTION(ResourceCounter, AttributeCounter, AS(_resource, "Resource"), AS(_icon, "Icon"))
REGISTER_TYPE(ResourceCounter);

void ResourceCounter::Construct(IResourcesService& resources, IMessagingService& messages,
                                IBigNumberFormatter& formatter) {
    _resources = &resources;
    _messages = &messages;
    _formatter = &formatter;
}

void ResourceCounter::OnWake() {
    _icon->SetSprite(_resource->Icon);
    _shown = _resources->GetResourceCount(_resource);
    _messages->Subscribe<ResourceValueUpdatedMessage>(Bind<&ResourceCounter::Follow>(this),
                                                      SubscriptionType::Permanent);
    _messages->Subscribe<ResourceAddedMessage>(Bind<&ResourceCounter::CountLanded>(this), SubscriptionType::Permanent);
}
void ResourceCounter::OnStart() { SetNumber(_shown); }
void ResourceCounter::OnDestroy() {
    _messages->Unsubscribe<ResourceValueUpdatedMessage>(Bind<&ResourceCounter::Follow>(this));
    _messages->Unsubscribe<ResourceAddedMessage>(Bind<&ResourceCounter::CountLanded>(this));
}

void ResourceCounter::Follow(const ResourceValueUpdatedMessage& message) {
    if (message.ResourceId != _resource->ID || message.SuppressCounters) return;
    SetNumber(_shown, message.NewValue);
}
void ResourceCounter::CountLanded(const ResourceAddedMessage& message) {
    if (message.Resource == _resource) SetNumber(_shown, message.NewValue);
}
std::string ResourceCounter::Text(int number) const { return _formatter->Format(number); }
void ResourceCounter::SetNumber(int current) {
    _shown = current;
    _counter->SetText(Text(current));
    Owner().SetActive(current > 0 || !_resource->IsHideableInUI);
}
void ResourceCounter::SetNumber(int previous, int current) {
    SetNumber(current);
    if (current > previous) PlayBounceAnimation(0.1f);
}

}  // namespace game
