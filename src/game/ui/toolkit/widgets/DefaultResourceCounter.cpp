/*
 * Shows a resource with a plain count or a stock against a need, and answers taps on its button.
 * SetStock writes both numbers and derives the completed state, which switches the two groups of
 * objects and the text colour and later decides what a tap does. SetCount changes only the text,
 * so the completed state from before stays.
 */
#include "game/ui/toolkit/widgets/DefaultResourceCounter.h"

#include "game/economy/resources/ResourceData.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(DefaultResourceCounter, NoBase, _icon, _text, _button, _clickPreset, _uncompletedColor,
                  _completedColor, _enabledOnProgress, _enabledOnComplete)
REGISTER_TYPE(DefaultResourceCounter);

void DefaultResourceCounter::OnWake() { _button->Subscribe(Bind<&DefaultResourceCounter::Explain>(this)); }

void DefaultResourceCounter::Activate() { Owner().SetActive(true); }
void DefaultResourceCounter::Deactivate() { Owner().SetActive(false); }

void DefaultResourceCounter::SetResource(const Ptr<ResourceData>& resource) {
    if (resource == _resource) return;
    _resource = resource;
    _icon->SetSprite(resource->Icon);
}
void DefaultResourceCounter::SetCount(int count) { _text->SetText(std::to_string(count)); }
void DefaultResourceCounter::SetStock(int has, int needed) {
    _text->SetText(Format("{0}/{1}", has, needed));
    // Having exactly enough counts: 13 of 13 is complete, 7 of 13 is not.
    SetCompleted(has >= needed);
}
void DefaultResourceCounter::SetCompleted(bool isCompleted) {
    _isCompleted = isCompleted;
    for (const Ref<SceneObject>& part : _enabledOnProgress) part->SetActive(!isCompleted);
    for (const Ref<SceneObject>& part : _enabledOnComplete) part->SetActive(isCompleted);
    _text->SetColor(isCompleted ? _completedColor : _uncompletedColor);
}

void DefaultResourceCounter::Explain() {
    // The pulse answers every tap; the hint and the search message need a resource that is still
    // short.
    _pulser.Pulse(_clickPreset);
    if (_isCompleted || !_resource) return;
    _informer->ShowNoResource(_resource);
    _messages->Publish(SearchResourceMessage{.Resource = _resource});
}

}  // namespace game
