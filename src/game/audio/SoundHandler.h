#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

namespace engine {
class AudioClip;
}

namespace game {

class AudioData;
enum class ResourceCollectMaterial;

/// Plays sounds by their role. Without a clip it is silent.
class SoundHandler : public Object {
public:
    /// Without a sound of its own the button gets that of all buttons.
    virtual void PlayButton(const Ptr<AudioData>& /*overrideAudio*/ = {}) {}
    virtual void PlayUI(const Ptr<AudioData>&) {}
    /// The player wanted something that can't be done now.
    virtual void PlayBlockedAction() {}
    virtual void PlayGeneral(const Ptr<AudioClip>&) {}
    virtual void PlayGeneral(const Ptr<AudioData>&) {}
    // Of icons that fly.
    virtual void GemSound() {}
    virtual void PlayResourceCollect(ResourceCollectMaterial /*material*/ = {}) {}
    virtual void PlayResourceLandTick() {}
    virtual void PlayResource(const Ptr<AudioClip>&) {}
    virtual void PlayMonkeyDeath(const Ptr<AudioData>&) {}
    virtual void PlayCameraMove() {}
    virtual void PlayCharacterStep(const Ptr<AudioClip>&, Vector3 /*position*/, bool /*isPlayer*/) {}
    virtual void PlayShoot(const Ptr<AudioData>&, Vector3 /*position*/) {}
    virtual void PlaySquadShoot(const Ptr<AudioData>&, Vector3 /*position*/) {}
    virtual void PlayEnemyShoot(const Ptr<AudioData>&, Vector3 /*position*/) {}
    virtual void PlayPlayerMeleeWeaponHitBody(const Ptr<AudioData>&, Vector3 /*position*/) {}
    virtual void PlaySquadMeleeWeaponHitBody(const Ptr<AudioData>&, Vector3 /*position*/) {}
    virtual void PlayEnemyMeleeWeaponHitBody(const Ptr<AudioData>&, Vector3 /*position*/) {}
};

}  // namespace game
