/*
 * Takes a choice from its panel to the save. ShowAsync makes the scenario, spawns the panel and
 * waits until that panel is gone; the chosen id comes in by an event meanwhile and stays empty if
 * nothing was confirmed. Remember then stores the outcome.
 */
#include "game/progression/choices/ChoiceService.h"

#include "game/progression/choices/ChoicePanel.h"

namespace game {

Task<std::string> ChoiceService::ShowAsync(Ptr<ChoiceScenarioAsset> scenario, Ptr<ChoiceContext> context,
                                           Delegate<void(IChoiceScenario&)> onScenarioReady) {
    if (!scenario->Panel) throw std::invalid_argument("Scenario '" + scenario->Id() + "' has no Panel configured.");
    const Ptr<ChoiceScenario> choice = New<ChoiceScenario>(scenario, context, _container);
    onScenarioReady(*choice);
    const Ref<ChoicePanel> panel = _container.Instantiate(*scenario->Panel);
    std::string chosen;
    // The reference stays good across the wait below, since the local lives in the coroutine's
    // frame.
    choice->OnSelectionConfirmed.Add(Bind(choice.Get(), [&chosen](const std::string& id) { chosen = id; }));
    bool isShown = false;
    try {
        isShown = panel->Show(choice);
    } catch (...) {
        Destroy(Ref<Object>(&panel->Owner()));  // it would cover the game for good
        throw;
    }
    if (!isShown) {
        Log::Error("Scenario '" + scenario->Id() + "' offers nothing");
        Destroy(Ref<Object>(&panel->Owner()));
        co_return "";
    }
    co_await Until([panel] { return !panel; });
    // An id gets here only through a successful confirmation, which had found its option, so the
    // pointer isn't null.
    if (!chosen.empty()) Remember(scenario->Id(), chosen, choice->GetOption(chosen)->SaveChoice);
    co_return chosen;
}

// An option that isn't saved leaves an entry with an empty result the first time, but never wipes
// an earlier one: "camp_1" stays when an unsaved "camp_2" follows.
void ChoiceService::Remember(const std::string& sourceId, const std::string& optionId, bool isSaved) {
    const auto known = std::ranges::find(_record->Choices, sourceId, &SavedChoice::SourceId);
    if (known == _record->Choices.end()) {
        _record->Choices.push_back({sourceId, isSaved ? optionId : ""});
    } else if (isSaved) {
        known->SelectedResult = optionId;
    }
    _record.Save();
}

}  // namespace game
