#pragma once

namespace game {

/// Where icons of rewards fly to while no counter of their kind is on the screen.
class IFlyTargetFallbackProvider {
public:
    virtual ~IFlyTargetFallbackProvider() = default;
    /// Null while there is none.
    virtual Ref<Transform> FallbackPlace() const = 0;
    virtual Vector2 FallbackIconSize() const = 0;
    virtual void OnAnimationStarted() = 0;
    virtual void OnAnimationCompleted() = 0;
};

}  // namespace game
