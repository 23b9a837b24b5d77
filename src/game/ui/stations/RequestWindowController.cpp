/*
 * Shows one part of a repair's price and turns a press into either a payment event or a search.
 * Show keeps the progression it is given, and Data and IsCompleted answer from that, so new
 * progress counts here only after another Show. HasAny asks the store each time instead. PopUp and
 * Jump keep their tweens, so that a new run or the end of the component can kill the old one.
 */
#include "game/ui/stations/RequestWindowController.h"

#include "game/config/GameConfig.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

DEFINE_REFLECTION(RequestWindowController, NoBase, _icon, _counter, _button, _buttonImage, _buttonText, _completed,
                  _payColor, _searchColor, _missingColor, _enoughColor)
REGISTER_TYPE(RequestWindowController);

void RequestWindowController::OnWake() { _button->Subscribe(Bind<&RequestWindowController::Press>(this)); }
void RequestWindowController::OnDestroy() {
    // Both tweens work on objects of this window, so they must not outlive it.
    _scale.Kill();
    _jump.Kill();
}

bool RequestWindowController::HasAny() const { return _services.Resources->GetResourceCount(Data()) > 0; }

void RequestWindowController::Show(const RepairableProgression& progression) {
    _progression = progression;
    _icon->SetSprite(Data()->Icon);
    const int left = progression.LeftProgression();
    // What she has counts only up to what is left. With 4 of 10 paid and 3 in store the label says
    // 7/10 in the missing colour; with 8 in store it stops at 10/10.
    const int has = std::min(_services.Resources->GetResourceCount(Data()), left);
    _counter->SetText(left > 0 ? Format("{0}/{1}", progression.Progression + has, progression.Target) : "");
    _counter->SetColor(has < left ? _missingColor : _enoughColor);
    _completed->SetActive(progression.IsCompleted());
    _button->Owner().SetActive(!progression.IsCompleted());
    _buttonImage->SetColor(HasAny() ? _payColor : _searchColor);
}
void RequestWindowController::SetButtonText(const Ptr<LocalizationTextSetter>& text) {
    if (text) text->SetupText(_buttonText);
}

void RequestWindowController::Press() {
    // One unit is enough for a payment. The event carries no amount, only the resource and the
    // place of the icon on the canvas.
    if (HasAny()) {
        const Vector3 place = WorldToCanvasConverter::PointBehind(_icon->Owner());
        return EventHolder<FixableEvents::OnFixPayment>::CallEvent({Data(), place});
    }
    _services.Informer->ShowNoResource(Data());
    _services.Messages->Publish(SearchResourceMessage{.Resource = Data(), .IgnoreLevel = true});
}

void RequestWindowController::PopUp(float delay) {
    const auto& config = GameConfig::Instance->UITweens->InformationPanelAnimationBlock;
    _scale.Kill();
    Transform& row = Owner().Transform();
    // Set at once and not by the tween, so that the window stays unseen during the delay.
    row.SetLocalScale(Vector3::Zero);
    _scale = Tween::Scale(row, 1, config.ResourceAppearanceDuration).SetEase(Ease::OutBack).SetDelay(delay);
}

void RequestWindowController::Jump() {
    const RequestWindowBlock& config = GameConfig::Instance->UI->RequestWindow;
    const auto punch = [&](SceneObject& part, float power) {
        return Tween::PunchScale(part.Transform(), Vector3::One * power, config.UpdateDuration,
                                 config.UpdatePunchVibrato, config.UpdatePunchElasticity)
            .SetEase(config.UpdateCurve);
    };
    // Ended before the new sequence is built, so that two punches don't pull on the same scales.
    _jump.Kill(true);
    _jump = NewSequence();
    _jump.Join(punch(Owner(), config.GeneralPunchPower))
        .Join(punch(_icon->Owner(), config.UpdatePunchPower))
        .Join(punch(_counter->Owner(), config.UpdatePunchPower));
    // Punches whichever of the two Show left visible, so Show has to come before Jump when a
    // payment completes the part.
    if (IsCompleted()) {
        _jump.Join(punch(*_completed, config.UpdatePunchPower));
    } else {
        _jump.Join(Tween::PunchScale(_button->Owner().Transform(), Vector3::One * config.ButtonPunchPower,
                                     config.ButtonDuration, config.ButtonPunchVibrato, config.ButtonPunchElasticity)
                       .SetEase(config.ButtonCurve));
    }
}

}  // namespace game
