/*
 * Adapts the shared raid panel to tower defense raids, whose price, power and difficulty come from
 * the balance container instead of the raid itself. ApplyPanelSpecificData fetches these values
 * into _values, and Price and PowerRequired then answer from there. That works because the base's
 * Refresh calls it before it asks for either. While the raid's quest isn't done, a lock message
 * takes the button's place, and a click on the lock leads to the quest.
 */
#include "game/raids/map/IRaidMapService.h"
#include "game/raids/map/panels/RaidMapRaidInfoPanelView.h"
#include "game/raids/towerdefense/ITowerDefenseRaidRemoteContainer.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// Its marks say how hard it is, and some wait for a quest.
class TowerDefenseRaidMapRaidInfoPanelView final : public RaidMapRaidInfoPanelView {
public:
    void Construct(Services common, ITowerDefenseRaidRemoteContainer& balance, Ref<ITaskProvider> quests,
                   Ref<IRaidMapService> map) {
        RaidMapRaidInfoPanelView::Construct(std::move(common));
        // Kept as a plain pointer without ownership, so the container must outlive this panel.
        _balance = &balance;
        _quests = std::move(quests);
        _map = std::move(map);
    }
    void OnWake() override {
        // The base hooks up the start and close buttons here; without this call neither would
        // react.
        RaidMapRaidInfoPanelView::OnWake();
        _lock->Subscribe(Bind(this, [this] {
            if (LockMessage()) LeadToQuest().Forget();
        }));
    }

private:
    /// It is what she must do before, or on the way there.
    Task<> LeadToQuest() {
        // The map has to be closed before the hint is given, so the hint waits for it.
        co_await _map->CloseAsync();
        _quests->HintCurrentTask();
    }
    // A raid of another kind makes this cast throw, since a reference can't be null.
    const TowerDefenseRaidInfo& Raid() const { return dynamic_cast<const TowerDefenseRaidInfo&>(*raid); }
    ResourceCapacity Price() const override { return _values.EnterCost; }
    int PowerRequired() const override { return _values.PowerToOpen; }
    Ptr<LocalizationTextSetter> LockMessage() const override {
        // A raid without a lock task is open at once, and the quests aren't asked about an empty
        // name.
        const bool isLocked = !Raid().LockTask.empty() && !_quests->IsTaskCompleted(Raid().LockTask);
        return isLocked ? Raid().LockMessage : nullptr;
    }
    void ApplyPanelSpecificData() override {
        _values = _balance->GetData(Raid());
        // Difficulty counts from 0 and the marks from 1: a value of 1 gives 2, so the first two
        // images are switched on and the rest off.
        int marks = static_cast<int>(_values.Difficulty) + 1;
        for (const Ref<SceneObject>& mark : _difficultyImages) mark->SetActive(marks-- > 0);
    }

    std::vector<Ref<SceneObject>> _difficultyImages;
    Ref<BaseButton> _lock;

    ITowerDefenseRaidRemoteContainer* _balance = nullptr;
    Ref<ITaskProvider> _quests;
    Ref<IRaidMapService> _map;
    TowerDefenseRaidRuntimeData _values;
    DECLARE_REFLECTION(TowerDefenseRaidMapRaidInfoPanelView, RaidMapRaidInfoPanelView)
};

DEFINE_REFLECTION(TowerDefenseRaidMapRaidInfoPanelView, RaidMapRaidInfoPanelView, _difficultyImages, _lock)
REGISTER_TYPE(TowerDefenseRaidMapRaidInfoPanelView);

}  // namespace game
