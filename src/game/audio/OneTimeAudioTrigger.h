#pragma once

#include "game/audio/AudioData.h"

namespace game {

class ExtraObjectsSaveHandler;

/// Beside a trigger collider: sounds that are heard once in a save, when somebody comes in. Who stands there already
/// hears them as soon as the scene is ready.
class OneTimeAudioTrigger final : public Component {
public:
    struct AudioSourceEntry {
        Ref<AudioSource> Source;
        std::vector<Ptr<AudioData>> AudioDatas;  // one after the other
        DECLARE_REFLECTION(AudioSourceEntry)
    };

    void Construct(ExtraObjectsSaveHandler& extraObjectsSaveHandler, IMessagingService& messagingService);
    void PlayOnce();

    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void HandleSceneLoaded();
    Task<> PlaySequentialAsync(AudioSourceEntry entry);

    std::vector<AudioSourceEntry> _entries;
    std::string _saveKey = "OneTimeAudioTrigger_Default";
    Ref<ExtraObjectsSaveHandler> _extraObjectsSaveHandler;
    Ref<IMessagingService> _messagingService;
    bool _isSceneLoaded = false;
    int _activeTriggerContacts = 0;
    DECLARE_REFLECTION(OneTimeAudioTrigger)
};

}  // namespace game
