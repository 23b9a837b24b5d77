#pragma once

#include "game/interaction/PlayerInteractionTrigger.h"

namespace game {

/// Where a scene only needs to know that the hero is there.
class InteractionTrigger final : public PlayerInteractionTrigger {
public:
    REFLECT_DERIVED(InteractionTrigger, PlayerInteractionTrigger)
};

/// Beside a trigger collider: notices anybody, but not whom. The first to leave ends the stay.
class SimpleTrigger final : public Component {
public:
    Event<> OnEnter;
    Event<> OnExit;

    /// A stay that goes on isn't ended by it.
    void DisableTrigger();
    void Activate() { Owner().SetActive(true); }
    void Deactivate() { Owner().SetActive(false); }
    /// On the map: heights don't matter.
    bool Holds(Vector3 place) const;

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisable() override { End(); }
    void FillUnset() override;

private:
    void End();

    Ref<Collider> _trigger;
    bool _isEntered = false;

public:
    DECLARE_REFLECTION(SimpleTrigger)
};

/// Shows an object while the hero stands in a volume.
class EnableObjectWhenTriggered final : public Component {
public:
    void TryEnter();

    void OnEnable() override;
    void OnDisable() override;

private:
    void Show() { _objectToEnable->SetActive(true); }
    void Hide() { _objectToEnable->SetActive(false); }

    Ref<PlayerInteractionTrigger> _interactionTrigger;
    Ref<SceneObject> _objectToEnable;
    Subscriptions _subscriptions;

public:
    DECLARE_REFLECTION(EnableObjectWhenTriggered)
};

}  // namespace game
