#pragma once

namespace game {

struct TurretBuildSpotPanelData;
class UpgradeStatDeltaRow;

/// Names a turret and its next level, with the numbers that change.
class BuildSpotUpgradeView final : public Component {
public:
    void Show(const TurretBuildSpotPanelData& data);
    DECLARE_REFLECTION(BuildSpotUpgradeView)

private:
    Ref<Label> _title;
    Ref<Image> _icon;
    Ref<Label> _levels;
    std::vector<Ref<UpgradeStatDeltaRow>> _statRows;
    Ref<UpgradeStatDeltaRow> _powerRow;
};

}  // namespace game
