/*
 * Leads a hand through the squad panel: opening it, choosing, equipping or upgrading a unit, and
 * closing it. CanAutoComplete tells from the present state whether a step is done, and Next what
 * to press, so the player may take detours. LeadOn turns that answer into a marked card and a
 * pointing hand, while panel, card and content events are bound to Look. The steps hold copies of
 * one SquadLesson, whose references lead to the same services.
 */
#include "game/tasks/steps/SquadPanelSubtasks.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/squad/SquadCardsController.h"
#include "game/ui/squad/SquadPanelUI.h"
#include "game/ui/squad/SquadUnitCard.h"
#include "game/ui/squad/SquadUnitFullscreenCardView.h"

namespace game {

namespace {

// Parts of content/UI/Squad
constexpr const char* UpgradePress = "squad_panel_upgrade_click";
constexpr const char* CloseUnitPress = "squad_unit_close_click";
// Cards are marked when they are needed.
constexpr const char* FirstCardPress = "first_unit_card_click";
constexpr const char* FirstUpgradeablePress = "first_upgradeable_unit_card_click";

bool IsAtHome(const UnitCardData& card) { return card.IsUnlocked && !card.IsEquipped; }
bool IsUpgradeable(const UnitCardData& card) { return card.IsEquipped && card.IsCanUpgrade(); }
bool HasAny(const SquadService& squad, bool (*isMeant)(const UnitCardData&)) {
    return std::ranges::any_of(squad.GetAllCardData(), [&](const UnitCardData* card) { return isMeant(*card); });
}

}  // namespace

SquadLesson::SquadLesson(Container& container, std::string openPanel)
    : Squad(container.Resolve<SquadService>()),
      Messages(container.Resolve<IMessagingService>()),
      Resources(container.Resolve<IResourcesService>()),
      Tutorials(container.Resolve<ITutorialProvider>()),
      Parts(container.Resolve<ITutorialRegistry>()),
      OpenPanel(std::move(openPanel)) {}

// ---- What all of them do

Ref<SquadPanelUI> SquadPanelSubtask::OpenPanel() const {
    // A missing panel and a closed one both give null, so callers need only one test.
    const Ref<SquadPanelUI>& panel = Lesson.Squad.SquadPanelUI;
    return panel && panel->IsOpen() ? panel : Ref<SquadPanelUI>();
}
const UnitCardData* SquadPanelSubtask::UnitInFull() const {
    const Ref<SquadPanelUI> panel = OpenPanel();
    if (!panel || !panel->SquadUnitFullscreenCardView()->IsOpened()) return nullptr;
    return Lesson.Squad.TryGetCardDataById(panel->SquadUnitFullscreenCardView()->CurrentUnitId());
}

void SquadPanelSubtask::Initialize() {
    const auto look = Bind<&SquadPanelSubtask::Look>(this);
    Heard.Hear<OnSquadPanelOpened>(Lesson.Messages, look);
    Heard.Hear<OnSquadPanelClosed>(Lesson.Messages, look);
    Heard.Add(Lesson.Squad.OnUnitCardDataChanged, look);
    LeadOn();
}

void SquadPanelSubtask::Dispose() {
    HandSubtask::Dispose();
    _panel.Clear();
    _mark.Clear();
}

void SquadPanelSubtask::LeadOn() {
    // Provide comes first, so what a step supplies is there before the hand points. The
    // subscription to the full card is then made anew, since LeadOn can run many times and
    // handlers would pile up.
    Provide();
    _panel.Clear();
    const Ref<SquadPanelUI> panel = OpenPanel();
    if (panel) {
        _panel.Add(panel->SquadUnitFullscreenCardView()->OnContentChanged, Bind<&SquadPanelSubtask::Look>(this));
    }
    // With the panel closed the hand goes to what opens it, whichever step is running.
    const Press next = panel ? Next(*panel) : Press{Lesson.OpenPanel};
    // The mark is put before the hand is sent to the name, because a card has that name only while
    // it is marked.
    _mark.Put(next.Card ? Ref<SceneObject>(next.Card->Owner()) : nullptr, next.Name, Lesson.MaskAlpha);
    PointAt(next.Name);
}

// ---- The steps

// With all places taken there is nothing to learn: the lesson's mask would cover who makes room.
bool SquadUnitCardSelectSubtask::CanAutoComplete() {
    return UnitInFull() || !HasAny(Lesson.Squad, IsAtHome) || !Lesson.Squad.IsFreeUnitSelectors();
}
SquadPanelSubtask::Press SquadUnitCardSelectSubtask::Next(const SquadPanelUI& panel) const {
    return On(panel.SquadCardsController()->GetFirstActiveUnequippedCard(), FirstCardPress);
}

bool SquadUnitCardEquipSubtask::CanAutoComplete() {
    return !HasAny(Lesson.Squad, IsAtHome) || !Lesson.Squad.IsFreeUnitSelectors();
}
void SquadUnitCardEquipSubtask::Initialize() {
    SquadPanelSubtask::Initialize();
    // CanAutoComplete isn't enough here: with three units at home and two free places, equipping
    // one leaves two and one, and it still says no. So the selector's own event completes the
    // step.
    Heard.Add(Lesson.Squad.OnSelectorDataChanged, Bind(this, [this](const SelectedCardData& selector) {
                  if (selector.IsEquipped && !IsComplete()) Complete();
              }));
}
SquadPanelSubtask::Press SquadUnitCardEquipSubtask::Next(const SquadPanelUI& panel) const {
    // She may have opened a unit that is already in the squad; then the hand leads out of its
    // card, back to the list.
    if (const UnitCardData* unit = UnitInFull()) return {IsAtHome(*unit) ? _equip : CloseUnitPress};
    return On(panel.SquadCardsController()->GetFirstActiveUnequippedCard(), FirstCardPress);
}

bool SquadUpgradeUnitCardSelectSubtask::CanAutoComplete() {
    return UnitInFull() || !HasAny(Lesson.Squad, IsUpgradeable);
}
SquadPanelSubtask::Press SquadUpgradeUnitCardSelectSubtask::Next(const SquadPanelUI& panel) const {
    return On(panel.SquadCardsController()->GetFirstActiveEquippedUpgradeableCard(), FirstUpgradeablePress);
}

void SquadUnitGrantUpgradeOrbsSubtask::Grant(const SquadLesson& lesson) {
    const Ref<SquadPanelUI>& panel = lesson.Squad.SquadPanelUI;
    if (!panel || !panel->SquadUnitFullscreenCardView()->IsOpened()) return;
    const ResourceCapacity price = panel->SquadUnitFullscreenCardView()->CurrentUpgradeCost();
    // Only the difference is added: at a price of 50 with 30 in stock she gets 20, with 50 or more
    // nothing. Without a resource in the price nothing is missing.
    const int missing = price.Data ? price.Capacity - lesson.Resources.GetResourceCount(price.Data) : 0;
    if (missing > 0) lesson.Resources.AddResource(price.Data, missing);
}

bool SquadUnitCardUpgradeSubtask::CanAutoComplete() {
    // Levels are summed over all cards, so raising any unit counts: 2, 3 and 1 make 6 at the
    // start, and one upgrade makes 7.
    return (_levelsBefore && SumOfLevels() > *_levelsBefore) || !HasAny(Lesson.Squad, IsUpgradeable);
}
int SquadUnitCardUpgradeSubtask::SumOfLevels() const {
    int sum = 0;
    for (const UnitCardData* card : Lesson.Squad.GetAllCardData()) sum += card->Level;
    return sum;
}
void SquadUnitCardUpgradeSubtask::Initialize() {
    // Taken before the base subscribes and leads on, so that a level gained later is measured
    // against the start.
    _levelsBefore = SumOfLevels();
    SquadPanelSubtask::Initialize();
}
SquadPanelSubtask::Press SquadUnitCardUpgradeSubtask::Next(const SquadPanelUI& panel) const {
    const UnitCardData* unit = UnitInFull();
    if (!unit) {
        return On(panel.SquadCardsController()->GetFirstActiveEquippedUpgradeableCard(), FirstUpgradeablePress);
    }
    return {IsUpgradeable(*unit) ? UpgradePress : CloseUnitPress};
}
void SquadUnitCardUpgradeSubtask::Provide() {
    const UnitCardData* unit = UnitInFull();
    if (!unit || !IsUpgradeable(*unit)) return;
    SquadUnitGrantUpgradeOrbsSubtask::Grant(Lesson);  // she may have chosen another one since
    for (ITutorialPart* part : Lesson.Parts.Get(UpgradePress)) {
        if (auto* mask = dynamic_cast<TutorialMaskTarget*>(part))
            mask->InitializeBackgroundMode(true, Lesson.MaskAlpha);
    }
}

SquadPanelSubtask::Press SquadPanelCloseSubtask::Next(const SquadPanelUI&) const {
    if (_close.empty()) return {};
    // The unit's card is closed first, then the panel.
    return {UnitInFull() ? CloseUnitPress : _close};
}

}  // namespace game
