#pragma once

#include "engine/container/Injection.h"
#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"
#include "game/core/Subscriptions.h"

namespace game {

class DialogueObject;
class IDialogueService;
class IPurchaseExploseMotionPlayer;
class ISquadUnitsManager;
class LocalizationTextSetter;
class NPCUnitResqueCanvasHelper;
class PlayerInteractionTrigger;
class SquadService;
class SquadUnitCharacterController;
class UnitSquadData;

/// Here one of the crew waits behind a shield to be freed, once in a game. A few words later the unit is the player's.
class NPCUnitIngameSummonController final : public Component {
public:
    struct Services : Dependencies {
        Ref<SquadService> Squad;
        Ref<ISquadUnitsManager> Units;
        Ref<IDialogueService> Dialogues;
        Ref<IPurchaseExploseMotionPlayer> Flights;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnStart() override;
    void OnDestroy() override;

private:
    Task<> TakeCover();
    void Press();
    void Rescue();

    Ptr<UnitSquadData> _unitData;
    Ptr<DialogueObject> _resqueDialogueData;
    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ptr<SceneObject> _writhingShieldPrefab;
    Ref<SceneObject> _placeShield;  // of the place itself: gone once the unit is free. May be missing
    Ptr<LocalizationTextSetter> _buttonText;
    bool _autoEquipOnRescue = false;  // else the player is to take the unit along by herself

    Services _services;
    Ref<SquadUnitCharacterController> _unit;
    Ptr<NPCUnitResqueCanvasHelper> _canvas;
    Subscriptions _dialogue;
    DECLARE_REFLECTION(NPCUnitIngameSummonController)
};

}  // namespace game
