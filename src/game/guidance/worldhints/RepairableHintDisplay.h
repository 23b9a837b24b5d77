#pragma once

#include "game/guidance/worldhints/WorldTimerHintZone.h"
#include "game/ui/hud/ResourceCounter.h"

namespace game {

/// How much more of a resource she must gather. A check mark takes the number's place once she carries enough.
class RepairableHintResourceCounter final : public ResourceCounter {
public:
    void SetMissing(int count);
    bool IsCompleted() const { return Count() == 0; }

private:
    Ref<SceneObject> _number;
    Ref<SceneObject> _completedIcon;
    REFLECT_DERIVED(RepairableHintResourceCounter, ResourceCounter, _number, _completedIcon)
};

/// A broken building, and what is still missing for it.
class RepairableHintDisplay final : public Component {
public:
    struct Services : Dependencies {
        Ref<Container> Factory;
        Ref<IResourcesService> Resources;
    };
    void Construct(Services services) { _services = std::move(services); }

    Event<const Ref<WorldTimerHintZone>&> OnPlaceWanted;
    Event<const Ptr<ResourceData>&> OnResourceWanted;

    void Show(const Ref<WorldTimerHintZone>& zone);
    const Ref<WorldTimerHintZone>& Zone() const { return _zone; }
    /// Something was paid, or she carries more or less.
    void Recount();

    void OnWake() override;

private:
    Ref<RepairableHintResourceCounter> MakeCounter();
    void Search(const Ptr<ResourceData>& tapped);

    Ptr<RepairableHintResourceCounter> _counterTemplate;
    Ref<SceneObject> _countersParent;
    Ref<Image> _icon;
    Ref<BaseButton> _button;

    Services _services;
    Ref<WorldTimerHintZone> _zone;
    std::vector<Ref<RepairableHintResourceCounter>> _counters;

public:
    DECLARE_REFLECTION(RepairableHintDisplay)
};

}  // namespace game
