/*
 * Shows one raid with its gains, the power it needs and its price, and passes the start on to
 * whoever opened the panel. Show stores the raid and both callbacks, draws everything and listens
 * for changes of power and ship stats; each change runs Refresh again. Hide takes all of that
 * back. The raid pointer doubles as the mark that the panel is open. Kinds of raids step in
 * through virtual methods, which read that pointer and so need it set first.
 */
#include "game/raids/map/panels/RaidMapRaidInfoPanelView.h"

#include "game/guidance/GetPowerMessages.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/home/stations/ITransportService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/CostButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(RaidMapRaidInfoPanelView, NoBase, _root, _startButton, _closeButton, _titleText, _requiredPowerText,
                  _currentEnoughColor, _currentNotEnoughColor, _resourceCounters, _noteRoot, _noteText, _wonMessage)

void RaidMapRaidInfoPanelView::OnWake() {
    _closeButton->Subscribe(Bind<&RaidMapRaidInfoPanelView::Dismiss>(this));
    _startButton->OnSuccessBuy.Add(Bind<&RaidMapRaidInfoPanelView::Start>(this));
    // The raid is asked for first, because the power check reads it and there is none while the
    // panel is hidden. The context carries the ship level to be named in the message, and is empty
    // for other messages.
    _startButton->SetExternalInteractableCondition(
        {.Holds = Bind(this, [this] { return raid && HasEnoughPower() && !BlockedBy(); }),
         .Error = Bind<&RaidMapRaidInfoPanelView::ResolveInactiveClickMessage>(this),
         .ErrorContext = Bind(this, [this] {
             return WhatIsMissing() == UIInformerMessageType::NeedShipLevel
                        ? std::to_string(raid->TransportLevelRequired)
                        : "";
         })});
}

void RaidMapRaidInfoPanelView::Show(const Ptr<RaidMainInfo>& shown, bool isOpen,
                                    Delegate<void(const ResourceCapacity&)> start, Delegate<void()> close) {
    // This must come before Refresh, since the price, the power and the subclass's part are all
    // read from the raid.
    raid = shown;
    _isOpen = isOpen;
    _startAction = std::move(start);
    _closeAction = std::move(close);
    if (raid->RaidName) {
        raid->RaidName->SetupText(_titleText);
    } else {
        _titleText->SetText(raid->RaidId);
    }
    LootSmartViewBinder::BindLoot(_resourceCounters, raid->Gains(), {});
    Refresh();
    // Show may be called again for another raid without a Hide between. Without clearing, the old
    // subscriptions would stay and one change would refresh the panel twice.
    _whileShown.Clear();
    _whileShown.Add(services.Power->OnValueChanged, Bind(this, [this](int, int) { Refresh(); }));
    _whileShown.Add(services.Transport->OnStatsChanged, Bind<&RaidMapRaidInfoPanelView::Refresh>(this));
    SetActiveWithAnimation(_root);
    SetLessonTarget(true);
    services.Lessons->SetShownRaid(raid->RaidId);
}

void RaidMapRaidInfoPanelView::Refresh() {
    // The subclass goes first: it may load the values that PowerRequired, Price and LockMessage
    // return further down.
    ApplyPanelSpecificData();
    _requiredPowerText->SetText(Compare(services.Power->GetTotalPowerValue(), PowerRequired()));
    // An open raid gets a note just while something locks it; one that isn't open gets the won
    // message. Note and start button exclude each other, so a null note brings the button back.
    const Ptr<LocalizationTextSetter> note = _isOpen ? LockMessage() : _wonMessage;
    _noteRoot->SetActive(note != nullptr);
    if (note) note->SetupText(_noteText);
    _startButton->Owner().SetActive(!note);
    _startButton->SetPrice(Price());
}

