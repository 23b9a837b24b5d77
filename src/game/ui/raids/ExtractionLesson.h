#pragma once

#include "game/guidance/Hand.h"
#include "game/guidance/HandMark.h"

namespace game {

class TrunkSelectionCoordinator;

/// Shows her once how to take a stack out of the trunk, and how to put a better one in. Who closes the game meanwhile
/// sees it again.
class ExtractionLesson final : public Object {
public:
    static constexpr std::string_view Done = "extraction.first_extraction_tutorial_done";  // the milestone

    ExtractionLesson(Ref<ITutorialProvider> tutorials, ITutorialRegistry& registry, IMilestonesService& milestones)
        : _hand(std::move(tutorials)), _remove(registry), _select(registry), _milestones(milestones) {}

    Event<> OnCompleted;

    bool IsCompleted() const;
    /// The first place holds the wrong one.
    void Run(Ref<TrunkSelectionCoordinator> trunk, int neededStack, SceneObject& remove, SceneObject& select);
    void Cancel();

private:
    void HandleSlotChanged();

    Hand _hand;
    HandMark _remove;
    HandMark _select;
    IMilestonesService& _milestones;
    Ref<TrunkSelectionCoordinator> _trunk;
    int _neededStack = 0;
    Subscriptions _following;
};

}  // namespace game
