#pragma once

#include "engine/interface/layout/LayoutElement.h"
#include "game/guidance/worldhints/WorldTimerHintZone.h"
#include "game/save/SavedRecord.h"
#include "game/ui/hud/InGameUIModel.h"

namespace game {

class RepairableHintDisplay;

/// The broken buildings that she has ever walked up to.
struct RepairableHintsSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "world_hints_repairable_hints";
    RepairableHintsSaveData() { Version = 1; }
    std::vector<std::string> ActivatedHintIds;
    REFLECT_DERIVED(RepairableHintsSaveData, RootSaveData, ActivatedHintIds)
};

/// Keeps telling her what is missing for the broken buildings that she knows, until their repair begins.
class RepairableHintsPanel final : public InGameView {
public:
    struct Services : Dependencies {
        Ref<Container> Factory;
        Ref<IMessagingService> Messages;
        Ref<ISaveService> Saves;
        Optional<WorldTimerHints> Hints;
    };
    void Construct(Services services);

    void OnSubscribeEvents() override;
    void OnUpdate() override;

private:
    void Refresh();
    void Recount();
    /// Remembers the building for good when she stands before it.
    bool IsKnown(const WorldTimerHintZone& zone);
    Ref<RepairableHintDisplay> MakeDisplay(const Ref<WorldTimerHintZone>& zone);

    Ptr<RepairableHintDisplay> _template;
    Ref<SceneObject> _hintsParent;
    Ref<LayoutElement> _window;  // as high as they are together
    float _mostHeight = 170;     // what doesn't fit as a whole is scrolled; the newest is seen first

    Services _services;
    std::optional<SavedRecord<RepairableHintsSaveData>> _record;
    std::vector<Ref<RepairableHintDisplay>> _displays;

public:
    DECLARE_REFLECTION(RepairableHintsPanel)
};

}  // namespace game
