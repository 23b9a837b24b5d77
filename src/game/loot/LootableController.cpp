/*
 * Ties one breakable thing's model to its views, its saved health, its sounds and its removal.
 * Enabling builds the views, subscribes them and then the controller's own handlers to the model,
 * and puts the thing in the initialization queue. The queue later calls back, and only then does
 * the model get its health. Damage goes into the model, and the model's events carry the result
 * back to the views and handlers. Sounds take a separate path and change no health.
 */
#include "game/loot/LootableController.h"

#include "engine/drawing/HighlightEffect.h"
#include "engine/drawing/MeshRenderer.h"
#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/loot/ISceneLootables.h"
#include "game/loot/LootableData.h"
#include "game/loot/LootableFeedbackLogics.h"
#include "game/loot/LootableInitializationQueue.h"
#include "game/loot/LootableObjectConfig.h"
#include "game/loot/LootableShapeLogics.h"
#include "game/loot/ResourcesHandler.h"
#include "game/loot/observers/SearchObservers.h"

namespace game {

DEFINE_REFLECTION(LootableController, NoBase, AS(model, "Model"), AS(_uiAnchor, "UIAnchor"), _damageVisualizationPoint,
                  AS(_fxPoint, "FXPoint"), _resourceEmitPoint, _highlightEffect, _meshReceiver, _meshHolder,
                  _scaleTransform, _isHealthOverHideDownAnim, _colliders)
REGISTER_TYPE(LootableController);

LootableController::LootableController() = default;
LootableController::~LootableController() = default;

// Life

void LootableController::OnEnable() {
    // The views are built at the first enabling and kept. Later enablings only subscribe them
    // again.
    if (_viewLogics.empty()) CreateViewLogics();
    for (const Ptr<LootableViewLogic>& logic : _viewLogics) logic->Subscribe();
    // After the views: they see a thing before it is saved and gone.
    _subscriptions.Add(model.OnHealthOver, Bind<&LootableController::HandleHealthOver>(this));
    _subscriptions.Add(model.OnImmediatelyDestroy, Bind<&LootableController::HandleImmediatelyDestroy>(this));
    _subscriptions.Add(model.OnHit, Bind<&LootableController::HandleHit>(this));
    // At the first enabling OnStart does the queueing. This covers a thing that was switched off
    // and on again after it had started.
    if (HasStarted()) Enqueue();
}

void LootableController::OnStart() { Enqueue(); }

void LootableController::OnDisable() {
    for (const Ptr<LootableViewLogic>& logic : _viewLogics) logic->Unsubscribe();
    // Without this, the next OnEnable would add the handlers a second time and each hit would be
    // handled twice.
    _subscriptions.Clear();
}

// In the order in which they hear of a blow.
void LootableController::CreateViewLogics() {
    const LootableViewDependencies& services = _services.Views;
    const auto add = [this](Ptr<LootableViewLogic> logic) { _viewLogics.push_back(std::move(logic)); };
    // Each view is built only if the part that it drives is set: without _uiAnchor there is
    // neither a health bar nor a message for a failed hit.
    if (_meshReceiver) add(New<MeshReplacerLootableLogic>(_meshReceiver));
    if (_highlightEffect) add(New<HighlightLootableLogic>(_highlightEffect, services));
    if (_resourceEmitPoint) add(New<ResourceFXLootableLogic>(_resourceEmitPoint, services));
    if (_uiAnchor) add(New<HealthBarLootableLogic>(_uiAnchor, services));
    if (_uiAnchor) add(New<UIAnchorLootableLogic>(_uiAnchor, services));
    if (_damageVisualizationPoint) add(New<DamageVisualizerLootableLogic>(_damageVisualizationPoint, services));
    if (_fxPoint) add(New<FXLootableLogic>(_fxPoint, services));
    if (!_colliders.empty()) {
        const auto colliders = New<ColliderLootableLogic>(_colliders, Ref<LootableController>(this), services);
        // Kept under its own type as well, because GetClosestPoint is not reached through the list
        // of general views.
        _colliderLogic = colliders;
        add(colliders);
    }
    if (_scaleTransform) {
        add(New<TweenLootableLogic>(
            TweenLootableLogic::Parts{_meshReceiver, _scaleTransform, _meshHolder, _isHealthOverHideDownAnim},
            services));
    }
    // Hands over the model that Subscribe attaches to, so it must be done before OnEnable
    // subscribes the views.
    for (const Ptr<LootableViewLogic>& logic : _viewLogics) logic->Initialize(model);
}

void LootableController::Enqueue() {
    // A thing waits in the queue at most once, even if it is switched off and on before its turn.
    if (model.IsInited || _isInitQueued || !_services.InitializationQueue) return;
    _isInitQueued = true;
    _services.InitializationQueue->Enqueue(Ref<LootableController>(this));
}

void LootableController::InitializeFromQueue() {
    // Cleared before the checks: a thing that is inactive at its turn is skipped, and can be
    // queued again when it is next enabled.
    _isInitQueued = false;
    if (model.IsInited || !IsActiveAndEnabled()) return;
    const auto saved = _services.SceneLootables ? _services.SceneLootables->TryGetHealth(model.ID) : std::nullopt;
    // Asks whether a value was saved, not how large it is. A saved 0 is passed on as 0 and not
    // taken for full health.
    saved ? model.CallInitEvent(*saved) : model.CallInitEvent();
    if (_services.ResourcesHandler) _services.ResourcesHandler->Add(Ref<LootableController>(this));
}

void LootableController::HandleHit() {
    // Stored under the same ID that InitializeFromQueue reads, so the ID has to stay the same
    // between visits.
    if (_services.SceneLootables) _services.SceneLootables->Save(model.ID, model.CurrentHealth);
}

void LootableController::HandleHealthOver() {
    // The delay leaves the views time to show the end, such as sinking or bursting.
    DestroyAfter(Ref<SceneObject>(Owner()), GameConfig::Instance->LootableObject->General.DestroyDelay);
    OnDestroyed();
    // The listeners are dropped after the first call, so none of them hears of the break twice.
    OnDestroyed.Clear();
    OnDeactivateAsWaypointTarget(*this);
}
// Unlike a break, this has no delay and raises neither OnDestroyed nor the waypoint event.
void LootableController::HandleImmediatelyDestroy() { Destroy(Ref<SceneObject>(Owner())); }

// Blows

int LootableController::Level() const { return model.Data->Level; }

void LootableController::Hit(bool isPlayer, bool isCrit) {
    PlayHitSound(model.GetHitAudio(), isPlayer, true);
    // A critical hit plays its extra sound on top of the usual one, not instead of it.
    if (isCrit) PlayHitSound(GameConfig::Instance->Sounds->LootCritExtra, isPlayer, false);
}
void LootableController::PlayHitSound(const Ptr<AudioData>& sound, bool isPlayer, bool withDelay) const {
    if (!sound || !_services.SoundHandler) return;
    _services.SoundHandler->PlayLootables(sound, Owner().Transform().Position(), isPlayer, withDelay);
}

void LootableController::FailHit(bool isPlayer) {
    // Sounds like an ordinary hit. What sets it apart comes from the views that listen to
    // OnFailHit.
    Hit(isPlayer, false);
    model.OnFailHit();
}
void LootableController::CallFx(FXType type) { model.OnFxAsked(type); }

void LootableController::DamageReceive(int damage) {
    // While overlap is off the damage is dropped, not kept for later.
    if (IsOverlapActive()) model.CallReceiveDamageEvent(damage);
}
void LootableController::CritDamageReceive(int damage) {
    if (IsOverlapActive()) model.CallReceiveCritDamageEvent(damage);
}

// Places

Vector3 LootableController::GetClosestPoint(Vector3 position) const {
    return _colliderLogic ? _colliderLogic->GetClosestPoint(position) : Owner().Transform().Position();
}
Vector3 LootableController::GetSquadPoint(const Ref<Transform>& asker) {
    constexpr float RingRadius = 0.5f;
    // Made when somebody first asks for a place. Later askers share it, so that it can tell their
    // places apart.
    if (!_lootPoints) _lootPoints.emplace(Ref<Transform>(Owner().Transform()), RingRadius);
    return _lootPoints->GetPosition(asker);
}
void LootableController::ReleaseSquadPoint(const Ref<Transform>& asker) {
    if (_lootPoints) _lootPoints->Release(asker);
}

// Being shown

void LootableController::Observe() {
    model.OnObserve();
    if (_services.SoundHandler) _services.SoundHandler->PlayHighlight();
}
Ref<Transform> LootableController::GetTransform() const { return Ref<Transform>(Owner().Transform()); }
std::string LootableController::ObservableID() const {
    const Ref<SimpleObserverById> observer = Owner().GetAbove<SimpleObserverById>();
    return observer ? observer->ID() : std::string();
}

}  // namespace game
