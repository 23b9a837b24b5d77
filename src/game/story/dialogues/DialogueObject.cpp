/*
 * Registers the dialogue assets for reflection and turns an actor's stored name into the shown one
 * at each call, keeping no translated copy.
 */
#include "game/story/dialogues/DialogueObject.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(ActorData, NoBase, _id, _displayName, _icon)
REGISTER_TYPE(ActorData);
DEFINE_REFLECTION(DialogueObject, NoBase, _dialogueId, _repeatable, _replicas)
REGISTER_TYPE(DialogueObject);
DEFINE_REFLECTION(DialoguesDatabase, NoBase, UnknownSpeaker, AudioHoldOffset, Dialogues)
REGISTER_TYPE(DialoguesDatabase);

std::string ActorData::DisplayName() const { return Localization::Text(_displayName); }

}  // namespace game
