/*
 * Three separate views answer the model's OnDead and OnRestore: one swaps the animation for
 * ragdoll physics, one fades the materials and one takes the shadows away. Each starts something
 * timed at death and cancels it at restore, so that the last death doesn't run on into the next
 * life. The falls also share counters among all enemies: one spreads many deaths over several
 * frames, the other decides whether the player collides with bodies.
 */
#include "game/entities/enemies/views/DeadEnemyViews.h"

#include "engine/drawing/Renderer.h"
#include "engine/objects/Layers.h"
#include "engine/physics/Physics.h"
#include "game/core/physics/RagdollOperations.h"
#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

DEFINE_REFLECTION(EnemyDeadPhysicObjectsView, NoBase, _ragdollOperations, _animator, _forceStrength, _yDirection,
                  _gravityMultiplier, _gravityBoostDuration)
DEFINE_REFLECTION(DeathMaterialEnemyView, NoBase, _targetDesaturation, _targetLightInfluence, _fadeDuration, _fadeEase)
DEFINE_REFLECTION(ShadowFadeEnemyView, NoBase, _fadeDuration)
REGISTER_TYPE(EnemyDeadPhysicObjectsView);
REGISTER_TYPE(DeathMaterialEnemyView);
REGISTER_TYPE(ShadowFadeEnemyView);

// The fall

namespace {

// Of all enemies together.
int lastFrameWithDeaths = 0;
int deathsInThatFrame = 0;
int passableBodies = 0;  // she walks through them

/// Each doll is seven bodies: when dozens die in one frame, the last of them fall a few frames later.
int FramesUntilFall() {
    constexpr int DollsPerFrame = 10;
    // The first death in a new frame starts the count again. Deaths 1 to 10 of a frame get 0, so
    // they fall at once; 11 to 20 get 1, and the 25th gets 24 / 10 = 2 frames of delay.
    if (std::exchange(lastFrameWithDeaths, Clock::FrameCount()) != Clock::FrameCount()) deathsInThatFrame = 0;
    return deathsInThatFrame++ / DollsPerFrame;
}

}  // namespace

void EnemyDeadPhysicObjectsView::FillUnset() {
    if (!_animator) _animator = Owner().GetBelow<Animator>(Inactive::Include);
    if (!_ragdollOperations) _ragdollOperations = Owner().GetBelow<RagdollOperations>(Inactive::Include);
}

void EnemyDeadPhysicObjectsView::OnInitializing() {
    _blowWarning = Owner().FindBelow("BlowWarning", Inactive::Include);
    if (!_ragdollOperations) return;
    _ragdollOperations->RefreshComponents();
    _ragdollOperations->DisableRagdoll();
}

void EnemyDeadPhysicObjectsView::OnSubscribeEvents() {
    // Without a ragdoll neither handler is bound, which is why Fall, PullDown and HandleRestore
    // use it unchecked.
    if (!_ragdollOperations) return;
    subscriptions.Add(Model->OnDead, Bind<&EnemyDeadPhysicObjectsView::HandleDead>(this));
    subscriptions.Add(Model->OnRestore, Bind<&EnemyDeadPhysicObjectsView::HandleRestore>(this));
}

void EnemyDeadPhysicObjectsView::HandleDead() {
    // Clears what is left of an earlier fall, so that there is one timer and one pull at a time.
    EndFall();
    const int frames = FramesUntilFall();
    if (frames == 0) return Fall();
    _fall = AfterFrames(frames, Bind<&EnemyDeadPhysicObjectsView::Fall>(this));
}

void EnemyDeadPhysicObjectsView::Fall() {
    constexpr float PlayerPassesFor = 1;  // seconds
    // The animator goes off before the ragdoll comes on, or both would move the same bones. From
    // then on it can't hide the warning any more, so that is done here.
    if (_animator) _animator->SetEnabled(false);
    if (_blowWarning) _blowWarning->SetActive(false);
    _ragdollOperations->EnableRagdoll();
    // The lift is added before normalizing, so it changes the angle and not the force. A level
    // direction of length 1 with a lift of 0.25 rises by about 14 degrees.
    const Vector3 direction = (FallDirection() + Vector3::Up * _yDirection).Normalized();
    _ragdollOperations->AddForce(direction, _forceStrength, ForceMode::Impulse);
    LetPlayerThrough(true);
    _playerBlocked = After(PlayerPassesFor, Bind(this, [this] { LetPlayerThrough(false); }));
    _pull = StartRoutine(PullDown());
}

// Takes the best source there is: the blow itself, then the way from the attacker, then the way
// from the player. If there is none the result is zero, and Fall is left with the upward part
// alone.
Vector3 EnemyDeadPhysicObjectsView::FallDirection() const {
    if (Model->LastHitDirection != Vector3::Zero) return Model->LastHitDirection;
    const Vector3 place = Owner().Transform().Position();
    if (Model->LastAttacker) return (place - Model->LastAttacker->Position()).Normalized();
    return _player ? (place - _player->GetPosition()).Normalized() : Vector3::Zero;
}

