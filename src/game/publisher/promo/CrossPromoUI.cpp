/*
 * Fills a window from one content record, brings it up and takes it down again. Show claims the
 * static _open, and Hide gives it up before anything else, so of several ways to close only the
 * first has an effect. Presses on the play and talk buttons are just passed on as events and leave
 * the window where it is. When the content holds the game, _silence keeps the sound muted until
 * Hide or OnDestroy lets go of it.
 */
#include "game/publisher/promo/CrossPromoUI.h"

#include "engine/audio/AudioListener.h"
#include "game/publisher/promo/PromoScreen.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(CrossPromoUI, NoBase, _background, _window, _title, _description, _reward, _rewardText,
                  _rewardTextFormat, _withoutClip, _clip, _logo, _icon, _playNow, _talk, _close)
REGISTER_TYPE(CrossPromoUI);

void CrossPromoUI::Show(const PromoWindowContent& content) {
    _open = this;
    _title->SetPlain(true);
    _title->SetText(content.Title);
    _description->SetPlain(true);
    _description->SetText(content.Description);
    // A reward of 0 hides the whole block; the text is still filled in, but isn't seen.
    _reward->SetActive(content.Reward > 0);
    _rewardText->SetText(Format(_rewardTextFormat, content.Reward));
    _clip->Owner().SetActive(content.Clip.has_value());
    if (!content.Clip) {
        RectTransform* window = RectOf(*_window);
        window->SetSize(Axis::Y, _withoutClip.Height);
        window->SetAnchoredPosition({0, _withoutClip.Raised});
    }
    _background->SetActive(content.HoldsGame);
    _talk->Owner().SetActive(content.CanTalk);
    _playNow->Subscribe(Bind(this, [this] { OnDownload(); }));
    _talk->Subscribe(Bind(this, [this] { OnTalk(); }));
    _close->Subscribe(Bind<&CrossPromoUI::Hide>(this));
    if (content.HoldsGame) {
        _silence = AudioListener::HoldMute();
        EventHolder<UIEvents::PromotionShowing>::CallEvent({});
    } else {  // other windows would lie under it
        // This kind of window doesn't stop the game, so it has to go when the player leaves the
        // level.
        _display.Hear<UIEvents::OnInGameExit>(Bind<&CrossPromoUI::Hide>(this));
    }
    SetActiveWithAnimation(_window);
    if (content.Clip) _clip->ShowClip(*content.Clip);
    if (content.Logo) _logo->ShowPicture(*content.Logo);
    if (content.Icon) _icon->ShowPicture(*content.Icon);
    RevealCloseButton(content.CloseButtonDelay).Forget();
}

Task<> CrossPromoUI::RevealCloseButton(float delay) {
    // With a delay of 0 the cross is there at once. With 3 it is hidden first and comes after
    // three seconds of real time, even if game time stands still.
    _close->Owner().SetActive(delay <= 0);
    if (delay <= 0) co_return;
    co_await Seconds(delay, ClockKind::Unscaled);
    _close->Owner().SetActive(true);
}

Task<> CrossPromoUI::Celebrate() {
    const Ref<Transform> reward = &_reward->Transform();
    co_await Tween::PunchScale(reward, Vector3::One * 0.5f, 0.6f, 5).SetUnscaled().Quiet();
    co_await Seconds(1, ClockKind::Unscaled);
    Hide();
}

void CrossPromoUI::Hide() {
    // A press on the cross during Celebrate closes the window first; the Hide at the end of
    // Celebrate then stops here, and PromotionClosing isn't sent twice.
    if (_open != this) return;
    _open = nullptr;
    _silence = nullptr;
    EventHolder<UIEvents::PromotionClosing>::CallEvent({});
    _background->SetActive(false);
    // The object is destroyed only when the closing animation is over, or there would be nothing
    // left to animate.
    SetInactiveWithAnimation(_window, Bind(this, [this] { Destroy(Ref<Object>(&Owner())); }));
}

}  // namespace game
