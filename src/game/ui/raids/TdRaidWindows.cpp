/*
 * Runs the two closing windows of a defense raid, for a win and for leaving early. Both take the
 * loot from the raid handler when they open and bind it to their icons, and both hide themselves
 * before they tell the handler to end the raid. The leave window also occupies the default
 * fullscreen state while it is open. The installer offers them under the interfaces by which they
 * are shown.
 */
#include "game/ui/raids/TdRaidWindows.h"

#include "game/raids/towerdefense/ITowerDefenseRaidRemoteContainer.h"
#include "game/raids/towerdefense/TdRaidLootTracker.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(TdRaidCompleteCanvas, NoBase, _root, _continueButton, _doubleResourcesButton, _resourceIcons,
                  _noResourcesView)
REGISTER_TYPE(TdRaidCompleteCanvas);
DEFINE_REFLECTION(TdRaidLeaveCanvas, NoBase, _root, _leaveButton, _cancelButton, _resourceIcons, _noResourcesView,
                  _fuelCost)
REGISTER_TYPE(TdRaidLeaveCanvas);
DEFINE_REFLECTION(TdRaidUISceneInstaller, NoBase, _tdRaidLeaveCanvas, _tdRaidCompleteCanvas)
REGISTER_TYPE(TdRaidUISceneInstaller);

// Won

void TdRaidCompleteCanvas::OnWake() {
    _continueButton->Subscribe(Bind<&TdRaidCompleteCanvas::Leave>(this));
    _doubleResourcesButton->Initialize("rew_get_double_raid");
    _doubleResourcesButton->OnSucceeded.Add(Bind<&TdRaidCompleteCanvas::Double>(this));
}

/// After a video that broke off, the next one needs a moment.
void TdRaidCompleteCanvas::OnUpdate() {
    // Asked on each update, so the button also goes away as soon as the handler allows no more
    // doubling.
    _doubleResourcesButton->Owner().SetActive(_raid->CanDoubleResultResources() && _doubleResourcesButton->CanBePaid());
}

void TdRaidCompleteCanvas::ShowCompletePanel() {
    ShowResult();
    SetActiveWithAnimation(_root);
}

// Reads the result from the handler anew each time, so the same binding serves the opening and the
// doubled loot.
void TdRaidCompleteCanvas::ShowResult() {
    LootSmartViewBinder::BindLoot(_resourceIcons, _raid->RaidResultResources(), _noResourcesView,
                                  _raid->RaidResultItems());
}

void TdRaidCompleteCanvas::Double() {
    // The handler has to double first, or the icons would be bound to the old amounts.
    _raid->DoubleResultResources();
    ShowResult();
}

void TdRaidCompleteCanvas::Leave() {
    SetInactiveWithAnimation(_root);
    _raid->LeaveAfterComplete();
}

// Given up

void TdRaidLeaveCanvas::Construct(Ref<TowerDefenseRaidHandler> raid, Ref<UISMController> screens,
                                  ITowerDefenseRaidRemoteContainer& balance) {
    _raid = std::move(raid);
    _screens = std::move(screens);
    // Only the address is kept, so the container must outlive this window.
    _balance = &balance;
}

void TdRaidLeaveCanvas::OnWake() {
    _leaveButton->Subscribe(Bind<&TdRaidLeaveCanvas::Leave>(this));
    _cancelButton->Subscribe(Bind<&TdRaidLeaveCanvas::Close>(this));
}

void TdRaidLeaveCanvas::ShowLeavePanel() {
    if (_raid->IsOver()) return;  // won: all of it is hers, and the way home comes by itself
    // Close has to give this state back, with the same owner.
    _screens->SetDefaultFullscreenState(this);
    LootSmartViewBinder::BindLoot(_resourceIcons, _raid->Loot().CollectedResources(), _noResourcesView,
                                  _raid->Loot().CollectedItems());
    // Without raid info there is no entry cost to look up, and the fuel view stays as it is.
    if (const Ptr<TowerDefenseRaidInfo>& raid = _raid->RaidInfo()) {
        const ResourceCapacity paid = _balance->GetData(*raid).EnterCost;
        _fuelCost->Refresh(paid.Data, paid.Capacity);
    }
    SetActiveWithAnimation(_root);
}

// Both buttons end here: cancel does no more than this, while Leave goes on to abandon the raid.
void TdRaidLeaveCanvas::Close() {
    SetInactiveWithAnimation(_root);
    _screens->Close(UIType::DefaultFullscreen, this);
}

void TdRaidLeaveCanvas::Leave() {
    // The window and its screen state are released before the raid is abandoned.
    Close();
    _raid->AbandonRaid();
}

void TdRaidUISceneInstaller::Install(Container& container) {
    container.Bind<IRaidLeaveCanvas>().Instance(*_tdRaidLeaveCanvas);
    container.Bind<IRaidCompleteCanvas>().Instance(*_tdRaidCompleteCanvas);
}

}  // namespace game
