#pragma once

namespace game {

class WorldTimerHintZone;

/// All places of a scene that have hints.
class WorldTimerHints final : public Object {
public:
    /// Somewhere work began, ended or was taken, something was paid, the player came near, or a place came or went.
    Event<> OnChanged;

    const std::vector<Ref<WorldTimerHintZone>>& Zones() const { return _zones; }
    // Each zone says itself when it is ready to be read.
    void Register(const Ref<WorldTimerHintZone>& zone) { _zones.push_back(zone); }
    void Unregister(const Ref<WorldTimerHintZone>& zone) { std::erase(_zones, zone); }

private:
    std::vector<Ref<WorldTimerHintZone>> _zones;
};

}  // namespace game
