#pragma once

#include "game/progression/choices/ChoiceScenario.h"
#include "game/save/SavedRecord.h"

namespace game {

struct SavedChoice {
    std::string SourceId;        // of the scenario
    std::string SelectedResult;  // of the option; empty: only that something was chosen
    REFLECT(SavedChoice, SourceId, SelectedResult)
};

struct ChoiceSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ChoiceData";

    ChoiceSaveData() { Version = 1; }
    std::vector<SavedChoice> Choices;
    REFLECT_DERIVED(ChoiceSaveData, RootSaveData, Choices)
};

/// Lets the player choose one of several cards.
class IChoiceService {
public:
    virtual ~IChoiceService() = default;
    /// Ends with the id of the option that was chosen and paid for. Empty: there was nothing to choose, or the screen
    /// went with its scene. The callback gets the scenario before anything is shown.
    virtual Task<std::string> ShowAsync(Ptr<ChoiceScenarioAsset> scenario, Ptr<ChoiceContext> context,
                                        Delegate<void(IChoiceScenario&)> onScenarioReady = {}) = 0;
};

class ChoiceService final : public Object, public IChoiceService {
public:
    ChoiceService(ISaveService& saveService, Container& container) : _record(saveService), _container(container) {}
    Task<std::string> ShowAsync(Ptr<ChoiceScenarioAsset> scenario, Ptr<ChoiceContext> context,
                                Delegate<void(IChoiceScenario&)> onScenarioReady = {}) override;

private:
    void Remember(const std::string& sourceId, const std::string& optionId, bool isSaved);

    SavedRecord<ChoiceSaveData> _record;
    Container& _container;
};

}  // namespace game
