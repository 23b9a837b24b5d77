#pragma once

namespace game {

/// A character's voice.
class CharacterSoundManager final : public Object {
public:
    explicit CharacterSoundManager(Ref<SoundHandler> soundHandler) : _soundHandler(std::move(soundHandler)) {}
    /// The next of its words; at most one a second.
    void PlaySpeak();

private:
    Ref<SoundHandler> _soundHandler;
    float _lastSpeakTime = 0;
};

}  // namespace game