Routine EnemyDeadPhysicObjectsView::PullDown() {
    // Normal gravity works anyway, so only the surplus is added: a multiplier of 2 adds it once
    // more, and 1 adds nothing.
    const Vector3 extra = Physics::Gravity() * (_gravityMultiplier - 1);
    for (double elapsed = 0; elapsed < _gravityBoostDuration; elapsed += Clock::StepSeconds) {
        _ragdollOperations->AddForce(extra, 1, ForceMode::Acceleration);
        co_await At(FramePoint::Step);
    }
}

void EnemyDeadPhysicObjectsView::HandleRestore() {
    // Comes first, because a delayed fall that is still waiting would otherwise switch the ragdoll
    // on in the restored enemy.
    EndFall();
    _ragdollOperations->DisableRagdoll();
    if (_animator) _animator->SetEnabled(true);
}

void EnemyDeadPhysicObjectsView::EndFall() {
    _fall.Cancel();
    _pull.Stop();
    _playerBlocked.Cancel();
    LetPlayerThrough(false);
}

/// The layers' rule holds for the whole game: it lasts as long as anybody falls, and no longer.
void EnemyDeadPhysicObjectsView::LetPlayerThrough(bool isOn) {
    // A repeated call with the same value must not count twice, since EndFall calls this whether
    // or not the body was passable. With two bodies down, the first to finish brings the count
    // from 2 to 1 and the player still passes; the second brings it to 0 and collisions return.
    if (std::exchange(_isPassable, isOn) == isOn) return;
    passableBodies += isOn ? 1 : -1;
    // Not by her present layer: she has another one while she lies there.
    if (_ragdollOperations) _ragdollOperations->SetIgnoreLayerCollision(Layers::ByName("Player"), passableBodies > 0);
}

// The look

void DeathMaterialEnemyView::OnInitializing() { _renderers = Owner().GetAllBelow<Renderer>(Inactive::Include); }

void DeathMaterialEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnDead, Bind<&DeathMaterialEnemyView::HandleDead>(this));
    subscriptions.Add(Model->OnRestore, Bind<&DeathMaterialEnemyView::HandleRestore>(this));
}

void DeathMaterialEnemyView::HandleDead() {
    // A second death report before the restore doesn't start the fade from the beginning.
    if (std::exchange(_isDeathApplied, true)) return;
    _fadeTween.Kill();
    _fadeTween =
        Tween::Value(0.f, 1.f, _fadeDuration,
                     Bind(this,
                          [this](float part) {
                              // Light influence goes from 1 to its target: with a target of 0,
                              // half of the way gives 0.5. The clamp keeps it in that range even
                              // if an ease overshoots.
                              Show(_targetDesaturation * part, 1 + (_targetLightInfluence - 1) * Clamp01(part));
                          }))
            .SetEase(_fadeEase);
}

void DeathMaterialEnemyView::HandleRestore() {
    _fadeTween.Kill();
    _isDeathApplied = false;
    Show(0, 1);
}

void DeathMaterialEnemyView::Show(float desaturation, float lightInfluence) {
    static const PropertyId Desaturation("_Desaturation");
    static const PropertyId LightInfluence("_LightInfluence");
    for (const Ref<Renderer>& renderer : _renderers) {
        if (!renderer) continue;
        // The block is read, changed and set back, so that other values in it are kept.
        PropertyBlock block = renderer->Block();
        block.SetFloat(Desaturation, desaturation);
        block.SetFloat(LightInfluence, lightInfluence);
        renderer->SetBlock(block);
    }
}

void ShadowFadeEnemyView::OnInitializing() {
    _renderers = Owner().GetAllBelow<Renderer>(Inactive::Include);
    // Those without a shadow are dropped here, before anything is switched. Otherwise
    // CastShadows(true) would give them one at restore.
    std::erase_if(_renderers, [](const Ref<Renderer>& renderer) { return !renderer->CastShadows(); });
}

void ShadowFadeEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnDead, Bind(this, [this] {
                          _fade.Cancel();
                          // The shadow doesn't fade by degrees: it stays for _fadeDuration and
                          // then goes in one step.
                          _fade = After(_fadeDuration, Bind(this, [this] { CastShadows(false); }));
                      }));
    subscriptions.Add(Model->OnRestore, Bind<&ShadowFadeEnemyView::OnUnsubscribeEvents>(this));
}

// Also bound to OnRestore: both the next life and the end of the subscriptions need the timer gone
// and the shadows back.
void ShadowFadeEnemyView::OnUnsubscribeEvents() {
    _fade.Cancel();
    CastShadows(true);
}

void ShadowFadeEnemyView::CastShadows(bool isOn) {
    for (const Ref<Renderer>& renderer : _renderers) {
        if (renderer) renderer->SetCastShadows(isOn);
    }
}

}  // namespace game
