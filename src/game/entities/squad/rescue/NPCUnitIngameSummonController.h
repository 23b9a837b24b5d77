#pragma once

namespace game {

class IDialoguePlayerService;
class IPurchaseExploseMotionPlayer;
class ISquadUnitsManager;
class NPCUnitRescueCanvasHelper;

/// Here one of the crew waits behind a shield to be freed, once in a game. A few words later the unit is the player's.
class NPCUnitIngameSummonController final : public Component {
public:
    struct Services : Dependencies {
        Ref<SquadService> Squad;
        Ref<ISquadUnitsManager> Units;
        Ref<IDialogueService> Dialogues;
        Ref<IPurchaseExploseMotionPlayer> Flights;
        Optional<IDialoguePlayerService> Lines;
        Optional<PlayerCharacterController> Hero;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnStart() override;
    void OnDestroy() override;

private:
    Task<> TakeCover();
    bool IsOwned() const;
    void LeaveUnfreed();
    void TalkOnly();
    void Press();
    void FaceEachOther();
    void OpenShield();
    void Rescue();

    Ptr<UnitSquadData> _unitData;
    Ptr<DialogueObject> _resqueDialogueData;
    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ptr<SceneObject> _writhingShieldPrefab;
    Ref<SceneObject> _placeShield;    // of the place itself: gone once the unit is free. May be missing
    std::string _openingReplicaId;    // after this line the shield opens; empty: as soon as she is there
    Ref<SceneObject> _openingEffect;  // may be missing
    Ptr<LocalizationTextSetter> _buttonText;
    Ptr<LocalizationTextSetter> _nameBefore;  // while nobody knows who calls. May be missing
    bool _autoEquipOnRescue = false;          // else the player is to take the unit along by herself

    Services _services;
    Ref<SquadUnitCharacterController> _unit;
    Ptr<NPCUnitRescueCanvasHelper> _canvas;
    bool _isShieldOpen = false;
    Subscriptions _waiting;
    Subscriptions _dialogue;
    DECLARE_REFLECTION(NPCUnitIngameSummonController)
};

}  // namespace game
