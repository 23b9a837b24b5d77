#include "game/localization/LocalizationService.h"
#include "game/progression/choices/ChoicePanel.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/turrets/buildspots/BuildSpotContext.h"

namespace game {

/// Says what she is choosing: a turret, or what the next level of hers brings.
class TurretChoicePanel final : public ChoicePanel {
public:
    REFLECT_DERIVED(TurretChoicePanel, ChoicePanel, _titleText)

protected:
    void OnPanelShown() override {
        const bool isUpgrade = dynamic_cast<BuildSpotContext&>(Scenario()->Context()).IsUpgrade();
        _titleText->SetText(isUpgrade ? Localization::Text("turret.choose_upgrade", "Choose an upgrade")
                                      : Localization::Text("turret.choose", "Choose a turret"));
    }

private:
    Ref<Label> _titleText;
};
REGISTER_TYPE(TurretChoicePanel);

}  // namespace game
