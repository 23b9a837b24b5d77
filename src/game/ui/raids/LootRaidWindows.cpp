/*
 * Runs the windows that can end a loot raid. Leaving and timeout share one base that shows the
 * haul, closes, or leaves the raid; the timeout can also buy time with a video. Completion has no
 * window here: it awaits the extraction and then leaves. The installer makes all three available
 * by their interfaces.
 */
#include "game/ui/raids/LootRaidWindows.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/home/stations/ITransportService.h"
#include "game/raids/loot/IRaidLootExtractionService.h"
#include "game/raids/loot/LootRaidProgressHandler.h"
#include "game/raids/loot/LootRaidResourceTracker.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/raids/loot/TrunkSelectionCoordinator.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(LootRaidLossCanvas, NoBase, _root, _leaveButton, _resourceIcons, _noResourcesView, _openSound)
DEFINE_REFLECTION(LootRaidLeaveCanvas, LootRaidLossCanvas, _cancelButton)
REGISTER_TYPE(LootRaidLeaveCanvas);
DEFINE_REFLECTION(LootRaidTimeoutCanvas, LootRaidLossCanvas, _watchAdButton)
REGISTER_TYPE(LootRaidTimeoutCanvas);
DEFINE_REFLECTION(LootRaidWindowsInstaller, NoBase, _leave, _timeout)
REGISTER_TYPE(LootRaidWindowsInstaller);

void LootRaidLossCanvas::OnWake() { _leaveButton->Subscribe(Bind<&LootRaidLossCanvas::Leave>(this)); }

void LootRaidLossCanvas::Show() {
    if (services.Progress->IsLocalRaidDone()) return;  // her haul waits for her
    services.Screens->SetDefaultFullscreenState(this);
    ShowLoot();
    SetActiveWithAnimation(_root);
    if (services.Sounds) services.Sounds->PlayUI(_openSound);
}

void LootRaidLossCanvas::Close() {
    SetInactiveWithAnimation(_root);
    services.Screens->Close(UIType::DefaultFullscreen, this);
}

void LootRaidLossCanvas::Leave() {
    // The window closes in either case, but a raid that is done by now is not left from here.
    Close();
    // Won while this opened: her haul waits for her.
    if (!services.Progress->IsLocalRaidDone()) services.Progress->LeaveRaid();
}

void LootRaidLossCanvas::ShowLoot() {
    const auto stacks = ResourceStackSplitter::Split(services.Progress->Haul().CollectedResources(),
                                                     services.Transport->CurrentStats().TrunkStackCapacity);
    // Cells keep their content from the last opening, so all are hidden before the ones in use are
    // switched on again.
    LootSmartViewBinder::HideAll(_resourceIcons);
    LootSmartViewBinder::ToggleEmpty(_noResourcesView, !stacks.empty());
    // Stops at the shorter of the two: with 7 stacks and 5 cells the first 5 are shown, with 2
    // stacks the other 3 cells stay hidden.
    for (size_t i = 0; i < std::min(stacks.size(), _resourceIcons.size()); ++i) {
        _resourceIcons[i]->Owner().SetActive(true);
        _resourceIcons[i]->Refresh(stacks[i].Resource, stacks[i].Amount, stacks[i].StackCapacity);
    }
}

void LootRaidLeaveCanvas::OnWake() {
    // The base connects the leave button. Without this call only cancelling would work.
    LootRaidLossCanvas::OnWake();
    _cancelButton->Subscribe(Bind<&LootRaidLeaveCanvas::Close>(this));
}

// Time

void LootRaidTimeoutCanvas::OnWake() {
    LootRaidLossCanvas::OnWake();
    _watchAdButton->Initialize("loot_raid_extend_time");
    _watchAdButton->OnSucceeded.Add(Bind<&LootRaidTimeoutCanvas::Extend>(this));
}

/// After a video that broke off, the next one needs a moment.
void LootRaidTimeoutCanvas::OnUpdate() { _watchAdButton->Owner().SetActive(_watchAdButton->CanBePaid()); }

void LootRaidTimeoutCanvas::Extend() {
    constexpr float Extension = 2 * 60;
    // In seconds, so one video adds 120. Closing afterwards lets the raid go on with the longer
    // clock.
    services.Clock->ExtendTimer(Extension);
    Close();
}

// The end

Task<> LootRaidCompleteCanvas::ChooseAndLeave() {
    // Taking back the haul and counting the success hang on the claim, not on the opening. If the
    // extraction fails before it claims, the raid is left without a counted success.
    RaidLoot loot{.Resources = _progress.Haul().CollectedResources(), .OnClaim = Bind(this, [this] {
                                                                          _progress.Haul().TakeBack();
                                                                          _progress.CountSuccess();
                                                                      })};
    // Without a current raid the priority keeps its default.
    if (const Ptr<LootRaidInfo>& raid = _progress.CurrentRaidInfo()) loot.Priority = raid->AutoClaimPriorityLootData;
    try {
        co_await _extraction.OpenAsync(std::move(loot));
    } catch (const std::exception& exception) {
        Log::Exception(exception);  // nobody stays behind for that
    }
    // Stands after the try block, so it is reached both when the extraction has finished and when
    // it threw.
    _progress.LeaveRaid();
}

void LootRaidWindowsInstaller::Install(Container& container) {
    // The two windows are components set in the scene, so these very instances are bound. The
    // completion is a plain object, which the container builds once.
    container.Bind<IRaidLeaveCanvas>().Instance(*_leave);
    container.Bind<IRaidTimeoutCanvas>().Instance(*_timeout);
    container.Bind<IRaidCompleteCanvas>().To<LootRaidCompleteCanvas>().Single();
}

}  // namespace game
