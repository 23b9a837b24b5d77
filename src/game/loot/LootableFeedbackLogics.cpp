/*
 * Turns the events of a lootable's model into what the player perceives: glow, motion, a health
 * bar, numbers, effects and a message, and it also clears the colliders away at the end. Each view
 * works by itself and meets the others only through the model's events. A view is constructed,
 * given its model, and then subscribed and unsubscribed as the thing is switched on and off. Those
 * that hold a running tween or a borrowed bar let go of it when they unsubscribe. Many services
 * are optional, and a view without its service skips that part.
 */
#include "game/loot/LootableFeedbackLogics.h"

#include "engine/drawing/HighlightEffect.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/Pool.h"
#include "game/config/GameConfig.h"
#include "game/core/AIHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/loot/DestructionPieces.h"
#include "game/loot/LootableColliderResolver.h"
#include "game/loot/LootableData.h"
#include "game/loot/LootableEvents.h"
#include "game/loot/LootableHealthBar.h"
#include "game/loot/LootableObjectConfig.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/FXPoolProvider.h"
#include "game/rendering/highlight/HighlightController.h"

namespace game {

// Glow

HighlightLootableLogic::HighlightLootableLogic(Ref<HighlightEffect> effect, const LootableViewDependencies& services)
    : _effect(std::move(effect)), _config(services.HighlightConfigProvider), _warmup(services.HighlightWarmupService) {
    if (_config) HighlightController::InitConfig(*_effect, _config->Config());
    // The effect stays off between flashes and is switched on only for as long as one lasts.
    SetHighlighted(false);
}

void HighlightLootableLogic::Subscribe() {
    using Self = HighlightLootableLogic;
    subscriptions.Add(Model->OnMeshRestore, Bind<&Self::Warmup>(this));
    // The shape changes with the stages, so the effect is refreshed after each new mesh.
    subscriptions.Add(Model->OnNewMeshSet, Bind(this, [this] { _effect->Refresh(); }));
    subscriptions.Add(Model->OnHit, Bind<&Self::HandleHit>(this));
    subscriptions.Add(Model->OnFailHit, Bind<&Self::HandleFailHit>(this));
    subscriptions.Add(Model->OnObserve, Bind<&Self::HandleObserve>(this));
}
void HighlightLootableLogic::Unsubscribe() {
    LootableViewLogic::Unsubscribe();
    // Killing a flash runs its OnKill, which switches the effect off. A thing disabled in the
    // middle of a flash does not stay lit.
    _tween.Kill();
}

void HighlightLootableLogic::Warmup() {
    if (_warmup) _warmup->Enqueue(_effect);
    _warmup = {};  // once is enough
}

void HighlightLootableLogic::HandleHit() {
    const LootableHighlightBlock& config = GameConfig::Instance->LootableObject->Highlight;
    Flash(config.HighlightColor, config.HighlightAnimation.Duration);
}
void HighlightLootableLogic::HandleFailHit() {
    const LootableHighlightBlock& config = GameConfig::Instance->LootableObject->Highlight;
    // A failed hit has its own colour and lasts three times as long: 0.2 seconds for a hit would
    // make 0.6 here.
    Flash(config.HighlightFailedColor, config.HighlightAnimation.Duration * 3);
}

void HighlightLootableLogic::Flash(const Color& color, float seconds) {
    const LootableHighlightBlock& config = GameConfig::Instance->LootableObject->Highlight;
    // The earlier tween must end before the effect is switched on. If its OnKill ran later, it
    // would put out the new flash.
    _tween.Complete();
    SetHighlighted(true);
    _effect->SetOverlayColor(color);
    _effect->SetOverlay(config.HighlightIntension);
    // Fades the overlay from HighlightIntension, set just above, down to 0, and then switches the
    // effect off.
    _tween = Tween::Animate(_effect, &HighlightEffect::Overlay, &HighlightEffect::SetOverlay, 0, seconds)
                 .SetEase(config.HighlightAnimation)
                 .OnKill(Bind(this, [this] { SetHighlighted(false); }));
}

void HighlightLootableLogic::HandleObserve() {
    if (!_config) return;
    _tween.Complete();
    // Shares _tween with the flashes, so a blow ends the glow and a glow ends a flash. The two
    // never drive the overlay together.
    _tween = HighlightController::PlayObserveGlow(_effect, {}, _config->Config());
}

void HighlightLootableLogic::SetHighlighted(bool isOn) {
    _effect->SetHighlighted(isOn);
    _effect->SetEnabled(isOn);
}

// Motion

TweenLootableLogic::TweenLootableLogic(Parts parts, const LootableViewDependencies& services)
    : _parts(std::move(parts)), _hero(services.Hero) {}

void TweenLootableLogic::Subscribe() {
    subscriptions.Add(Model->OnHit, Bind<&TweenLootableLogic::Punch>(this));
    // A blow that does no damage shakes the thing just as a good one does.
    subscriptions.Add(Model->OnFailHit, Bind<&TweenLootableLogic::Punch>(this));
    subscriptions.Add(Model->OnHealthOver, Bind<&TweenLootableLogic::Disappear>(this));
}
void TweenLootableLogic::Unsubscribe() {
    LootableViewLogic::Unsubscribe();
    _punch.Kill();
}

void TweenLootableLogic::Punch() {
    const LootableTweenBlock& config = GameConfig::Instance->LootableObject->Tween;
    const Ptr<Mesh> mesh = _parts.Mesh ? _parts.Mesh->Mesh() : nullptr;
    // Extents are half sizes, so they are doubled: extents of 0.5, 1 and 0.5 describe a mesh of 1
    // by 2 by 1. Without a mesh the X of the configured range is used.
    const float multiplier =
        mesh ? config.PunchMultiplier(mesh->LocalBounds().Extents * 2) : config.MinMaxPunchMultiplier.X;
    // Brings the thing back to rest first. Otherwise a quick second blow would start from a
    // swollen shape and the changes would add up.
    _punch.Complete();
    _punch = NewSequence();
    // Join runs the rotation alongside the scaling, not after it. Both last HitDuration.
    _punch
        .Append(Tween::PunchScale(_parts.Scale, config.HitPunchDirection * (config.HitPunchForce * multiplier),
                                  config.HitDuration)
                    .SetEase(config.HitCurve))
        .Join(Tween::PunchRotation(_parts.Scale, config.HitRotationDirection * config.HitRotationForce,
                                   config.HitDuration)
                  .SetEase(config.HitCurve));
}

void TweenLootableLogic::Disappear() { _parts.IsSinking ? Sink() : Burst(); }

void TweenLootableLogic::Sink() {
    const LootableTweenBlock& config = GameConfig::Instance->LootableObject->Tween;
    // Waits for HitDuration so that the punch of the last blow can play out. Both work on the same
    // transform.
    Tween::MoveY(_parts.Scale, config.DisappearYOffset, config.DisappearDuration)
        .SetEase(config.DisappearCurve)
        .SetDelay(config.HitDuration);
    Tween::Scale(_parts.Scale, config.DisappearScale, config.DisappearDuration)
        .SetEase(config.DisappearCurve)
        .SetDelay(config.HitDuration);
}

void TweenLootableLogic::Burst() {
    const Ptr<VisualDestroyPieceController>& source = Model->Data->DestroyCashedPieces;
    // Without pieces or a holder the mesh simply stays until the controller's delayed destruction
    // removes it.
    if (!source || !_parts.MeshHolder) return;
    _punch.Complete();  // the pieces begin where it stands still
    const Transform& holder = _parts.MeshHolder->Transform();
    const auto pieces = Pool::Take(*source, holder.Position(), holder.Rotation());
    // The holder's world scale is used, so that the scaling of its parents shows in the pieces
    // too.
    pieces->Owner().Transform().SetLocalScale(holder.WorldScale());
    _parts.MeshHolder->SetActive(false);
    // The pieces are told where the hero stands. Without a hero they get the holder's own
    // position.
    pieces->VisualizeDestroy(_hero ? _hero->Owner().Transform().Position() : holder.Position());
}

// Health

HealthBarLootableLogic::HealthBarLootableLogic(Ref<Transform> anchor, const LootableViewDependencies& services)
    : _anchor(std::move(anchor)), _pool(services.LootableHealthBarPool), _messagingService(services.MessagingService) {}

void HealthBarLootableLogic::Subscribe() {
    // A bar needs both the pool and a message to place it, so without either one the view listens
    // to nothing.
    if (!_pool || !_messagingService) return;
    subscriptions.Add(Model->OnDamaged, Bind<&HealthBarLootableLogic::HandleDamaged>(this));
    subscriptions.Add(Model->OnHealthOver, Bind<&HealthBarLootableLogic::HideBar>(this));
}
void HealthBarLootableLogic::Unsubscribe() {
    LootableViewLogic::Unsubscribe();
    // Works although the model's subscriptions are already gone: the bar's own are kept in
    // _barSubscriptions, so its OnDeactivated still leads to GiveBarBack.
    HideBar();
}

void HealthBarLootableLogic::HandleDamaged(int healthBefore) {
    // A bar that is already up only has its time renewed. Otherwise one is taken, filled to the
    // health before the blow.
    _healthBar ? _healthBar->ActivateTemporary() : TakeBar(healthBefore);
    // The pool may have had no bar to give.
    if (!_healthBar) return;
    _healthBar->UpdateHealthValue(Fraction(Model->CurrentHealth));
    // The damage value follows later than the health value. For a first blow from 100 to 75 of
    // 100, the bar starts at 1, the health goes to 0.75, and the damage part comes after it.
    _healthBar->DelayedUpdateDamageValue(Fraction(Model->CurrentHealth));
}

void HealthBarLootableLogic::TakeBar(int healthBefore) {
    _healthBar = _pool->GetPooledObject();
    if (!_healthBar) return;
    // Published before the bar is activated, so that it can be placed before it shows.
    _messagingService->Publish(LootableHealthBarSetMessage{_anchor->Position(), _healthBar});
    _healthBar->ActivateTemporary();
    _healthBar->SetHealth(Fraction(healthBefore));
    _barSubscriptions.Add(_healthBar->OnDeactivated, Bind<&HealthBarLootableLogic::GiveBarBack>(this));
}
void HealthBarLootableLogic::GiveBarBack() {
    _barSubscriptions.Clear();
    // The field is emptied before the bar goes back to the pool. A second call finds nothing and
    // cannot return the same bar twice, and the next blow takes a new one.
    const Ref<LootableHealthBar> bar = std::exchange(_healthBar, {});
    if (!bar) return;
    bar->RemoveAnchor();
    _pool->SetPooledObject(bar);
}
void HealthBarLootableLogic::HideBar() {
    // Only deactivates. The return to the pool follows from OnDeactivated, the same way as when
    // the bar's time runs out.
    if (_healthBar) _healthBar->Deactivate();
}

// Numbers

DamageVisualizerLootableLogic::DamageVisualizerLootableLogic(Ref<Transform> point,
                                                             const LootableViewDependencies& services)
    : _point(std::move(point)), _numbers(services.DamageTextController) {}

void DamageVisualizerLootableLogic::Subscribe() {
    subscriptions.Add(Model->OnDamageVisualize, Bind(this, [this](int damage) { Show(damage, false); }));
    subscriptions.Add(Model->OnCritDamageVisualize, Bind(this, [this](int damage) { Show(damage, true); }));
}
void DamageVisualizerLootableLogic::Show(int damage, bool isCritical) const {
    if (_numbers) _numbers->DamageVisualize(damage, _point->Position(), isCritical, isCritical ? 1 : 0, {});
}

// Effects

FXLootableLogic::FXLootableLogic(Ref<Transform> point, const LootableViewDependencies& services)
    : _point(std::move(point)), _pools(services.FXPoolProvider) {}

void FXLootableLogic::Subscribe() {
    subscriptions.Add(Model->OnFxAsked, Bind<&FXLootableLogic::Play>(this));
    // The destruction effect comes with the break itself. Other types are played when somebody
    // asks for them through the model.
    subscriptions.Add(Model->OnHealthOver, Bind(this, [this] { Play(FXType::Destroy); }));
}

void FXLootableLogic::Play(FXType type) const {
    const Ref<FXSystem> fx = _pools ? _pools->TryGetFXSystem(type) : nullptr;
    // No provider, or no system for this type, means no effect.
    if (!fx) return;
    fx->Owner().Transform().SetPosition(_point->Position());
    fx->Owner().SetActive(true);
    // Coloured before Play, so that the first chips already have the colour. Without a colour set,
    // the colour is left alone.
    if (Model->Data->LootableColorSet) fx->GetFX()->SetStartColor(Model->Data->LootableColorSet->ColorMinMaxGradient);
    fx->Play();
}

// Message

UIAnchorLootableLogic::UIAnchorLootableLogic(Ref<Transform> anchor, const LootableViewDependencies& services)
    : _anchor(std::move(anchor)), _messagingService(services.MessagingService) {}

void UIAnchorLootableLogic::Subscribe() {
    subscriptions.Add(Model->OnFailHit, Bind<&UIAnchorLootableLogic::HandleFailHit>(this));
}
void UIAnchorLootableLogic::HandleFailHit() const {
    // Sends the anchor itself, not its position, along with the level that the tool would have
    // needed.
    if (_messagingService) _messagingService->Publish(LootableFailedHitMessage{_anchor, Model->Data->Level});
}

// Colliders

ColliderLootableLogic::ColliderLootableLogic(std::vector<Ref<Collider>> colliders, Ref<LootableController> owner,
                                             const LootableViewDependencies& services)
    : _colliders(std::move(colliders)), _owner(std::move(owner)), _resolver(services.LootableColliderResolver) {}

void ColliderLootableLogic::OnInitializing() {
    if (!_resolver) return;
    // Done once, when the view gets its model, and not at each enabling. The entries last until
    // GiveWay removes them.
    for (const Ref<Collider>& collider : _colliders) _resolver->Register(_owner, collider);
}
void ColliderLootableLogic::Subscribe() {
    subscriptions.Add(Model->OnHealthOver, Bind<&ColliderLootableLogic::GiveWay>(this));
    subscriptions.Add(Model->OnImmediatelyDestroy, Bind<&ColliderLootableLogic::GiveWay>(this));
}

// Runs at the break or at immediate destruction, whichever comes. After a break the object stays
// for the length of the destroy delay, but from here on its colliders no longer resolve to it or
// block anyone.
void ColliderLootableLogic::GiveWay() {
    for (const Ref<Collider>& collider : _colliders) {
        if (!collider) continue;
        if (_resolver) _resolver->Unregister(collider);
        AIHandler::Rescan(collider->WorldBounds());
        collider->SetEnabled(false);
    }
}

// Compares squared distances, which have the same order as real ones and need no root: of points 3
// and 2 away it compares 9 with 4 and takes the second. On a tie the earlier collider wins.
Vector3 ColliderLootableLogic::GetClosestPoint(Vector3 position) const {
    Vector3 closest = _owner->Owner().Transform().Position();
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<Collider>& collider : _colliders) {
        // Once GiveWay has disabled all colliders, none is left to measure, and the answer is the
        // thing's own position.
        if (!collider || !collider->Enabled()) continue;
        const Vector3 point = collider->ClosestPointOnBounds(position);
        const float distance = (point - position).SqrLength();
        if (distance >= shortest) continue;
        shortest = distance;
        closest = point;
    }
    return closest;
}

}  // namespace game
