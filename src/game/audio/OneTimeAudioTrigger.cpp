/*
 * Plays its sounds once for each save key, when a collider is inside and the scene has loaded,
 * whichever comes last. Both OnTriggerEnter and HandleSceneLoaded lead to PlayOnce, which marks
 * the key as saved before it starts one sequence for each entry.
 */
#include "game/audio/OneTimeAudioTrigger.h"

#include "engine/audio/AudioSource.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ExtraObjectsSaveHandler.h"

namespace game {

DEFINE_REFLECTION(OneTimeAudioTrigger::AudioSourceEntry, NoBase, Source, AudioDatas)
DEFINE_REFLECTION(OneTimeAudioTrigger, NoBase, _entries, _saveKey)
REGISTER_TYPE(OneTimeAudioTrigger);

void OneTimeAudioTrigger::Construct(ExtraObjectsSaveHandler& extraObjectsSaveHandler,
                                    IMessagingService& messagingService) {
    _extraObjectsSaveHandler = extraObjectsSaveHandler;
    _messagingService = messagingService;
}

void OneTimeAudioTrigger::OnStart() {
    _messagingService->Subscribe<SceneLoadedMessage>(Bind<&OneTimeAudioTrigger::HandleSceneLoaded>(this),
                                                     SubscriptionType::Disposable);
}

void OneTimeAudioTrigger::OnTriggerEnter(Collider&) {
    // Counted before the scene is loaded, too, so that HandleSceneLoaded knows whether somebody is
    // still inside.
    ++_activeTriggerContacts;
    if (_isSceneLoaded) PlayOnce();
}
void OneTimeAudioTrigger::OnTriggerExit(Collider&) { --_activeTriggerContacts; }

void OneTimeAudioTrigger::HandleSceneLoaded() {
    _isSceneLoaded = true;
    if (_activeTriggerContacts > 0) PlayOnce();
}

void OneTimeAudioTrigger::PlayOnce() {
    if (_extraObjectsSaveHandler->IsSaved(_saveKey)) return;
    _extraObjectsSaveHandler->SaveObject(_saveKey);
    // The sequences run side by side, and none is waited for.
    for (const AudioSourceEntry& entry : _entries) PlaySequentialAsync(entry).Forget();
}

// The entry is a copy, as the sequence goes on after PlayOnce has returned.
Task<> OneTimeAudioTrigger::PlaySequentialAsync(AudioSourceEntry entry) {
    for (const Ptr<AudioData>& data : entry.AudioDatas) {
        // Asked anew for each sound, since the source may have gone during the wait.
        if (!entry.Source) co_return;
        if (!data || !data->AudioClip) continue;
        entry.Source->Settings().Pitch = data->GetPitch();
        entry.Source->PlayOneShot(data->AudioClip, data->Volume);
        co_await Seconds(data->ClipDuration());
    }
}

}  // namespace game
