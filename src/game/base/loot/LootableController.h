#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace engine {
class Transform;
}

namespace game {

enum class FXType;

/// A thing that tools break: a tree, scrap, a rock.
class LootableController : public Component {
public:
    /// The lowest level of a tool that breaks it.
    virtual int Level() const = 0;
    virtual bool IsDestroyed() const = 0;
    /// Whether it takes hits at present.
    virtual bool IsOverlapActive() const = 0;
    virtual Vector3 GetClosestPoint(Vector3 position) const = 0;

    /// Reserves a place around it, until it is given back.
    virtual Vector3 GetSquadPoint(const Ref<Transform>& asker) = 0;
    virtual void ReleaseSquadPoint(const Ref<Transform>& asker) = 0;

    /// How a hit looks and sounds. The damage comes on its own.
    virtual void Hit(bool isPlayer, bool isCrit) = 0;
    /// The tool was too weak.
    virtual void FailHit(bool isPlayer) = 0;
    virtual void CallFx(FXType type) = 0;
    virtual void DamageReceive(int damage) = 0;
    virtual void CritDamageReceive(int damage) = 0;
};

}  // namespace game
