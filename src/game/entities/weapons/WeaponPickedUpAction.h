#pragma once

#include "engine/data/EventList.h"
#include "game/core/InputEvents.h"

namespace game {

class ICutscenesSaveHandler;

/// A place where the hero, the first time that she comes with a gun, draws it and shows it to the player.
class WeaponPickedUpAction final : public Component {
public:
    static constexpr const char* CutsceneId = "WeaponPickedUp";

    void Construct(ICutscenesSaveHandler& cutscenesSaveHandler, Ref<PlayerCharacterController> character);

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void FillUnset() override;
    DECLARE_REFLECTION(WeaponPickedUpAction)

private:
    void Apply();
    Task<> RunEventAsync();

    // Seconds
    float _eventStartDelay = 0;         // before she turns
    float _eventRemoveWeaponDelay = 0;  // in which she shows it
    float _eventCompleteDelay = 0;      // after she has put it away
    EventList _eventOnEnd;
    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ref<PlayerCharacterController> _character;
    ICutscenesSaveHandler* _cutscenesSaveHandler = nullptr;
    HeroControl _control{"the first gun"};
    bool _isPlaying = false;
};

}  // namespace game
