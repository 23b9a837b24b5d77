/*
 * Shows the planets and waits for the player through two completion sources: the general button
 * completes the first, the end of the hiding animation the second. Both are renewed within each
 * showing, so a press from before cannot end a new wait.
 */
#include "game/raids/map/window/RaidMapPlanetSelectionView.h"

#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(RaidMapPlanetSelectionView, NoBase, _root, _generalButton, _futurePlanetButtons)
REGISTER_TYPE(RaidMapPlanetSelectionView);

void RaidMapPlanetSelectionView::Construct(Ref<UIInformer> informer, Ref<ITutorialProvider> tutorials) {
    _uiInformer = std::move(informer);
    _hand.emplace(std::move(tutorials));
}

void RaidMapPlanetSelectionView::OnWake() {
    _generalButton->Subscribe(Bind(this, [this] { _choice.Complete(); }));
    for (const Ref<BaseButton>& planet : _futurePlanetButtons) {
        planet->Subscribe(
            Bind(this, [this] { _uiInformer->ShowMessage(UIInformerMessageType::CompletePreviousPlanet); }));
    }
}

// Cut off halfway, hand and picture go at once, without the animation.
void RaidMapPlanetSelectionView::OnDisable() {
    _hand->Hide();
    _root->SetActive(false);
}

Task<> RaidMapPlanetSelectionView::ShowAsync(CancelToken token) {
    constexpr float SecondsToLook = 1.5f;
    _choice = {};
    SetActiveWithAnimation(_root);
    _hand->Show("raid_map_planet_tutorial", "", SecondsToLook);
    co_await _choice.Result().With(token);
    _hand->Hide();
    // Renewed before the animation starts, since its callback completes this one.
    _gone = {};
    SetInactiveWithAnimation(_root, Bind(this, [this] { _gone.Complete(); }));
    co_await _gone.Result().With(token);
}

}  // namespace game
