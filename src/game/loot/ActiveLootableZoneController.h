#pragma once

namespace game {

class LootableZone;

/// Knows which parts of a scene are open.
class ActiveLootableZoneController final : public Component {
public:
    void Construct(Optional<ResourcesHandler> resourcesHandler);

    /// The boxes hold it already.
    Event<> OnNewZoneActivated;

    /// Once, when the player's progress is known. What was open before counts from the next frame on.
    void Initialize();
    /// In the order in which they opened.
    const std::vector<Bounds>& ActiveZoneBounds() const { return _activeZoneBounds; }

    /// The zones on and below its object, if designers list none.
    void FillUnset() override;

private:
    void Add(LootableZone& zone);

    std::vector<Ref<LootableZone>> _lootableZone;
    std::vector<Bounds> _activeZoneBounds;

public:
    DECLARE_REFLECTION(ActiveLootableZoneController)
};

}  // namespace game
