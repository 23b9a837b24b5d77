/*
 * Runs the object at which a wave is started, from its growing in to its shrinking away. A click
 * passes the request to the zones controller and then completes the trigger. Show, Hide and
 * Complete share one tween and kill the one still running, or the end of an old shrinking could
 * switch off an object that has just been shown again.
 */
#include "game/raids/towerdefense/WaveStartInformTrigger.h"

#include "game/interaction/inform/InformTriggerData.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/raids/towerdefense/IWaveZonesController.h"

namespace game {

DEFINE_REFLECTION(WaveStartInformTrigger, InformTriggerObjectController)
REGISTER_TYPE(WaveStartInformTrigger);

namespace {
constexpr float AnimationDuration = 0.5f;
}

void WaveStartInformTrigger::Show() {
    _scaling.Kill();
    Owner().SetActive(true);
    ResetTrigger();
    Owner().Transform().SetLocalScale(Vector3::Zero);
    _scaling = Tween::Scale(Owner().Transform(), Vector3::One, AnimationDuration).SetEase(Ease::OutBack);
}
void WaveStartInformTrigger::Hide() {
    _scaling.Kill();
    Owner().SetActive(false);
}

void WaveStartInformTrigger::Complete() {
    InformTriggerObjectController::Complete();
    _scaling.Kill();
    _scaling = Tween::Scale(Owner().Transform(), Vector3::Zero, AnimationDuration)
                   .SetEase(Ease::InBack)
                   .OnComplete(Bind(this, [this] { Owner().SetActive(false); }));
}

Ptr<InformTriggerData> WaveStartInformTrigger::GetInformData() {
    Data()->Description = New<MadeTextSetter>(Bind(this, [this] {
        // In the second of five waves the numbers are 2 and 5; without a controller both are 0.
        const int wave = _zonesController ? _zonesController->CurrentWaveNumber() : 0;
        const int all = _zonesController ? _zonesController->TotalWaves() : 0;
        return Localization::Text("inform.wave_count", "Wave {0}/{1}", wave, all);
    }));
    Data()->InformType = InformType::DefaultInfo;
    Data()->IsButtonEnabled = true;
    Data()->IsButtonInteractive = true;
    return Data();
}

void WaveStartInformTrigger::ButtonClickAction() {
    if (!_zonesController) return;
    _zonesController->OnWaveStartRequested();
    Complete();
}

}  // namespace game
