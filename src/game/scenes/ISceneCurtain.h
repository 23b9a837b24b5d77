#pragma once

namespace game {

/// What hides a change of scenes. Blocks input while it is up.
class ISceneCurtain {
public:
    virtual ~ISceneCurtain() = default;
    virtual void Show(Delegate<void()> onShown = {}) = 0;
    virtual void Hide(Delegate<void()> onHidden = {}) = 0;
    /// Fully shown.
    virtual bool Shown() const = 0;
    /// More than half of it is there: nobody can steer yet.
    virtual bool HidesHero() const = 0;
    /// Only ever raises what is displayed.
    virtual void SetLoadPercent(int percent) = 0;
};

}  // namespace game
