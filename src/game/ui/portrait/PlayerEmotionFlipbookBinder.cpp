/*
 * Turns the character's events, the dialogue player's events and the frame ticks into clips for a
 * UIFlipbookAnimator. Handlers set the flags for idling, talking, a blow's face and an ambient
 * clip; Choose then picks the lasting clip from them. Blows and ambient clips are played directly,
 * and EndTransient leads back to Choose. Tick counts down to the next blink or idle action only
 * while none of the other states holds.
 */
#include "game/entities/character/model/CharacterModel.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/story/dialogues/DialoguePlayerService.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/ui/portrait/UIFlipbookAnimator.h"

namespace game {
namespace {

using Clip = PlayerEmotionClipId;

/// Shows in the hero's portrait how she is. A blow, given or taken, comes before what she says, that before standing
/// and walking, and only while nothing at all goes on she blinks and looks around.
class PlayerEmotionFlipbookBinder final : public Component {
public:
    struct Services : Dependencies {
        Ref<PlayerCharacterController> Player;
        IMessagingService& Messages;
        IDialoguePlayerService& DialoguePlayer;
        IDialogueService& Dialogues;
    };
    void Construct(Services services) { _services.emplace(services); }

    void OnStart() override {
        CharacterModel& model = _services->Player->Model();
        // The events tell only of changes, so the state at the start is read from the model.
        _isIdle = !model.IsMotion;
        using Self = PlayerEmotionFlipbookBinder;
        _subscriptions.Add(model.OnStartMove, Bind<&Self::HandleStart>(this));
        _subscriptions.Add(model.OnStopMove, Bind<&Self::HandleStop>(this));
        _subscriptions.Add(model.OnLootableDamaged, Bind<&Self::HandleLootHit>(this));
        _subscriptions.Add(model.OnDamaged, Bind<&Self::HandleDamage>(this));
        _subscriptions.Add(model.OnLootHitOver, Bind<&Self::EndTransient>(this));
        _subscriptions.Add(model.OnDamagedOver, Bind<&Self::EndTransient>(this));
        _subscriptions.Add(_services->DialoguePlayer.OnDialogueStartsPlaying, Bind<&Self::HandleLine>(this));
        _subscriptions.Add(_services->DialoguePlayer.OnReplicaFinishedPlaying, Bind<&Self::EndTalk>(this));
        _subscriptions.Add(_flipbookAnimator->ClipCompleted, Bind<&Self::HandleClipEnd>(this));
        _subscriptions.Hear<TickData>(_services->Messages, Bind<&Self::Tick>(this));
        // Both times begin at 0; without a draw the first idle tick would play an idle action at
        // once.
        DrawBlink();
        DrawIdleAction();
        Choose();
    }

private:
    void Choose() {
        // A blow's face isn't interrupted here. Talk or its end only changes the flag meanwhile,
        // and takes effect when EndTransient chooses again.
        if (_isTransientEmotionActive) return;
        _flipbookAnimator->PlayClip(_isTalkActive ? Clip::Talk : _isIdle ? Clip::Idle : Clip::Moving);
    }

    void HandleStart() {
        _isIdle = false;
        // Setting off, like stopping, also cuts short the face of a blow that is still playing.
        EndTransient();
    }
    void HandleStop() {
        _isIdle = true;
        // Fresh times, so that what was left from the last stand doesn't make her blink the moment
        // she stops.
        DrawBlink();
        DrawIdleAction();
        EndTransient();
    }
    void HandleLootHit() { PlayTransient(Clip::LootHit); }
    void HandleDamage() { PlayTransient(Clip::Damaged); }
    void PlayTransient(Clip clip) {
        _isTransientEmotionActive = true;
        _isAmbientClipActive = false;
        _flipbookAnimator->PlayClip(clip);
    }
    void EndTransient() {
        _isTransientEmotionActive = _isAmbientClipActive = false;
        Choose();
    }

    void HandleLine() {
        const bool isHers = _services->DialoguePlayer.CurrentSpeakerType() == DialogueSpeakerType::Player;
        if (!isHers) return EndTalk();  // hers may have been cut short
        _isTalkActive = true;
        _isAmbientClipActive = false;
        Choose();
    }
    void EndTalk() {
        // Without a talk to end nothing is chosen anew; otherwise someone else's line would
        // replace a running blink with the idle clip.
        if (!std::exchange(_isTalkActive, false)) return;
        Choose();
    }

    void Tick(const TickData& tick) {
        if (_isTalkActive && !_services->Dialogues.IsTalking()) EndTalk();  // nobody tells of a talk that was hidden
        // The times stand still while she moves, talks, shows a blow or plays an ambient clip.
        if (!_isIdle || _isTransientEmotionActive || _isTalkActive || _isAmbientClipActive) return;
        _blinkTimeLeft -= tick.UnscaledDelta;
        _idleActionTimeLeft -= tick.UnscaledDelta;
        // If both are due the idle action goes first. The blink time stays at or below 0, so the
        // blink follows on the first idle tick after it, unless she has moved in between.
        if (_idleActionTimeLeft <= 0) {
            PlayAmbient(Clip::IdleAction);
            DrawIdleAction();
        } else if (_blinkTimeLeft <= 0) {
            PlayAmbient(Clip::Blink);
            DrawBlink();
        }
    }
    // The flag is cleared by the clip's end, so Blink and IdleAction must exist in the animator
    // and must not loop. Otherwise no further ambient clip comes until she moves, is in a blow or
    // speaks.
    void PlayAmbient(Clip clip) {
        _isAmbientClipActive = true;
        _flipbookAnimator->PlayClip(clip);
    }
    /// Also of a blow's face: the blow that breaks its thing has no other end.
    void HandleClipEnd(Clip clip) {
        // Idle, Moving and Talk are what Choose itself picks, so their end leads nowhere else.
        const bool isPassing = clip != Clip::Idle && clip != Clip::Moving && clip != Clip::Talk;
        if (isPassing) EndTransient();
    }

    void DrawBlink() { _blinkTimeLeft = Random::Shared().Range(2.f, 4.f); }
    void DrawIdleAction() { _idleActionTimeLeft = Random::Shared().Range(5.f, 8.f); }

    Ref<UIFlipbookAnimator> _flipbookAnimator;
    std::optional<Services> _services;
    Subscriptions _subscriptions;
    float _blinkTimeLeft = 0;
    float _idleActionTimeLeft = 0;
    bool _isIdle = true;
    bool _isTransientEmotionActive = false;
    bool _isTalkActive = false;
    bool _isAmbientClipActive = false;
    REFLECT(PlayerEmotionFlipbookBinder, _flipbookAnimator)
};
REGISTER_TYPE(PlayerEmotionFlipbookBinder);

}  // namespace
}  // namespace game
