#include "game/story/dialogues/DialogueObject.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(ActorData, NoBase, AS(_id, "Id"), AS(_displayName, "DisplayName"), AS(_icon, "Icon"))
REGISTER_TYPE(ActorData);
DEFINE_REFLECTION(DialogueObject, NoBase, AS(_dialogueId, "DialogueId"), AS(_repeatable, "Repeatable"),
                  AS(_replicas, "Replicas"))
REGISTER_TYPE(DialogueObject);
DEFINE_REFLECTION(DialoguesDatabase, NoBase, UnknownSpeaker, AudioHoldOffset, Dialogues)
REGISTER_TYPE(DialoguesDatabase);

std::string ActorData::DisplayName() const { return Localization::Text(_displayName); }

}  // namespace game
