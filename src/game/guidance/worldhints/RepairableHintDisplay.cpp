/*
 * Shows a building to be repaired with counters for the resources it is still owed. Show stores
 * the zone and then calls Recount, which sets what is owed against what the resources service
 * holds; Recount reads the zone, so Show has to come first. Taps leave as events: the button asks
 * for the place, while a counter goes through Search, which picks a resource or the place.
 */
#include "game/guidance/worldhints/RepairableHintDisplay.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/home/repairs/RepairableController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

REGISTER_TYPE(RepairableHintResourceCounter);
DEFINE_REFLECTION(RepairableHintDisplay, NoBase, _counterTemplate, _countersParent, _icon, _button)
REGISTER_TYPE(RepairableHintDisplay);

void RepairableHintResourceCounter::SetMissing(int count) {
    SetNumber(count);
    _number->SetActive(count > 0);
    _completedIcon->SetActive(count == 0);
}

void RepairableHintDisplay::OnWake() {
    _button->Subscribe(Bind(this, [this] { OnPlaceWanted(_zone); }));
}

void RepairableHintDisplay::Show(const Ref<WorldTimerHintZone>& zone) {
    _zone = zone;
    _icon->SetSprite(zone->RepairTarget()->Data()->Icon);
    Recount();
    SetActiveWithAnimation(*this);
}

void RepairableHintDisplay::Recount() {
    const RepairableController& repair = *_zone->RepairTarget();
    const std::vector<ResourceLeftEntry> left = repair.Model().OnProgressionGet();
    // Counts the counters taken so far. They are reused by position and made only when they run
    // short, so one may stand for another resource than at the last recount; that is why its
    // resource is compared before it is set.
    size_t used = 0;
    for (const ResourceCapacity& part : repair.Data()->Resources) {
        const auto owed = std::ranges::find(left, part.Data->ID, &ResourceLeftEntry::Id);
        // A resource that the repair's progress doesn't list gets no counter.
        if (owed == left.end()) continue;
        if (used == _counters.size()) _counters.push_back(MakeCounter());
        RepairableHintResourceCounter& counter = *_counters[used++];
        if (counter.Resource() != part.Data) counter.SetResource(part.Data);
        // Owed 10 and carrying 4 leaves 6 missing. Carrying 15 would give -5, which is raised to 0
        // and so shows the check mark.
        const int missing = std::max(0, owed->Count - _services.Resources->GetResourceCount(part.Data));
        counter.SetMissing(missing);
    }
}

Ref<RepairableHintResourceCounter> RepairableHintDisplay::MakeCounter() {
    const auto counter = _services.Factory->Instantiate(*_counterTemplate, {.Parent = _countersParent});
    counter->OnClicked.Add(Bind<&RepairableHintDisplay::Search>(this));
    return counter;
}

/// Of what she has enough she needs no more: then the next one is meant, and in the end the building itself.
void RepairableHintDisplay::Search(const Ptr<ResourceData>& tapped) {
    // Turns the row so that it begins with the tapped counter: with A, B and C, a tap on B gives
    // B, C, A. If B and C are complete, A is searched for; if all are, the place is asked for. A
    // resource that no counter has leaves the row in its own order.
    const auto first = std::ranges::find(_counters, tapped, &RepairableHintResourceCounter::Resource);
    std::vector<Ref<RepairableHintResourceCounter>> candidates(first, _counters.end());
    candidates.insert(candidates.end(), _counters.begin(), first);
    const auto missing = std::ranges::find(candidates, false, &RepairableHintResourceCounter::IsCompleted);
    missing == candidates.end() ? OnPlaceWanted(_zone) : OnResourceWanted((*missing)->Resource());
}

}  // namespace game
