/*
 * Plays one dialogue line at a time through one of two widgets, the hero's or the one for
 * everybody else. Before a line starts, its place is chosen: a bubble over the speaker if that can
 * be seen and has room, else the radio box. Tracking repeats this choice while the line plays and
 * reports changes. Listeners hear when a line starts, changes its place and finishes; a stopped
 * line gets no finish event.
 */
#include "game/story/dialogues/DialoguePlayerService.h"

#include "engine/interface/Canvas.h"
#include "game/story/dialogues/DialogueActor.h"
#include "game/story/dialogues/DialogueObject.h"

namespace game {

DEFINE_REFLECTION(DialoguePlayerService, NoBase, _npcPlayer, _heroPlayer, _radioBorder, _playerActors, _replicaDelay)
REGISTER_TYPE(DialoguePlayerService);

void DialoguePlayerService::Install(Container& container) {
    container.Bind<IDialoguePlayerService>().Instance(*this);
    container.Bind<DialogueActorRegister>().ToSelf().Single();
}

void DialoguePlayerService::Initialize(float audioHoldOffset) {
    _npcPlayer->Initialize(audioHoldOffset);
    _heroPlayer->Initialize(audioHoldOffset);
    _activePlayer = _npcPlayer;
}

void DialoguePlayerService::SetRadioVerticalOffset(float offset) {
    _npcPlayer->SetRadioVerticalOffset(offset);
    _heroPlayer->SetRadioVerticalOffset(offset);
}

Task<bool> DialoguePlayerService::PlayAsync(std::string dialogueId, DialogueReplica replica, Ptr<ActorData> speaker,
                                            Ref<Transform> anchor) {
    // Remembered to notice a Stop during the delay below, when the widget has already reported the
    // line as finished. If this is 3 and Stop makes _stops 4, the result is false.
    const int stops = _stops;
    const std::string replicaId = replica.ReplicaId;
    const DialogueSpeakerType speakerType = TypeOf(replica.Speaker);
    // Has to come before PlaceFor, which asks the active widget whether it has room.
    _activePlayer = speakerType == DialogueSpeakerType::Player ? _heroPlayer : _npcPlayer;
    if (std::exchange(_currentSpeakerType, speakerType) != speakerType) OnSpeakerTypeChanged.RaiseGuarded(speakerType);

    // Set before the start event, since the audio service reads the current type in its handler.
    _currentType = PlaceFor(anchor);
    _activePlayer->SetAnchor(anchor);
    _activePlayer->ApplyType(_currentType);
    _trackedAnchor = std::move(anchor);
    _tracking.Start(Bind<&DialoguePlayerService::Track>(this));
    OnDialogueStartsPlaying.RaiseGuarded(dialogueId, replicaId);

    const bool isFinished = co_await _activePlayer->PlayAsync(replica, std::move(speaker));
    // From here on Track no longer changes _currentType, so the delay doesn't alter where the line
    // ended.
    _tracking.Stop();
    if (!isFinished) co_return false;
    co_await Seconds(_replicaDelay);
    if (stops != _stops) co_return false;
    OnReplicaFinishedPlaying.RaiseGuarded(dialogueId, replicaId, _currentType);
    co_return true;
}

DialogueSpeakerType DialoguePlayerService::TypeOf(const Ptr<ActorData>& speaker) const {
    if (!speaker) return DialogueSpeakerType::None;
    // Compared by id, so another asset with the same id also counts as the player.
    const bool isPlayer =
        std::ranges::any_of(_playerActors, [&](const auto& each) { return each->Id() == speaker->Id(); });
    return isPlayer ? DialogueSpeakerType::Player : DialogueSpeakerType::Other;
}

ReplicaPlayerType DialoguePlayerService::PlaceFor(const Ref<Transform>& anchor) const {
    const Ref<Camera> camera = Camera::Main();
    // A speaker without a place in the scene is heard over the radio.
    if (!anchor || !camera) return ReplicaPlayerType::Radio;
    const Vector3 seen = camera->WorldToScreen(anchor->Position());
    // A negative Z lies behind the camera, where the projected point could still fall inside the
    // border.
    const bool isInside = seen.Z >= 0 && Contains(*_radioBorder, seen.XY(), _radioBorder->Canvas()->CameraInUse());
    return isInside && _activePlayer->HasRoomOver(*anchor) ? ReplicaPlayerType::ChatBubble : ReplicaPlayerType::Radio;
}

void DialoguePlayerService::Track() {
    const ReplicaPlayerType type = PlaceFor(_trackedAnchor);
    // The exchange stores the new type and gives the old one, so widget and listeners hear only of
    // real changes, such as from ChatBubble to Radio.
    if (std::exchange(_currentType, type) == type) return;
    _activePlayer->ApplyType(type);
    OnReplicaTypeChanged.RaiseGuarded(type);
}

void DialoguePlayerService::Pause() {
    _npcPlayer->Pause();
    _heroPlayer->Pause();
}
void DialoguePlayerService::Resume() {
    _npcPlayer->Resume();
    _heroPlayer->Resume();
}
void DialoguePlayerService::Stop() {
    // Counted up before the widgets stop, so a waiting PlayAsync finds the new number whenever it
    // goes on.
    ++_stops;
    _tracking.Stop();
    _npcPlayer->Stop();
    _heroPlayer->Stop();
}

}  // namespace game
