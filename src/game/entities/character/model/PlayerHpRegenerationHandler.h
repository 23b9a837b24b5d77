#pragma once

namespace game {

/// Heals a character once a second of game time, until it is whole or somebody stops it. The hero heals by her stat,
/// a squad unit by what its controller says.
class PlayerHpRegenerationHandler final : public Object {
public:
    PlayerHpRegenerationHandler(CharacterModel& model, ICharacterStatsProvider& statsProvider);

    /// Nothing happens while it runs already, or without a wound.
    void Start();
    void Stop();

private:
    bool IsAtMaxHealth() const;
    int ResolveRecoverValue() const;
    Task<> RegenLoopAsync(CancelToken token);

    Ref<CharacterModel> _model;
    ICharacterStatsProvider& _statsProvider;
    std::optional<CancelSource> _cts;  // while it runs
};

}  // namespace game
