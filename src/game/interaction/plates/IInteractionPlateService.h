#pragma once

namespace game {

/// Small plates that float over things of the world: what something costs, what it is, or where an enemy is that the
/// camera doesn't see. Who wants one names it by an id of his own, and calls again whenever its data change.
class IInteractionPlateService {
public:
    virtual ~IInteractionPlateService() = default;
    virtual void ShowOrUpdatePrice(std::string_view ownerId, const Ref<Transform>& anchor, int amount,
                                   const Ptr<Sprite>& icon, bool isAffordable) = 0;
    virtual void ShowOrUpdateIcon(std::string_view ownerId, const Ref<Transform>& anchor, const Ptr<Sprite>& icon) = 0;
    /// Stands at the edge of the screen and points to it, only while it is outside.
    virtual void ShowOrUpdateOffScreenEnemy(std::string_view ownerId, const Ref<Transform>& anchor,
                                            const Ptr<Sprite>& icon, bool isAttackActive) = 0;
    /// Something else covers it: it stays away, also when its data change.
    virtual void SetSuppressed(std::string_view ownerId, bool isSuppressed) = 0;
    /// Takes it away for good.
    virtual void Hide(std::string_view ownerId) = 0;
};

}  // namespace game
