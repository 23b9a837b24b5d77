/*
 * Runs a pile of one resource that is collected through an ads button before its time runs out.
 * Begin sets the content and the time, OnUpdate counts down, and the pile ends in either Collect
 * or Vanish. Both set _isOver, after which the countdown, the offer and a second Collect do
 * nothing.
 */
#include "game/lootbox/piles/RewardedResourcePileView.h"

#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/ISimpleMoveToCounterVisualizationService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/ui/panels/StationPlace.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(RewardedResourcePileView, NoBase, _heap, _head, _interactionTrigger, _panel, _resourceIcon,
                  _amountText, _rewardButton)
REGISTER_TYPE(RewardedResourcePileView);

void RewardedResourcePileView::OnWake() {
    _interactionTrigger->OnEnter.Add(Bind(this, [this] { Offer(true); }));
    _interactionTrigger->OnExit.Add(Bind(this, [this] { Offer(false); }));
    _rewardButton->Initialize("rew_resource_pile");
    _rewardButton->OnSucceeded.Add(Bind<&RewardedResourcePileView::Collect>(this));
    _positioner.Start(Bind(this, [this] { _panel->Follow(_head->Position()); }));
}

// _secondsLeft is 0 until this runs, and OnUpdate takes 0 as time up, so call it before the first
// update.
void RewardedResourcePileView::Begin(const ResourceCapacity& content, float seconds,
                                     const Ptr<SceneObject>& collectVfx) {
    _content = content;
    _secondsLeft = seconds;
    _collectVfx = collectVfx;
    _resourceIcon->SetSprite(content.Data->Icon);
    _amountText->SetText(Format("+{0}", content.Capacity));
    SetActiveWithAnimation(_heap);
}

void RewardedResourcePileView::OnUpdate() {
    // Its time stands still while she sees it, or watches the video for it.
    if (_isOver || _rewardButton->IsWatching() || IsInSight(Owner().Transform().Position())) return;
    // With 10 seconds given and 4 more spent in sight, the pile goes after 14.
    _secondsLeft -= Clock::Delta();
    if (_secondsLeft <= 0) Vanish();
}

// Judges a single point. Without a main camera Z is 0, so nothing is in sight. An X of 1.2 clamps
// to 1, differs from itself and is outside; 0 and 1 are still inside.
bool RewardedResourcePileView::IsInSight(Vector3 place) {
    const Ref<Camera> camera = Camera::Main();
    const Vector3 seen = camera ? camera->WorldToViewport(place) : Vector3::Zero;
    return seen.Z > 0 && Clamp01(seen.X) == seen.X && Clamp01(seen.Y) == seen.Y;
}

void RewardedResourcePileView::Offer(bool isNear) {
    if (_isOver) return;
    isNear ? SetActiveWithAnimation(_rewardButton) : SetInactiveWithAnimation(_rewardButton);
}

void RewardedResourcePileView::Collect() {
    if (std::exchange(_isOver, true)) return;
    const Vector3 place = _head->Position();
    const Ptr<IRewardData> reward = _services.Rewards->Resolve(*_content.Data, _content.Capacity, "resource_pile");
    if (_services.Giver->TryExecute(*reward)) _services.Flights->Visualize({reward}, place);
    constexpr float VfxSeconds = 3;
    // The effect is an object of its own, so it can play on after the pile is destroyed.
    if (_collectVfx) DestroyAfter(Instantiate(*_collectVfx, {.Position = place}), VfxSeconds);
    Destroy(Owner());
}

void RewardedResourcePileView::Vanish() {
    // The time stays at or below 0, so without this OnUpdate would call Vanish again while the
    // heap animates away.
    _isOver = true;
    _panel->Owner().SetActive(false);
    SetInactiveWithAnimation(_heap, Bind(this, [this] { Destroy(Owner()); }));
}

}  // namespace game
