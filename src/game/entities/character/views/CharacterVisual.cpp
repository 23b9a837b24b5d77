/*
 * Changes a character's look while its animator stays. A CharacterVisual carries the avatar, two
 * graphs and the points where tools and weapons sit; the helper puts an instance of it under the
 * animator, chooses the graph for running or not, and hands the points to the tool and the
 * weapons. Rebinding the animator is put off to the end of the frame, and several changes in one
 * frame share it.
 */
#include "game/entities/character/views/CharacterVisual.h"

#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/Avatar.h"
#include "game/entities/tools/ToolController.h"
#include "game/entities/weapons/WeaponController.h"

namespace game {

DEFINE_REFLECTION(CharacterVisual, NoBase, Avatar, AnimatorController, RunAnimatorController, ToolBackPoint,
                  ToolHoldPoint, RangeSmallWeaponHoldPoint, RangeBigWeaponHoldPoint, TwoHandWeaponHoldPoint,
                  OneHandWeaponHolder)
REGISTER_TYPE(CharacterVisual);
DEFINE_REFLECTION(CharacterVisualChangeHelper, NoBase, _visualAnimator, _defaultVisual, _tool, _rangeWeapon,
                  _meleeWeapon)
REGISTER_TYPE(CharacterVisualChangeHelper);

void CharacterVisualChangeHelper::FillUnset() {
    if (!_visualAnimator) _visualAnimator = Owner().Get<Animator>();
}

/// The tools of the look that it has in content.
void CharacterVisualChangeHelper::OnStart() {
    if (_defaultVisual) PlaceTools();
}

void CharacterVisualChangeHelper::SetCharacterVisual(const CharacterVisual& source) {
    // Graph and avatar are set even if the source is the present look; only the exchange of the
    // instance is skipped then.
    UseGraphOf(source);
    _visualAnimator->SetAvatar(source.Avatar);
    if (&source != _defaultVisual.Get()) {
        // Held until the tools have their new points, since they may still sit on the old ones.
        const Ref<CharacterVisual> former = _defaultVisual;
        _defaultVisual = Instantiate(source, {.Parent = Ref<SceneObject>(_visualAnimator->Owner())});
        PlaceTools();  // before the old places go
        // Destroys the whole object of the former look, not just its component.
        if (former) Destroy(Ref<Object>(former->Owner()));
    }
    RebindAtFrameEnd();
}

void CharacterVisualChangeHelper::SetAnimator(Ptr<AnimatorGraph> controller) {
    // Holds until SetCharacterVisual or SetIsRun puts a graph of the look in its place.
    _visualAnimator->SetGraph(std::move(controller));
    RebindAtFrameEnd();
}

void CharacterVisualChangeHelper::SetIsRun(bool isRun) {
    // Remembered even without a look, so the next SetCharacterVisual picks the right graph.
    _isCharacterRun = isRun;
    if (_defaultVisual) UseGraphOf(*_defaultVisual);
}

void CharacterVisualChangeHelper::RebindAnimator() {
    // Cleared so that a later change can schedule a rebind again.
    _isRebindDue = false;
    if (_visualAnimator) _visualAnimator->Rebind();
}

void CharacterVisualChangeHelper::UseGraphOf(const CharacterVisual& visual) {
    _visualAnimator->SetGraph(_isCharacterRun ? visual.RunAnimatorController : visual.AnimatorController);
}

void CharacterVisualChangeHelper::RebindAtFrameEnd() {
    // The first request in a frame starts the task; further ones find the flag set and return.
    if (std::exchange(_isRebindDue, true)) return;
    const auto rebind = [](Ref<CharacterVisualChangeHelper> self) -> Task<> {
        co_await At(FramePoint::End);
        // The helper may have been destroyed while the task waited.
        if (self) self->RebindAnimator();
    };
    rebind(Ref<CharacterVisualChangeHelper>(this)).Forget();
}

void CharacterVisualChangeHelper::PlaceTools() {
    // Callers make sure that there is a look; it isn't checked here.
    const CharacterVisual& visual = *_defaultVisual;
    if (_tool) _tool->SetPoints(visual.ToolBackPoint, visual.ToolHoldPoint);
    // The melee weapon shares the tool's points on back and hand, while the range weapon has four
    // of its own, by size.
    if (_meleeWeapon)
        _meleeWeapon->SetPoints({.Back = Optional(visual.ToolBackPoint), .Hand = Optional(visual.ToolHoldPoint)});
    if (_rangeWeapon) {
        _rangeWeapon->SetPoints({.OneHandBack = Optional(visual.OneHandWeaponHolder),
                                 .TwoHandBack = Optional(visual.TwoHandWeaponHoldPoint),
                                 .SmallHand = Optional(visual.RangeSmallWeaponHoldPoint),
                                 .BigHand = Optional(visual.RangeBigWeaponHoldPoint)});
    }
}

}  // namespace game
