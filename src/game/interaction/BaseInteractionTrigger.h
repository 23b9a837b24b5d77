#pragma once

namespace game {

/// Beside a trigger collider: tells when somebody stands in it and when he has gone. Switching it off counts as going.
class BaseInteractionTrigger : public Component {
public:
    Event<> OnEnter;
    Event<> OnExit;

    bool IsInside() const { return _isInside; }
    /// Who is there, whether or not that was told. None when nobody is.
    const Ref<Transform>& TriggeredObjectTransform() const { return _triggeredObject; }

    /// For those who listen late: tells what is known already. Nothing is told twice.
    void TryEnter();
    void TryExit();
    /// A stay begins with the next one who comes in.
    void EnableTrigger();
    /// Whoever is inside counts as gone.
    void DisableTrigger();
    void Activate() { Owner().SetActive(true); }
    void Deactivate() { Owner().SetActive(false); }

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisable() override;
    /// The collider beside it, if designers set none.
    void FillUnset() override;

private:
    Ref<Collider> _trigger;
    Ref<Transform> _triggeredObject;
    bool _isInside = false;

public:
    DECLARE_REFLECTION(BaseInteractionTrigger)
};

}  // namespace game
