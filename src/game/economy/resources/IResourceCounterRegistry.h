#pragma once

namespace game {

enum class ResourceCounterType {
    Resource = 0,
    Soft = 1,
    Gems = 2,
    Keys = 3,
    BasicDrawToken = 4,
    AdvancedDrawToken = 5,
    PremiumDrawToken = 6,
    GachaCoins = 7,
    Fallback = 8,
    SquadCard = 9,
    Fuel = 10
};
REFLECT_ENUM(ResourceCounterType, Resource, Soft, Gems, Keys, BasicDrawToken, AdvancedDrawToken, PremiumDrawToken,
             GachaCoins, Fallback, SquadCard, Fuel);

/// Where an icon flies to, and how large it arrives.
struct CounterTarget {
    Ref<Transform> Place;  // an element of whatever canvas, or something in the scene
    Vector2 IconSize;
    bool IsFallback = false;

    /// No counter of this kind is shown, and there is no fallback either.
    bool IsNowhere() const { return !Place; }
};

/// Knows which counters are on the screen.
class IResourceCounterRegistry {
public:
    virtual ~IResourceCounterRegistry() = default;
    /// The counter of this kind that appeared last, else the fallback.
    virtual CounterTarget GetActiveCounter(ResourceCounterType type) const = 0;
    /// For every flight to the fallback, which shows itself while there are any.
    virtual void EnableFallback(Tween animationTween) = 0;
};

}  // namespace game
