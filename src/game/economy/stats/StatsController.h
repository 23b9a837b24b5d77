/*
 * Passes questions about stats from a scene's container down to one registry. The installer binds
 * a CharacterStatsProvider, which forwards each call to a StatsController, and that one forwards
 * it to the StatsRegistry made by Core. Nothing is copied on the way, so whoever asks for a stat
 * through either of them gets the same object.
 */
#pragma once

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/economy/stats/StatsRegistry.h"

namespace game {

/// Gives its object stats, from the first question on.
class StatsController final : public Component {
public:
    Ref<Stat> GetStat(StatID id) { return Core().GetStat(id); }
    const std::vector<Ptr<Stat>>& GetAllStats() { return Core().GetAllStats(); }
    void RemoveModifiers(const Ref<IStatModifySource>& source) { Core().RemoveModifiers(source); }

private:
    // Each public method goes through here, so none of them depends on an earlier call.
    StatsRegistry& Core();

    Ptr<StatsDataScriptable> _statsData;
    // Empty until Core is first called; not reflected, since it is built from _statsData.
    Ptr<StatsRegistry> _core;

public:
    REFLECT(StatsController, _statsData)
};

class CharacterStatsProvider final : public Object, public ICharacterStatsProvider {
public:
    explicit CharacterStatsProvider(Ref<StatsController> statsController)
        : _statsController(std::move(statsController)) {}

    Ref<Stat> GetStat(StatID id) override { return _statsController->GetStat(id); }
    const std::vector<Ptr<Stat>>& GetAllStats() override { return _statsController->GetAllStats(); }
    void RemoveModifiers(const Ref<IStatModifySource>& source) override { _statsController->RemoveModifiers(source); }

private:
    Ref<StatsController> _statsController;
};

/// Offers the hero's stats to its scene.
class StatsSystemInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;

private:
    Ref<StatsController> _statsController;
    // Kept here because the container is given the object itself, not a way to make one.
    Ptr<CharacterStatsProvider> _provider;

public:
    REFLECT(StatsSystemInstaller, _statsController)
};

}  // namespace game
