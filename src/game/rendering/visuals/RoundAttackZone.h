#pragma once

namespace game {

/// A ring on the ground that shows how far an attack reaches. Its segments keep their length whatever its size, and run
/// around it.
class RoundAttackZone final : public Component {
public:
    void Activate();
    void Deactivate();
    /// After a moment of real time, unless it is activated meanwhile.
    void Disappear(Callback onComplete = {});

    /// Leaves its parent and lies flat below it, whatever that one does.
    void Follow(float height);
    /// Goes back to its parent, or ends with it.
    void StopFollowing();

    /// Grows or shrinks there. The segments stay as they are unless they are to match.
    void SetRadius(float radius, bool updateTilingToMatchRadius);
    void SetRadiusInstant(float radius, bool updateTilingToMatchRadius);
    void SetSegmentCount(float count, bool instant);

    void FillUnset() override;
    DECLARE_REFLECTION(RoundAttackZone)

private:
    void SetTiling(float tiling);
    void AnimateTiling(float tiling);
    Ptr<Material> OwnMaterial() const;
    void KillTweens();
    Routine FollowParent(Vector3 offset);

    Ref<SkinnedRenderer> _renderer;
    float _tilingMultiplier = 1;             // segments at a radius of 1
    float _mainTexScrollAtRadiusOne = 2.5f;  // segments that pass by in a second there

    Tween _radiusTween;
    Tween _tilingTween;
    Tween _appearance;
    Ref<SceneObject> _parent;  // while it follows
    bool _isFollowing = false;
    RoutineHandle _following;
};

}  // namespace game
