#pragma once

namespace game {

class ToolController;
class WeaponController;

/// One look of a character: a figure that hangs below the character's animator, with how it moves and where it holds
/// things.
class CharacterVisual final : public Component {
public:
    Ptr<::engine::Avatar> Avatar;
    Ptr<AnimatorGraph> AnimatorController;
    Ptr<AnimatorGraph> RunAnimatorController;
    Ref<Transform> ToolBackPoint;
    Ref<Transform> ToolHoldPoint;
    Ref<Transform> RangeSmallWeaponHoldPoint;
    Ref<Transform> RangeBigWeaponHoldPoint;
    Ref<Transform> TwoHandWeaponHoldPoint;
    Ref<Transform> OneHandWeaponHolder;
    DECLARE_REFLECTION(CharacterVisual)
};

/// Gives a character another look, and its tool and weapons their places on it.
class CharacterVisualChangeHelper final : public Component {
public:
    void SetCharacterVisual(const CharacterVisual& source);
    void SetAnimator(Ptr<AnimatorGraph> controller);
    /// Runs instead of walking.
    void SetIsRun(bool isRun);
    void RebindAnimator();
    const Ref<CharacterVisual>& CurrentVisual() const { return _defaultVisual; }

    void OnStart() override;
    void FillUnset() override;
    DECLARE_REFLECTION(CharacterVisualChangeHelper)

private:
    void UseGraphOf(const CharacterVisual& visual);
    void RebindAtFrameEnd();
    void PlaceTools();

    Ref<Animator> _visualAnimator;
    Optional<CharacterVisual> _defaultVisual;
    Ref<ToolController> _tool;
    Ref<WeaponController> _rangeWeapon;
    Ref<WeaponController> _meleeWeapon;
    bool _isCharacterRun = false;
    bool _isRebindDue = false;
};

}  // namespace game
