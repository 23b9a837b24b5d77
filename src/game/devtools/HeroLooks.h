#pragma once

#include "engine/animation/AnimatorGraph.h"
#include "game/rendering/PulseAnimator.h"

// How developers try out looks and movements on the running hero.

namespace game {

/// V gives her the look of one of her crew after the other, with the cutter that suits it.
class CharacterVisualUpdater final : public Component {
public:
    struct SkinSet {
        Ptr<SceneObject> Visual;
        int ToolLevel = 1;
        DECLARE_REFLECTION(SkinSet)
    };

    void Construct(Ref<PlayerCharacterController> player, IToolProgressService& toolProgress);
    void OnUpdate() override;
    DECLARE_REFLECTION(CharacterVisualUpdater)

private:
    void Wear(const SkinSet& set);

    std::vector<SkinSet> _skinSets;
    Ptr<ParticleSystem> _upgradeVfx;
    Ref<ParticleSystem> _shownVfx;
    size_t _currentUpgradeLevel = 0;
    PulseAnimator _pulser;
    Ref<PlayerCharacterController> _player;
    IToolProgressService* _toolProgress = nullptr;
};

/// A way to move, and how fast that is.
struct AnimSetup {
    Ptr<AnimatorGraph> Controller;
    Ptr<Sprite> VisualSprite;
    float MaxCharacterSpeed = 0;
    DECLARE_REFLECTION(AnimSetup)
};

/// Each press takes the next setup, and the first one counts from the start. Dots tell which one it is.
class PlayerSetupButton : public Component {
public:
    void Construct(Ref<PlayerCharacterController> player) { _player = std::move(player); }
    void OnWake() override;
    DECLARE_REFLECTION(PlayerSetupButton)

protected:
    virtual void Use(const AnimSetup& setup, size_t index) = 0;

    Ref<PlayerCharacterController> _player;
    float _presentDot = 1;
    float _otherDots = 0.3f;

private:
    void NextSetup();

    std::vector<AnimSetup> _setups;
    std::vector<Ref<Image>> _dots;
    Ref<Button> _switchButton;
    size_t _currentAnimationIndex = 0;
};

/// Other states and clips.
class PlayerAnimatorDebugButton final : public PlayerSetupButton {
    void Use(const AnimSetup& setup, size_t index) override;
    REFLECT_DERIVED(PlayerAnimatorDebugButton, PlayerSetupButton)
};

/// The second setup runs, the others don't.
class PlayerRunDebugButton final : public PlayerSetupButton {
public:
    PlayerRunDebugButton() { std::swap(_presentDot, _otherDots); }

private:
    void Use(const AnimSetup& setup, size_t index) override;
    REFLECT_DERIVED(PlayerRunDebugButton, PlayerSetupButton)
};

}  // namespace game
