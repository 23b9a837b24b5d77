/*
 * Shows a ring whose size is a blend shape weight and whose segments are the texture scale of its
 * own material. Radius and tiling run as separate tweens, each killed before a new one starts, so
 * that two don't write the same value. Hiding can be delayed, and while following, the ring is
 * detached from its parent and copies its position by a routine.
 */
#include "game/rendering/visuals/RoundAttackZone.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/SkinnedRenderer.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"

namespace game {

DEFINE_REFLECTION(RoundAttackZone, NoBase, _renderer, _tilingMultiplier, _mainTexScrollAtRadiusOne)
REGISTER_TYPE(RoundAttackZone);

namespace {

const PropertyId MainTex("_MainTex");
const PropertyId MainTexScroll("_MainTex_SC");

/// The mesh is made so that its shape at 100 has a radius of 5.4.
float GetBlendShapeValue(float radius) { return std::max(0.f, (radius - 1) * 94.3f / 4.4f + 5.7f); }
// A radius of 3 gives 3, while 0.5 still gives 1.
float GetTiling(float radius) { return std::max(1.f, radius); }

const CharacterTileConfig& Config() { return GameConfig::Instance->Character->Tile; }

}  // namespace

void RoundAttackZone::FillUnset() {
    if (!_renderer) _renderer = Owner().GetBelow<SkinnedRenderer>(Inactive::Include);
}

void RoundAttackZone::Activate() {
    // Calls off a pending disappearance, which would hide the ring again.
    _appearance.Kill();
    Owner().SetActive(true);
}

void RoundAttackZone::Deactivate() {
    // A pending disappearance ends here too, and its onComplete isn't called.
    KillTweens();
    Owner().SetActive(false);
}

void RoundAttackZone::KillTweens() {
    _appearance.Kill();
    _radiusTween.Kill();
    _tilingTween.Kill();
}

void RoundAttackZone::Disappear(Callback onComplete) {
    _appearance.Kill();
    // The ring is already inactive when onComplete runs, so that may activate it again.
    const auto hide = [this, onComplete] {
        Deactivate();
        onComplete();
    };
    _appearance = DelayedCall(Config().DisappearDuration, Bind(this, hide)).SetUnscaled();
}

void RoundAttackZone::Follow(float height) {
    // Puts the ring back under its parent first; a second call would otherwise find no parent to
    // follow.
    StopFollowing();
    _isFollowing = true;
    _parent = Owner().Parent();
    // The sideways offset is kept in world axes, so a turning parent doesn't swing the ring
    // around; the height replaces the vertical part.
    const Vector3 offset = Owner().Transform().Position() - _parent->Transform().Position();
    Owner().SetParent({}, KeepWorld::Yes);
    _following = StartRoutine(FollowParent({offset.X, height, offset.Z}));
}

Routine RoundAttackZone::FollowParent(Vector3 offset) {
    // Ends by itself when the parent is gone; the ring then stays where it was until following is
    // stopped.
    while (_parent) {
        Owner().Transform().SetPosition(_parent->Transform().Position() + offset);
        co_await At(FramePoint::AfterLate);
    }
}

void RoundAttackZone::StopFollowing() {
    // Makes repeated calls do nothing, and protects a ring that never followed from being
    // destroyed below.
    if (!std::exchange(_isFollowing, false)) return;
    _following.Stop();
    if (_parent && !_parent->IsDoomed()) {
        Owner().SetParent(_parent, KeepWorld::Yes);
    } else {
        Destroy(Ref<Object>(Owner()));
    }
}

void RoundAttackZone::SetRadius(float radius, bool updateTilingToMatchRadius) {
    if (!_renderer) return;
    // Radius 1 gives a weight of 5.7 and 5.4 gives 100; below about 0.73 it stays at 0.
    const float target = GetBlendShapeValue(radius);
    // Compared with the weight shown now, which may be halfway through an earlier change, to pick
    // the curve.
    const bool isGrowing = target > _renderer->BlendShape(0);
    _radiusTween.Kill();
    _radiusTween = Tween::Animate(
                       _renderer, [](SkinnedRenderer& ring) { return ring.BlendShape(0); },
                       [](SkinnedRenderer& ring, float weight) { ring.SetBlendShape(0, weight); }, target,
                       Config().ChangeRadiusDuration)
                       .SetEase(isGrowing ? Config().ChangeRadiusOutCurve : Config().ChangeRadiusInCurve);
    if (updateTilingToMatchRadius) AnimateTiling(GetTiling(radius));
}

void RoundAttackZone::SetRadiusInstant(float radius, bool updateTilingToMatchRadius) {
    if (!_renderer) return;
    _radiusTween.Kill();
    _renderer->SetBlendShape(0, GetBlendShapeValue(radius));
    if (updateTilingToMatchRadius) SetSegmentCount(GetTiling(radius), true);
}

void RoundAttackZone::SetSegmentCount(float count, bool instant) {
    if (!instant) return AnimateTiling(count);
    _tilingTween.Kill();
    SetTiling(count);
}

Ptr<Material> RoundAttackZone::OwnMaterial() const {
    const std::vector<Ptr<Material>> materials = _renderer ? _renderer->OwnMaterials() : std::vector<Ptr<Material>>();
    return materials.empty() ? nullptr : materials.front();
}

void RoundAttackZone::SetTiling(float tiling) {
    const Ptr<Material> material = OwnMaterial();
    if (!material) return;
    // With a multiplier of 8, a tiling of 3 gives 24 segments; the scale across the ring stays.
    material->SetTextureScale(MainTex, {_tilingMultiplier * tiling, material->GetTextureScale(MainTex).Y});
    Vector4 scroll = material->GetVector(MainTexScroll);
    // Grows with the tiling: at 3 and the default of 2.5 it is 7.5.
    scroll.X = std::max(1.f, tiling) * _mainTexScrollAtRadiusOne;
    material->SetVector(MainTexScroll, scroll);  // ignored by materials without it
}

void RoundAttackZone::AnimateTiling(float tiling) {
    const Ptr<Material> material = OwnMaterial();
    if (!material || _tilingMultiplier == 0) return;
    _tilingTween.Kill();
    // SetTiling multiplies again, so the start is divided first: 24 at a multiplier of 8 starts
    // from 3. A multiplier of 0 is therefore turned away above.
    _tilingTween = Tween::Value(material->GetTextureScale(MainTex).X / _tilingMultiplier, tiling,
                                Config().ChangeTilingScaleDuration, Bind<&RoundAttackZone::SetTiling>(this))
                       .SetEase(Config().ChangeTilingScaleCurve);
}

}  // namespace game
