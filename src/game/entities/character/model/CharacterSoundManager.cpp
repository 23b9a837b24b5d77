/*
 * Plays a character's next speech clip through the sound handler and drops requests that follow
 * the last played one too closely.
 */
#include "game/entities/character/model/CharacterSoundManager.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"

namespace game {

namespace {
constexpr float LeastPause = 1;
}

void CharacterSoundManager::PlaySpeak() {
    const float now = Clock::Time();
    if (!_soundHandler || now - _lastSpeakTime < LeastPause) return;
    // Refused requests don't get this far, so they never lengthen the pause.
    _lastSpeakTime = now;
    const CharactersUniqSound& sounds = GameConfig::Instance->Sounds->CharactersUniqSound;
    _soundHandler->PlayGeneral(sounds.CharactersSoundGroup.SpeakClips.GetNextClip());
}

}  // namespace game