std::string RaidMapRaidInfoPanelView::Compare(int current, int required) const {
    // Having exactly as much as required counts as enough: 3 of 3 takes the enough colour, 2 of 3
    // the other one. A requirement of 0 or less drops the colour and the second number.
    if (required <= 0) return std::to_string(current);
    const Color& color = current >= required ? _currentEnoughColor : _currentNotEnoughColor;
    return Format("<color=#{0}>{1}</color>/{2}", color.HexRgb(), current, required);
}

void RaidMapRaidInfoPanelView::Hide() {
    // A second Hide does nothing, so the closing animation and the report to the lessons don't run
    // twice.
    if (!raid) return;
    raid = {};
    _startAction = {};
    _closeAction = {};
    _whileShown.Clear();
    SetLessonTarget(false);
    SetInactiveWithAnimation(_root);
    services.Lessons->SetShownRaid("");
}

void RaidMapRaidInfoPanelView::Dismiss() {
    // Hide empties the stored callback, so a copy is taken first. It is called last, when the
    // panel is already reset, and may therefore open the panel again without Hide wiping the new
    // raid.
    const Delegate<void()> close = _closeAction;
    Hide();
    close();
}

/// The hand takes the button that came last, even a hidden one: so only the open panel's has it.
void RaidMapRaidInfoPanelView::SetLessonTarget(bool isWanted) {
    // Asking for the state that is already there changes nothing, so repeated calls to Show don't
    // add a second target. On removal the reference is emptied as the target is destroyed, which
    // lets the next Show add a new one.
    if (isWanted == static_cast<bool>(_lessonTarget)) return;
    if (!isWanted) return Destroy(std::exchange(_lessonTarget, {}));
    _lessonTarget = _startButton->Owner().Add<TutorialPointerTarget>();
    _lessonTarget->ManualRegister("raid_map_start_button_tutorial", *services.Tutorials);
}

// The start

ResourceCapacity RaidMapRaidInfoPanelView::Price() const { return raid->EnterCost; }
int RaidMapRaidInfoPanelView::PowerRequired() const { return raid->PowerToOpen; }
bool RaidMapRaidInfoPanelView::HasEnoughPower() const {
    return services.Power->GetTotalPowerValue() >= PowerRequired();
}

void RaidMapRaidInfoPanelView::Start() {
    // The copy keeps the callback alive while it runs, even if it hides this panel and so empties
    // the member. What it receives is the price held by the button, not a fresh answer from Price.
    const auto start = _startAction;
    services.Lessons->OnStartRaidClicked(raid->RaidId);
    start(_startButton->Price());
}

// Picks the one reason to name. Too little power wins over a low ship level, but lack of fuel wins
// over too little power. If power suffices and the ship isn't blocked, the price is what remains,
// and that is reported as NoEnergy too.
UIInformerMessageType RaidMapRaidInfoPanelView::WhatIsMissing() const {
    const bool isStrong = HasEnoughPower();
    const auto blocked = BlockedBy();
    // Where both are missing, her own power comes first.
    if (!isStrong && blocked != UIInformerMessageType::NoEnergy) return UIInformerMessageType::NeedMorePower;
    return blocked.value_or(UIInformerMessageType::NoEnergy);
}

UIInformerMessageType RaidMapRaidInfoPanelView::ResolveInactiveClickMessage() const {
    const UIInformerMessageType message = WhatIsMissing();
    services.Messages->Publish(UIInformerClickedBroadcast{message});
    // Lack of energy asks for no panel. Otherwise both flags are worked out separately from the
    // message: with too little power and too low a ship, the message names power alone, yet the
    // request carries both needs.
    if (message != UIInformerMessageType::NoEnergy) {
        services.Messages->Publish(
            GetPowerPanelRequestedMessage{.IsOverlay = true,
                                          .NeedsPower = !HasEnoughPower(),
                                          .NeedsShipLevel = BlockedBy() == UIInformerMessageType::NeedShipLevel});
    }
    return message;
}

}  // namespace game
