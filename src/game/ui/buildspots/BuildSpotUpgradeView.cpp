/*
 * Fills the upgrade panel from one set of data: title, icon, levels such as "2 → 3", and the rows
 * of changing numbers.
 */
#include "game/ui/buildspots/BuildSpotUpgradeView.h"

#include "game/localization/LocalizationTextSetter.h"
#include "game/turrets/buildspots/TurretBuildSpotPanelData.h"
#include "game/ui/panels/UpgradeStatDeltaRow.h"

namespace game {

DEFINE_REFLECTION(BuildSpotUpgradeView, NoBase, _title, _icon, _levels, _statRows, _powerRow)
REGISTER_TYPE(BuildSpotUpgradeView);

void BuildSpotUpgradeView::Show(const TurretBuildSpotPanelData& data) {
    // Without a title the label keeps its former text.
    if (data.Title) data.Title->SetupText(_title);
    _icon->SetSprite(data.Icon);
    _levels->SetText(Format("{0} → {1}", data.CurrentLevel, data.NextLevel));
    for (const Ref<UpgradeStatDeltaRow>& row : _statRows) row->Refresh(data.StatsRegistry, data.PreviewBonuses);
    // A next power of 0 hides the row, while 120 and 150 are shown as a change between them.
    if (data.NextPower > 0) {
        _powerRow->Show(static_cast<float>(data.CurrentPower), static_cast<float>(data.NextPower));
    } else {
        _powerRow->Hide();
    }
}

}  // namespace game
