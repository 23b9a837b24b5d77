#pragma once

#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/lootbox/world/LootboxSpawner.h"
#include "game/story/cutscenes/CutsceneTriggers.h"
#include "game/tasks/TaskObject.h"

// Places: to look at, to leave by, and where a story is told.

namespace game {

class InvestigateTaskData;
class TaskLocationData;

class InvestigateTaskObject final : public TaskObjectOf<InvestigateTaskObject, PlayerInteractionTrigger> {
public:
    /// As the task has it that asks to look there.
    std::string ID() const override;
    bool IsHeroInside() const { return Marked() && Marked()->IsInside(); }
    Event<> OnInvestigated;

private:
    void Register() override;
    Ptr<InvestigateTaskData> _investigateTaskData;
    Subscriptions _place;
    DECLARE_REFLECTION(InvestigateTaskObject, TaskObjectOf)
};

class CutsceneTaskObject final : public TaskObjectOf<CutsceneTaskObject, CutsceneBaseTrigger> {
public:
    std::string ID() const override;
    REFLECT_DERIVED(CutsceneTaskObject, TaskObjectOf)
};

/// For objects that don't mark a component, but are named by designers.
template <class Kind>
class NamedTaskObject : public TaskObject {
protected:
    void Register() override {
        if (services.Registry) services.Registry->Register(static_cast<Kind&>(*this));
    }
    void Unregister() override {
        if (services.Registry) services.Registry->Unregister(static_cast<Kind&>(*this));
    }
    REFLECT_DERIVED(NamedTaskObject, TaskObject)
};

class DialogueTaskObject final : public NamedTaskObject<DialogueTaskObject> {
public:
    std::string ID() const override;

private:
    Ptr<DialogueObject> _dialogueData;
    DECLARE_REFLECTION(DialogueTaskObject, NamedTaskObject)
};

/// A chest, by the key of its place.
class LootboxTaskObject final : public TaskObjectOf<LootboxTaskObject, LootboxSpawner> {
public:
    std::string ID() const override { return Marked()->UniqueID(); }
    REFLECT_DERIVED(LootboxTaskObject, TaskObjectOf)
};

/// The way to another location.
class LocationLoaderTaskObject final : public NamedTaskObject<LocationLoaderTaskObject> {
public:
    std::string ID() const override;

private:
    Ptr<TaskLocationData> _locationData;
    DECLARE_REFLECTION(LocationLoaderTaskObject, NamedTaskObject)
};

}  // namespace game
