#pragma once

namespace game {

class RaidMapRaidPoint;

/// All places of the map from which raids begin. They come by themselves, as soon as the map is prepared.
class IRaidMapRaidPointRegistry {
public:
    virtual ~IRaidMapRaidPointRegistry() = default;

    /// Once for each; a second time does nothing.
    virtual void Register(RaidMapRaidPoint& point) = 0;
    virtual void Unregister(RaidMapRaidPoint& point) = 0;

    // Of the defense raids: how far she is on this planet.
    virtual int TotalPointCount() const = 0;
    virtual int CompletedPointCount() const = 0;

    /// What the camera looks at to show the defense raid that is next; none when all are won.
    virtual Ref<Transform> TryGetActiveOpenTowerDefenseAnchor() const = 0;
    /// Where it lies on the planet; none if the map hasn't got it.
    virtual Ref<Transform> PlaceOf(std::string_view raidId) const = 0;
    /// Shows a raid as if she had pressed it, or turns to it while it is locked. False if the map hasn't got it.
    virtual bool TryFocusRaid(std::string_view raidId) = 0;
    /// Open, and not yet won.
    virtual bool IsRaidOpen(std::string_view raidId) const = 0;
    /// And her ship is good enough for it.
    virtual bool IsInReach(std::string_view raidId) const = 0;
    /// Of those raids the one that comes first on her way over the planet; empty if the map has none of them.
    virtual std::string FirstOnTheWay(std::span<const std::string> raidIds) const = 0;
};

}  // namespace game
