#include "game/raids/map/panels/RaidMapRaidInfoPanelView.h"
#include "game/raids/towerdefense/ITowerDefenseRaidRemoteContainer.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

/// Its marks say how hard it is, and some wait for a quest.
class TowerDefenseRaidMapRaidInfoPanelView final : public RaidMapRaidInfoPanelView {
public:
    void Construct(Services common, ITowerDefenseRaidRemoteContainer& balance, Ref<ITaskProvider> quests) {
        RaidMapRaidInfoPanelView::Construct(std::move(common));
        _balance = &balance;
        _quests = std::move(quests);
    }

private:
    const TowerDefenseRaidInfo& Raid() const { return dynamic_cast<const TowerDefenseRaidInfo&>(*raid); }
    ResourceCapacity Price() const override { return _values.EnterCost; }
    int PowerRequired() const override { return _values.PowerToOpen; }
    Ptr<LocalizationTextSetter> LockMessage() const override {
        const bool isLocked = !Raid().LockTask.empty() && !_quests->IsTaskCompleted(Raid().LockTask);
        return isLocked ? Raid().LockMessage : nullptr;
    }
    void ApplyPanelSpecificData() override {
        _values = _balance->GetData(Raid());
        int marks = static_cast<int>(_values.Difficulty) + 1;
        for (const Ref<SceneObject>& mark : _difficultyImages) mark->SetActive(marks-- > 0);
    }

    std::vector<Ref<SceneObject>> _difficultyImages;

    ITowerDefenseRaidRemoteContainer* _balance = nullptr;
    Ref<ITaskProvider> _quests;
    TowerDefenseRaidRuntimeData _values;
    DECLARE_REFLECTION(TowerDefenseRaidMapRaidInfoPanelView, RaidMapRaidInfoPanelView)
};

DEFINE_REFLECTION(TowerDefenseRaidMapRaidInfoPanelView, RaidMapRaidInfoPanelView, _difficultyImages)
REGISTER_TYPE(TowerDefenseRaidMapRaidInfoPanelView);

}  // namespace game
