/*
 * Keeps a stack of the places that want to speak and puts the last of them on one shared panel.
 * Activation and deactivation events change the stack through Show and Hide; Speak fills the
 * layout, prepares its animation and lets the panel appear. Position events move the panel through
 * KeepClear, and presses go back out as an event with the current speaker's data.
 */
#include "game/ui/inform/InformTriggerUIController.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/PublisherTuning.h"
#include "game/rendering/PulseAnimator.h"
#include "game/ui/UIEvents.h"
#include "game/ui/inform/InformPanelAnimation.h"
#include "game/ui/inform/VisualPanelHelper.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

DEFINE_REFLECTION(InformTriggerUIController, NoBase, _canvas, _visualHolder, _panel, _panelButton, _clickButton,
                  _visualPanelHelper, _informPanelAnimation)
REGISTER_TYPE(InformTriggerUIController);

void InformTriggerUIController::OnWake() {
    using Self = InformTriggerUIController;
    _appearance.emplace(_panel->Owner().Get<CanvasGroup>(), _panel);
    _panelButton->Subscribe(Bind<&Self::ClickAction>(this));
    _clickButton->Subscribe(Bind<&Self::ClickAction>(this));
    // A press on a disabled button is reported in the same way as any other.
    _clickButton->OnInactiveClick.Add(Bind<&Self::ClickAction>(this));

    _events.Hear<InformTriggerEvents::OnActivation>(
        Bind(this, [this](const InformTriggerEvents::OnActivation& place) { Show(place.InformTriggerData); }));
    _events.Hear<InformTriggerEvents::OnDeactivation>(
        Bind(this, [this](const InformTriggerEvents::OnDeactivation& place) { Hide(place.InformTriggerData); }));
    _events.Hear<InformTriggerEvents::OnUpdatePosition>(Bind<&Self::Place>(this));
    _events.Hear<UIEvents::OnInGameEnter>(Bind(this, [this] {
        _visualHolder->SetActive(true);
        // Writes the texts again without Speak, so the panel doesn't play its entrance anew.
        if (!_speakers.empty()) _visualPanelHelper->SetVisual(*_speakers.back());  // perhaps in another language
    }));
    _events.Hear<UIEvents::OnInGameExit>(Bind(this, [this] { _visualHolder->SetActive(false); }));
}

void InformTriggerUIController::Show(const Ptr<InformTriggerData>& data) {
    if (!data) return;
    // A place that is already listed keeps its rank. With A, B listed, A again changes nothing,
    // while B again replays the entrance.
    if (std::ranges::find(_speakers, data) == _speakers.end()) _speakers.push_back(data);
    if (IsSpeaking(data)) Speak();
}

void InformTriggerUIController::Speak() {
    _canvas->Owner().SetActive(true);
    // The order matters: SetVisual picks the layout and writes its text, then the reset takes that
    // text away for typing. Reversed, the reset would work on the previous layout.
    _visualPanelHelper->SetVisual(*_speakers.back());
    const PresetByInformType* layout = _visualPanelHelper->CurrentInformType();
    // There is no layout if none has matched so far; the arrow is still animated then.
    _informPanelAnimation->ResetAnimationSetup(layout ? layout->Description : nullptr);
    _appearance->Appear(Bind(this, [this] { _informPanelAnimation->OnShow(); }));
}

void InformTriggerUIController::Hide(const Ptr<InformTriggerData>& data) {
    // Must be asked before the erase. With A, B listed, removing A leaves B undisturbed, while
    // removing B lets A speak again.
    const bool wasSpeaking = IsSpeaking(data);
    std::erase(_speakers, data);
    if (!wasSpeaking) return;
    if (!_speakers.empty()) return Speak();
    // The canvas is switched off only when the disappearance is done, so that it can be seen.
    _appearance->Disappear(Bind(this, [this] { _canvas->Owner().SetActive(false); }));
}

void InformTriggerUIController::Place(const InformTriggerEvents::OnUpdatePosition& place) {
    // Places further down the stack may still send positions, which would pull the panel away from
    // the speaker.
    if (!IsSpeaking(place.InformTriggerData)) return;
    if (PublisherTuning::remoteConfig.Current().IsUIInformerStaticPosition) return;
    // Only the position changes, not the stack, so the next update after the quiet moment brings
    // the panel back.
    if (QuietMoment::IsShownSomething()) return _panel->SetAnchoredPosition(RectTransform::ParkingPlace);
    _panel->SetAnchoredPosition(
        KeepClear(WorldToCanvasConverter::ConvertWorldPositionToCanvas(place.WorldPosition, _canvas)));
}

/// Between the columns of buttons and materials, below the counters, and not over the hero. The point is the middle of
/// its lower edge.
Vector2 InformTriggerUIController::KeepClear(Vector2 over) const {
    constexpr float Counters = 150;
    constexpr float Offers = 232;       // at the right they hang below the counters,
    constexpr float OffersBegin = 480;  // as far from the edge
    constexpr float Column = 184;
    const Vector2 half = _canvas->Size() * 0.5f;
    const Vector2 size = _panel->Size();
    // On a canvas 1080 wide, a panel of 400 may move 540 - 200 - 184 = 156 to either side. For a
    // panel too wide to fit, the limit is 0: it stays centred, and clamp gets a valid range.
    const float aside = std::max(half.X - size.X * 0.5f - Column, 0.f);
    over.X = std::clamp(over.X, -aside, aside);
    if (_player) {
        constexpr float Height = 2;
        const Vector3 place = _player->GetPosition();
        const Vector2 feet = WorldToCanvasConverter::ConvertWorldPositionToCanvas(place, _canvas);
        const Vector2 head =
            WorldToCanvasConverter::ConvertWorldPositionToCanvas(place + Vector3::Up * Height, _canvas);
        // Her height on the canvas, which also serves as her width, so the test follows the
        // camera's zoom.
        const float around = head.Y - feet.Y;
        // A panel whose upper edge is no higher than her feet is left where it is.
        const bool isOverHer = std::abs(over.X - feet.X) < (size.X + around) * 0.5f && over.Y + size.Y > feet.Y;
        // With feet at 0 and head at 100, the lower edge rises to at least 120.
        if (isOverHer) over.Y = std::max(over.Y, head.Y + 0.2f * around);
    }
    const bool isBelowOffers = over.X + size.X * 0.5f > half.X - OffersBegin;
    // Applied last, so staying below the counters wins over staying clear of her. With half the
    // height at 960 and a panel 200 high, the lower edge ends at 610 at most, or at 528 below the
    // offers.
    over.Y = std::min(over.Y, half.Y - (isBelowOffers ? Offers : Counters) - size.Y);
    return over;
}

void InformTriggerUIController::ClickAction() {
    if (_speakers.empty()) return;  // on its way out
    const PresetByInformType* layout = _visualPanelHelper->CurrentInformType();
    if (layout && layout->Pulser) layout->Pulser->Pulse();
    EventHolder<InformTriggerEvents::OnButtonClick>::CallEvent({_speakers.back()});
}

}  // namespace game
