/*
 * Turns the events of the tool's model into what is seen and touched in the scene. One view
 * switches the blade's collider and reports what it meets, one moves the tool between hand and
 * back, one builds the shape of the level, and one plays the boost's particles. They don't call
 * each other; the shared model connects them. A change of level makes the shape be replaced and
 * grow anew.
 */
#include "game/entities/tools/ToolViews.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/loot/LootableColliderResolver.h"

namespace game {

REGISTER_TYPE(TriggerToolView);
DEFINE_REFLECTION(PositionerToolView, NoBase, _shape)
REGISTER_TYPE(PositionerToolView);
DEFINE_REFLECTION(MeshToolView, NoBase, _holder)
REGISTER_TYPE(MeshToolView);
DEFINE_REFLECTION(FXToolView, NoBase, _boostedFX)
REGISTER_TYPE(FXToolView);

// The blade

void TriggerToolView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnActivate, Bind(this, [this] { SetActive(true); }));
    subscriptions.Add(Model->OnDeactivate, Bind(this, [this] { SetActive(false); }));
    // Putting the tool away also ends the sweep, so the blade doesn't go on touching things from
    // her back when no OnDeactivate came before.
    subscriptions.Add(Model->OnPutToBack, Bind(this, [this] { SetActive(false); }));
}
void TriggerToolView::SetActive(bool isActive) {
    // Collider and trail are each optional, and either works without the other.
    if (const Ref<Collider> blade = Owner().Get<Collider>()) blade->SetEnabled(isActive);
    if (_trail) _trail->SetActive(isActive);
}
void TriggerToolView::OnCritSize(bool isCrit) {
    Owner().Transform().SetLocalScale(isCrit ? _critTriggerSize : Vector3::One);
}
// Reports each contact that resolves to a lootable; other colliders are ignored. Level and
// repetition are checked by the controller, not here.
void TriggerToolView::OnTriggerEnter(Collider& other) {
    const Ref<LootableController> thing = _lootables ? _lootables->TryResolve(Ref<Collider>(&other)) : nullptr;
    if (thing && Model) Model->OnTouched(thing);
}

// Its place

void PositionerToolView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnPutToHand, Bind(this, [this] { PutTo(true); }));
    subscriptions.Add(Model->OnPutToBack, Bind(this, [this] { PutTo(false); }));
    subscriptions.Add(Model->OnUpdateVisual, Bind<&PositionerToolView::Grow>(this));
}

// Sets the scale at once, without the growing that PutTo starts.
void PositionerToolView::SetPoints(const Ref<Transform>& back, const Ref<Transform>& hand) {
    _back = back;
    _hand = hand;
    Place();
    _shape->SetLocalScale(Vector3::One * ShownScale());
}
// The place is set again even if the hand hasn't changed, but the shape grows only on a real
// change.
void PositionerToolView::PutTo(bool isInHand) {
    const bool wasInHand = std::exchange(_isInHand, isInHand);
    Place();
    if (wasInHand != isInHand) Grow();
}

// Somebody else may have taken it along meanwhile.
void PositionerToolView::Place() {
    const Ref<Transform>& point = _isInHand ? _hand : _back;
    // Before SetPoints there is no point to go to. The choice stays in _isInHand, so SetPoints
    // later puts the tool in the right place.
    if (!point) return;
    // The world position isn't kept, and the local one is zeroed, so the tool sits exactly on the
    // point and turns with it.
    Owner().SetParent(Ref<SceneObject>(point->Owner()), KeepWorld::No);
    Owner().Transform().SetLocalPosition(Vector3::Zero);
    Owner().Transform().SetLocalRotation(Quaternion::Identity);
}

float PositionerToolView::ShownScale() const { return _isInHand ? 1 : GameConfig::Instance->Tool->Animation.BackScale; }
void PositionerToolView::Grow() {
    const ToolAnimationBlock& animation = GameConfig::Instance->Tool->Animation;
    // A growth still running has to end first, or two tweens would set the same scale.
    _growth.Kill();
    _shape->SetLocalScale(Vector3::Zero);
    _growth = Tween::Scale(_shape, ShownScale(), animation.SpawnDuration).SetEase(animation.SpawnCurve);
}

// Its shape

void MeshToolView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnUpdateVisual, Bind<&MeshToolView::UpdateShape>(this));
    subscriptions.Add(Model->OnShown, Bind(this, [this](bool isShown) { _holder->SetActive(isShown); }));
    // The data may have been set before this view subscribed, so the first shape doesn't wait for
    // an event.
    if (!_shown) UpdateShape();
}
// The old shape goes even if there is no new one, so without data or prefab nothing is shown.
void MeshToolView::UpdateShape() {
    if (_shown) Destroy(Ref<Object>(_shown));
    const Ptr<SceneObject> shape = Model->Data ? Model->Data->ItemPrefab : nullptr;
    _shown = shape ? Instantiate(*shape, {.Parent = _holder}) : nullptr;
}

// The boost

void FXToolView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnBoostedStart, Bind(this, [this] { _boostedFX->Play(); }));
    subscriptions.Add(Model->OnBoostedComplete, Bind(this, [this] { _boostedFX->Stop(); }));
}

}  // namespace game
