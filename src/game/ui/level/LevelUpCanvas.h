#pragma once

#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/choices/ChoiceOption.h"

namespace game {

class ChoiceScenarioAsset;
class IChoiceService;
class IWaveProgressSource;
class PlayerSMController;

/// The level whose perks are on the cards.
class LevelChoiceContext final : public ChoiceContext {
public:
    explicit LevelChoiceContext(VirtualCharacterLevel level) : Level(std::move(level)) {}
    VirtualCharacterLevel Level;
    /// None beyond the level's list.
    Ptr<Perk> PerkAt(int index) const;
};

/// Lets the player choose a perk for each level that she reaches, as soon as she could steer: not in the middle of a
/// cutscene, a fight or a raid's wave, nor while she is shown something or lies on the ground.
class LevelUpCanvas final : public Component {
public:
    void Construct(ICharacterLevelSystem& levels, IChoiceService& choices, PlayerSMController& player,
                   Optional<IWaveProgressSource> waves);

    void OnEnable() override;
    void OnStart() override { OfferReachedLevel(); }
    void OnDisable() override;
    DECLARE_REFLECTION(LevelUpCanvas)

private:
    /// Also one whose cards she left, with the game or with the scene.
    void OfferReachedLevel();
    void HandleLevelUp(const VirtualCharacterLevel& level);
    Task<> OfferAsync();
    Task<Ptr<Perk>> ChooseAsync(Ptr<LevelChoiceContext> context);
    bool IsSheOutThere() const;
    Task<> UntilNobodyAttacks();
    void Finish();

    Ptr<ChoiceScenarioAsset> _perkChoiceScenario;
    Ptr<ParticleSystem> _reachedEffect;  // around her, before the cards come
    ICharacterLevelSystem* _levels = nullptr;
    IChoiceService* _choices = nullptr;
    PlayerSMController* _player = nullptr;
    Optional<IWaveProgressSource> _waves;
    Subscriptions _subscriptions;
    bool _isChoiceFlowActive = false;
    std::optional<VirtualCharacterLevel> _reached;  // whose cards come next
};

}  // namespace game
