#pragma once

#include "engine/data/EventList.h"
#include "game/core/InputEvents.h"

namespace game {

class ICutscenesSaveHandler;

/// A place where the hero, the first time that she stands there with a gun, draws it and shows it to the player. It
/// never stops her on her way.
class WeaponPickedUpAction final : public Component {
public:
    static constexpr const char* CutsceneId = "WeaponPickedUp";

    void Construct(ICutscenesSaveHandler& cutscenesSaveHandler, Ref<PlayerCharacterController> character);

    void OnWake() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;
    void FillUnset() override;
    DECLARE_REFLECTION(WeaponPickedUpAction)

private:
    bool CanShowIt() const;
    Task<> RunEventAsync();

    // Seconds
    float _eventStartDelay = 0;         // that she has stood still, before she turns
    float _eventRemoveWeaponDelay = 0;  // in which she shows it
    float _eventCompleteDelay = 0;      // after she has put it away
    EventList _eventOnEnd;
    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ref<PlayerCharacterController> _character;
    ICutscenesSaveHandler* _cutscenesSaveHandler = nullptr;
    HeroControl _control{"the first gun"};
    bool _isThere = false;
    bool _isPlaying = false;
    float _standsSince = 0;
};

}  // namespace game
