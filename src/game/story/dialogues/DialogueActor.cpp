/*
 * Lets a dialogue find the object in the scene that speaks for an id. Each actor with speaker data
 * registers under that id when it wakes and leaves when it is destroyed.
 */
#include "game/story/dialogues/DialogueActor.h"

#include "game/story/dialogues/DialogueObject.h"

namespace game {

DEFINE_REFLECTION(DialogueActor, NoBase, AS(_speakerData, "Speaker"))
REGISTER_TYPE(DialogueActor);

void DialogueActorRegister::RegisterSpeaker(const std::string& id, DialogueActor& speaker) { _speakers[id] = speaker; }

void DialogueActorRegister::UnregisterSpeaker(const std::string& id, const DialogueActor& speaker) {
    const auto found = _speakers.find(id);
    // When a second actor has taken over the id, the first one's destruction must not remove the
    // newcomer.
    if (found != _speakers.end() && found->second.Get() == &speaker) _speakers.erase(found);
}

Ref<DialogueActor> DialogueActorRegister::GetSpeakerById(const std::string& id) const {
    const auto found = _speakers.find(id);
    return found == _speakers.end() ? Ref<DialogueActor>() : found->second;
}

void DialogueActor::OnWake() {
    if (!_speakerData) return Log::Error("[DialogueActor] Missing speaker data on '" + Owner().Name() + "'", *this);
    _speakers->RegisterSpeaker(_speakerData->Id(), *this);
}

void DialogueActor::OnDestroy() {
    // OnWake may have stopped for lack of data, so there may be nothing to take out.
    if (_speakerData && _speakers) _speakers->UnregisterSpeaker(_speakerData->Id(), *this);
}

}  // namespace game
