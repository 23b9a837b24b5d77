/*
 * Registers DialogueObject as a type; its reflected field is declared in the header.
 */
#include "game/story/DialogueObject.h"

#include "engine/data/TypeRegistry.h"

namespace game {

REGISTER_TYPE(DialogueObject);

}  // namespace game
