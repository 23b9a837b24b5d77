/*
 * Lists the unrepaired buildings that she has come up to at least once. A change of the hints runs
 * Refresh, which filters the zones, matches and sorts the displays and recounts them. A change of
 * resources goes straight to Recount, since it doesn't alter which buildings belong here. The
 * saved ids decide both what is listed and in which order, and OnUpdate fits the window to the
 * hints.
 */
#include "game/guidance/worldhints/RepairableHintsPanel.h"

#include "engine/interface/layout/LinearLayout.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/guidance/worldhints/MatchDisplays.h"
#include "game/guidance/worldhints/RepairableHintDisplay.h"
#include "game/guidance/worldhints/WorldTimerHints.h"
#include "game/home/repairs/RepairableController.h"
#include "game/loot/LootableEvents.h"

#include <ranges>

namespace game {

DEFINE_REFLECTION(RepairableHintsPanel, NoBase, _template, _hintsParent, _window, _mostHeight)
REGISTER_TYPE(RepairableHintsPanel);

void RepairableHintsPanel::Construct(Services services) {
    _services = std::move(services);
    // The record needs the save service, so it can't exist before this call. Refresh and IsKnown
    // use it unchecked and rely on that.
    _record.emplace(*_services.Saves);
}

void RepairableHintsPanel::OnSubscribeEvents() {
    if (!_services.Hints) return;
    subscriptions.Add(_services.Hints->OnChanged, Bind<&RepairableHintsPanel::Refresh>(this));
    subscriptions.Hear<ResourceValueUpdatedMessage>(*_services.Messages, Bind<&RepairableHintsPanel::Recount>(this));
    Refresh();
}

void RepairableHintsPanel::Refresh() {
    std::vector<Ref<WorldTimerHintZone>> zones = _services.Hints->Zones();
    std::erase_if(zones, [this](const Ref<WorldTimerHintZone>& zone) {
        const Ref<RepairableController> repair = zone->RepairTarget();
        // A building leaves the panel as soon as its zone is no longer idle; from then on the
        // strip of active displays takes it over.
        const bool isOwed = repair && !repair->Model().IsRepaired() && zone->CurrentState() == HintState::Idle;
        // IsKnown may save, and it is asked only about buildings that are owed, so others are not
        // remembered here.
        return !isOwed || !IsKnown(*zone);
    });
    MatchDisplays(_displays, zones, [this](const auto& zone) { return MakeDisplay(zone); });
    // Compares positions in the saved list. With A, B, C saved, displays for C and A end up as A,
    // C. All zones left have passed IsKnown, so their ids are found, and as new ids are appended,
    // the newest comes last.
    std::ranges::sort(_displays, {}, [this](const Ref<RepairableHintDisplay>& display) {
        return std::ranges::find((*_record)->ActivatedHintIds, display->Zone()->RepairTarget()->Data()->ID);
    });
    for (int place = 0; const auto& display : _displays) display->Owner().SetSiblingIndex(place++);
    Recount();
}

void RepairableHintsPanel::OnUpdate() {
    const float spacing = _hintsParent->Get<LinearLayout>()->Spacing();
    float height = 0;
    // Adds up whole hints from the last one, the newest, backwards. With a spacing of 10 and hints
    // 60 high, the sums are 60, 130 and 200; the last exceeds 170, so the window becomes 130 high.
    for (const Ref<SceneObject>& hint : _hintsParent->Children() | std::views::reverse) {
        if (!hint->IsActive()) continue;
        const float withThis = height + (height > 0 ? spacing : 0) + RectOf(*hint)->Size().Y;
        if (withThis > _mostHeight) break;
        height = withThis;
    }
    _window->SetPreferredHeight(height);
}

void RepairableHintsPanel::Recount() {
    for (const auto& display : _displays) display->Recount();
}

bool RepairableHintsPanel::IsKnown(const WorldTimerHintZone& zone) {
    const std::string& id = zone.RepairTarget()->Data()->ID;
    std::vector<std::string>& known = (*_record)->ActivatedHintIds;
    if (std::ranges::find(known, id) != known.end()) return true;
    // Her entering the trigger makes the zone fire the hints' change event, and the Refresh that
    // follows finds her inside here. An id is added and saved once, as later calls return above.
    if (!zone.HasPlayerInside()) return false;
    known.push_back(id);
    _record->Save();
    return true;
}

Ref<RepairableHintDisplay> RepairableHintsPanel::MakeDisplay(const Ref<WorldTimerHintZone>& zone) {
    const Ref<RepairableHintDisplay> display = _services.Factory->Instantiate(*_template, {.Parent = _hintsParent});
    display->OnPlaceWanted.Add(Bind(this, [](const Ref<WorldTimerHintZone>& place) {
        if (!place) return;
        EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {place->CameraTarget()}, .CanWait = false});
    }));
    display->OnResourceWanted.Add(Bind(this, [this](const Ptr<ResourceData>& resource) {
        _services.Messages->Publish(SearchResourceMessage{.Resource = resource});
    }));
    display->Show(zone);
    return display;
}

}  // namespace game
