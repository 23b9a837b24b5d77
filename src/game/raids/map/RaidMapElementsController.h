#pragma once

namespace game {

class RaidMapRaidPoint;

/// All places below it from which raids begin, in the order of the raids.
class RaidMapElementsController final : public Component {
public:
    void Construct(Optional<ICheatService> cheats) { _cheats = cheats; }
    /// Once; from then on the registry knows them.
    void InitializeIfNeeded();
    /// Before the map is shown: what has changed since the last look.
    void Refresh();
    /// The player looks now: whatever is new opens as soon as she can see it.
    void RevealPendingChanges();
    /// For developers.
    void OpenAllRaids();

    void OnDestroy() override;
    REFLECT(RaidMapElementsController)

private:
    std::vector<Ref<RaidMapRaidPoint>> _raidPoints;
    Ref<ICheatService> _cheats;
};

}  // namespace game
