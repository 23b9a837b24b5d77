/*
 * Fills a raid card from its data, keeps it locked until power and task suffice, and loads the
 * raid once the cost is paid. OnWake draws the card locked and listens for both conditions;
 * RefreshLocked checks them at each report and stops listening when the card opens.
 */
#include "game/ui/raids/RaidLoaderElements.h"

#include "engine/interface/graphics/Effects.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/raids/RaidSessionController.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/ui/toolkit/buttons/CostButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(TextColorInteractive, NoBase, Text, InactiveColor, ActiveColor)
DEFINE_REFLECTION(RaidLoaderElements, NoBase, _raidData, _taskToOpen, _raidHeaderText, _needPowerText, _costButton,
                  _resourcesCounters, _lockedVisual, _inactiveUIEffects, _textColorInteractive, _lockedButton)
REGISTER_TYPE(RaidLoaderElements);

void RaidLoaderElements::OnWake() {
    _raidData->RaidName->SetupText(_raidHeaderText);
    LootSmartViewBinder::BindLoot(_resourcesCounters, _raidData->TargetResources, {});
    _costButton->SetPrice(_raidData->EnterCost);
    _costButton->OnSuccessBuy.Add(Bind<&RaidLoaderElements::Start>(this));
    _lockedButton->Subscribe(
        Bind(this, [this] { _services.Informer->ShowMessage(UIInformerMessageType::NeedMorePower); }));
    const auto refresh = Bind(this, [this] { RefreshLocked(); });
    // Both services are optional. Without either one CanUnlock stays false, and the card remains
    // locked.
    if (_services.TotalPower) _untilUnlocked.Add(_services.TotalPower->OnValueChanged, refresh);
    if (_services.Tasks) _untilUnlocked.Add(_services.Tasks->OnTaskIndexUpdate, refresh);
    ShowLocked(true);
}

bool RaidLoaderElements::IsPowerEnough() const {
    // Reaching the number is enough: 500 opens a card that needs 500. A PowerToOpen of 0 or less
    // never counts as enough.
    return _raidData->PowerToOpen > 0 && _services.TotalPower &&
           _services.TotalPower->GetTotalPowerValue() >= _raidData->PowerToOpen;
}
bool RaidLoaderElements::CanUnlock() const {
    return _taskToOpen && _services.Tasks && _services.Tasks->IsTaskCompleted(_taskToOpen->Id()) && IsPowerEnough();
}

void RaidLoaderElements::RefreshLocked() {
    // Unlocking is final for this card: power that drops later doesn't lock it again.
    if (_isUnlocked) return;
    _isUnlocked = CanUnlock();
    if (_isUnlocked) _untilUnlocked.Clear();
    ShowLocked(!_isUnlocked);
}

void RaidLoaderElements::ShowLocked(bool isLocked) {
    for (const Ref<GraphicEffect>& effect : _inactiveUIEffects) effect->SetEnabled(isLocked);
    for (const TextColorInteractive& text : _textColorInteractive) text.SetInteractive(isLocked);
    // The lock and the price button take turns, so a locked card can't be bought.
    _lockedVisual->SetActive(isLocked);
    _costButton->Owner().SetActive(!isLocked);
    // With the power it is the task that is missing.
    _needPowerText->SetText(IsPowerEnough() ? "???" : std::to_string(_raidData->PowerToOpen));
}

void RaidLoaderElements::Start() {
    constexpr float delay = 0.1f;
    // A further purchase during the short delay starts no second load. The button is also disabled
    // below.
    if (_start.IsPending()) return;
    _costButton->SetInteractable(false);
    _start = After(delay, Bind(this, [this] { _services.Session->LoadRaid(_raidData); }));
}

}  // namespace game
