#pragma once

#include "engine/events/Event.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace engine {
class Transform;
}

namespace game {

class LootableController;

/// The volume that a swinging tool sweeps.
class TriggerToolView : public Component {
public:
    /// Larger while a critical hit lands.
    virtual void OnCritSize(bool) {}
};

/// The tool with which a character breaks things, as that character uses it.
class ToolController : public Component {
public:
    /// The swing touched something that this tool can break; once for each thing and swing.
    Event<Ref<LootableController>> OnLootableCatched;

    virtual int Level() const { return 0; }
    virtual int Damage() const { return 0; }
    virtual int CritDamage() const { return 0; }
    /// Ordinary hits before a critical one.
    virtual int BeforeCritHitCount() const { return 0; }
    /// For a while it hits harder.
    virtual bool IsMultiply() const { return false; }
    virtual Ref<TriggerToolView> TriggerToolView() const { return {}; }

    virtual void ActivateToolTrigger() {}
    /// Forgets too what the swing touched.
    virtual void DeactivateToolTrigger() {}
    virtual void ResetLootables() {}
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void PutToHand() {}
    virtual void PutToBack() {}
    /// Its places on the figure.
    virtual void SetPoints(const Ref<Transform>& /*back*/, const Ref<Transform>& /*hand*/) {}
};

}  // namespace game
