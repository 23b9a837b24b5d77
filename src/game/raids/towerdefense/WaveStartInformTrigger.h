#pragma once

#include "game/interaction/inform/InformTriggerObjectController.h"

namespace game {

class IWaveZonesController;

/// Where the player of a defense raid starts the next wave.
class WaveStartInformTrigger final : public InformTriggerObjectController {
public:
    void Construct(Optional<IWaveZonesController> zonesController) { _zonesController = zonesController; }

    void Show();
    /// At once, since the wave has begun by itself.
    void Hide();
    void Complete() override;
    Ptr<InformTriggerData> GetInformData() override;
    DECLARE_REFLECTION(WaveStartInformTrigger, InformTriggerObjectController)

private:
    void ButtonClickAction() override;

    Ref<IWaveZonesController> _zonesController;
    Tween _scaling;
};

}  // namespace game
