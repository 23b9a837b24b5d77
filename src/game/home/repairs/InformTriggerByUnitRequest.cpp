/*
 * Lets a machine be repaired by having the right crew in the squad instead of by paying. While the
 * trigger is active, squad changes refresh its panel after a short wait, and GetInformData builds
 * the text and button state from the current crew. A click checks the crew again, saves the claim
 * and starts the repair. On later starts the saved claim alone completes it.
 */
#include "game/home/repairs/InformTriggerByUnitRequest.h"

#include "game/entities/squad/SquadService.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/repairs/RepairedObject.h"
#include "game/interaction/inform/InformTriggerData.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"

namespace game {

DEFINE_REFLECTION(InformTriggerByUnitRequest, InformTriggerObjectController, _unitRequestId, _requests, _repairedObject)
REGISTER_TYPE(InformTriggerByUnitRequest);

// The crew isn't counted again: what was claimed stays repaired even if those units have left the
// squad since.
void InformTriggerByUnitRequest::OnStart() {
    if (!_repairableSaveHandler->IsUnitClaimed(_unitRequestId)) return;
    if (_repairedObject) _repairedObject->OnImmediatelyRepair();
    Complete();
}

Ptr<InformTriggerData> InformTriggerByUnitRequest::GetInformData() {
    Data()->Description = New<MadeTextSetter>(Bind<&InformTriggerByUnitRequest::Description>(this));
    Data()->InformType = InformType::UnitRequire;
    Data()->IsButtonEnabled = true;
    // The button is shown in any case, but can be used only while all requests are met.
    Data()->IsButtonInteractive = IsAllSatisfied();
    return Data();
}

bool InformTriggerByUnitRequest::IsMet(const SquadRaceRequest& request) const {
    const SquadUnitFilter filter{.Race = request.Race, .MinLevel = request.MinLevel};
    // A Count of zero or less is taken as one, so each request needs at least one unit of its race
    // and level.
    return _squadService->CountUnitsByRace(filter) >= std::max(request.Count, 1);
}
bool InformTriggerByUnitRequest::IsAllSatisfied() const {
    // all_of is true for an empty list, so without the first check a machine with no requests
    // would be free.
    return !_requests.empty() && std::ranges::all_of(_requests, [this](const auto& request) { return IsMet(request); });
}

// Writes one line for each request, in the colour that tells whether it is met, so the player sees
// which part of the crew is missing.
std::string InformTriggerByUnitRequest::Description() const {
    constexpr std::string_view SatisfiedColor = "<color=#A0FF86>";
    constexpr std::string_view NotSatisfiedColor = "<color=#FF7E7E>";
    if (_requests.empty()) return std::string(NotSatisfiedColor) + "No unit requirements set</color>";
    std::string lines;
    for (const SquadRaceRequest& request : _requests) {
        const bool isMet = IsMet(request);
        const std::string count = " x" + std::to_string(std::max(request.Count, 1));
        const std::string_view race = NameOf(request.Race);
        if (!lines.empty()) lines += "\n";
        lines += isMet ? SatisfiedColor : NotSatisfiedColor;
        lines += Localization::Text("race." + std::string(race), race);
        if (request.Count >= 2) lines += count;
        lines += " (" + Localization::Text("common.level", "Level {0}", request.MinLevel) + ")" + count + " ";
        if (!isMet) lines += Localization::Text("inform.crew_needed", "needed");
        lines += "</color>";
    }
    return lines;
}

void InformTriggerByUnitRequest::EnterAction() {
    _squad.Add(_squadService->OnSelectorDataChanged, Bind(this, [this](const SelectedCardData&) { OnSquadChanged(); }));
    _squad.Add(_squadService->OnUnitCardDataChanged, Bind(this, [this](const std::string&) { OnSquadChanged(); }));
}
void InformTriggerByUnitRequest::ExitAction() {
    // A refresh still waiting must go too, or it would call Activation after the trigger was left.
    _squad.Clear();
    _refresh.Cancel();
}

// Gathers a burst of squad changes into one refresh, because each change restarts the wait.
// Changes at 0 and 0.03 seconds give a single Activation at about 0.08. The unscaled clock keeps
// this going while game time is slowed or stopped.
void InformTriggerByUnitRequest::OnSquadChanged() {
    constexpr double UntilLastChange = 0.05;  // seconds
    _refresh.Cancel();
    _refresh = After(UntilLastChange, Bind(this, [this] { Activation(); }), ClockKind::Unscaled);
}

void InformTriggerByUnitRequest::ButtonClickAction() {
    // Checked anew, since the button may show a state from before the last squad change.
    if (!IsAllSatisfied()) return HintCurrentTask();
    // The claim is stored before the repair starts, so OnStart finds it next time even if the game
    // ends during the repair.
    _repairableSaveHandler->SaveUnitClaimed(_unitRequestId);
    if (_repairedObject) _repairedObject->OnRepair();
    Complete();
}

}  // namespace game
