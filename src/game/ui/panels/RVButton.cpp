/*
 * A press raises OnRvSuccessShowed at once while the ad-skip service reports reward without ads;
 * otherwise it asks for a video under _placement and raises the event only if that was watched.
 */
#include "game/ui/panels/RVButton.h"

#include "game/publisher/QuorvelHandler.h"
#include "game/shop/IAdSkipStateService.h"

namespace game {

DEFINE_REFLECTION(RVButton, BaseButton, _buttonText)
REGISTER_TYPE(RVButton);

void RVButton::SetLabelText(std::string text) {
    if (_buttonText) _buttonText->SetText(std::move(text));
}
void RVButton::Disappear() {
    // InitButton has to come again before the next press.
    _placement.clear();
    BaseButton::Disappear();
}

void RVButton::PressAction() {
    if (_adSkipState && _adSkipState->IsNoRewardAds()) return OnRvSuccessShowed();
    QuorvelHandler::ShowReward(_placement, Bind(this, [this](bool isWatched) {
                                   if (isWatched) OnRvSuccessShowed();
                               }));
}

}  // namespace game
