/*
 * Moves a door with one clip, played forwards when the player enters the trigger and backwards
 * when she leaves. OnEnable subscribes and OnDisable drops both subscriptions, so a disabled door
 * doesn't react.
 */
#include "engine/animation/ClipPlayer.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/interaction/PlayerInteractionTrigger.h"

namespace game {

/// A door that opens as she comes and closes behind her. A half-open one turns back from where it is.
class SimpleDoorAnimationTrigger final : public Component {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = std::move(soundHandler); }

    void OnEnable() override {
        _subscriptions.Add(_trigger->OnEnter,
                           Bind(this, [this] { Move(1, GameConfig::Instance->Sounds->DoorsOpenSound); }));
        _subscriptions.Add(_trigger->OnExit,
                           Bind(this, [this] { Move(-1, GameConfig::Instance->Sounds->DoorsCloseSound); }));
        // Comes after the subscriptions, so that an entry it reports already finds the handler
        // that opens the door.
        _trigger->TryEnter();
    }
    void OnDisable() override { _subscriptions.Clear(); }

private:
    void Move(float direction, const Ptr<AudioData>& sound) {
        if (ClipState* door = _animation ? _animation->FirstState() : nullptr) {
            // Only the speed's sign changes and the clip's time is left alone: a door opened to
            // 0.4 goes back from 0.4.
            door->Speed = direction;
            _animation->Play();
        }
        if (_soundHandler) _soundHandler->PlayGeneralAtPosition(sound, Owner().Transform().Position());
    }

    Optional<ClipPlayer> _animation;
    Ref<PlayerInteractionTrigger> _trigger;
    Ref<SoundHandler> _soundHandler;
    Subscriptions _subscriptions;

public:
    REFLECT(SimpleDoorAnimationTrigger, _animation, _trigger)
};
REGISTER_TYPE(SimpleDoorAnimationTrigger);

}  // namespace game
