/*
 * Markers for places take their IDs from the data or component they refer to, so tasks can find
 * them in the registry. An investigation marker also passes on the moment its trigger is entered.
 */
#include "game/tasks/objects/PlaceTaskObjects.h"

#include "game/story/cutscenes/CutsceneData.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/tasks/TaskLocationsConfig.h"
#include "game/tasks/kinds/PlaceTasks.h"

namespace game {

DEFINE_REFLECTION(InvestigateTaskObject, TaskObjectOf, _investigateTaskData)
REGISTER_TYPE(InvestigateTaskObject);
REGISTER_TYPE(CutsceneTaskObject);
DEFINE_REFLECTION(DialogueTaskObject, NamedTaskObject, _dialogueData)
REGISTER_TYPE(DialogueTaskObject);
REGISTER_TYPE(LootboxTaskObject);
DEFINE_REFLECTION(LocationLoaderTaskObject, NamedTaskObject, _locationData)
REGISTER_TYPE(LocationLoaderTaskObject);

std::string InvestigateTaskObject::ID() const {
    return _investigateTaskData ? _investigateTaskData->InvestigateId() : "";
}
void InvestigateTaskObject::Register() {
    TaskObjectOf::Register();
    // Each OnEnter of the trigger is passed on as OnInvestigated, so listeners need to know the
    // marker alone.
    if (Marked()) _place.Add(Marked()->OnEnter, Bind(this, [this] { OnInvestigated(); }));
}

// A marker without a trigger, or a trigger without data, answers with an empty ID.
std::string CutsceneTaskObject::ID() const { return Marked() && Marked()->Data() ? Marked()->Data()->SaveId() : ""; }
std::string DialogueTaskObject::ID() const { return _dialogueData ? _dialogueData->Id() : ""; }
std::string LocationLoaderTaskObject::ID() const { return _locationData ? _locationData->LocationID() : ""; }

}  // namespace game
