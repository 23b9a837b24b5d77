#include "game/ui/level/LevelUpCanvas.h"

#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/progression/Perk.h"
#include "game/progression/choices/ChoiceService.h"
#include "game/rendering/FXPoolProvider.h"
#include "game/tasks/IWaveProgressSource.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

DEFINE_REFLECTION(LevelUpCanvas, NoBase, _perkChoiceScenario, _reachedEffect)
REGISTER_TYPE(LevelUpCanvas);

Ptr<Perk> LevelChoiceContext::PerkAt(int index) const {
    const auto place = static_cast<size_t>(index);
    return index >= 0 && place < Level.Perks.size() ? Level.Perks[place] : nullptr;
}

void LevelUpCanvas::Construct(ICharacterLevelSystem& levels, IChoiceService& choices, PlayerSMController& player,
                              Optional<IWaveProgressSource> waves) {
    _levels = &levels;
    _choices = &choices;
    _player = &player;
    _waves = waves;
}

void LevelUpCanvas::OnEnable() { _subscriptions.Add(_levels->OnLevelUp, Bind<&LevelUpCanvas::HandleLevelUp>(this)); }

void LevelUpCanvas::OnDisable() {
    _subscriptions.Clear();
    if (_isChoiceFlowActive) Finish(nullptr);
}

void LevelUpCanvas::OfferReachedLevel() {
    const int target = _levels->TargetExperience();
    if (target > 0 && _levels->CurrentExperience() >= target) _levels->LevelUp();
}

void LevelUpCanvas::HandleLevelUp(const VirtualCharacterLevel& level) {
    if (std::exchange(_isChoiceFlowActive, true)) return;
    EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});
    ShowLevelUpChoiceAsync(level).Forget();
}

bool LevelUpCanvas::IsSheOutThere() const {
    if (_waves && _waves->IsWaveInProgress()) return false;  // between two of its groups nobody attacks, either
    return QuietMoment::IsNow() && _player->CurrentState() != PlayerType::None && !_player->Character()->IsDead();
}

Task<> LevelUpCanvas::UntilNobodyAttacks() {
    constexpr double Rest = 2;  // seconds: the next of a pack may be on its way
    double end = Clock::Time() + Rest;
    co_await Until([this, &end] {
        const Ref<PlayerCharacterController>& hero = _player->Character();
        if (hero && hero->IsInAttackArea()) end = Clock::Time() + Rest;
        return Clock::Time() >= end && IsSheOutThere();
    });
}

Task<> LevelUpCanvas::ShowLevelUpChoiceAsync(VirtualCharacterLevel level) {
    constexpr float Moment = 0.7f;  // seconds
    if (!_isNextAtOnce) {
        co_await UntilNobodyAttacks();
        PooledVfxSpawner::Play(_reachedEffect, _player->Character()->GetPosition(), {});
        co_await Seconds(Moment);
    }
    co_await Until([this] { return IsSheOutThere(); });
    _isWindowShown = true;
    EventHolder<CharacterLevelEvents::OnLevelUpWindowShow>::CallEvent({});
    const Ptr<LevelChoiceContext> context = New<LevelChoiceContext>(std::move(level));
    Ptr<Perk> perk;
    try {
        if (!_perkChoiceScenario) throw std::logic_error("Level up choice flow is not configured.");
        const std::string id = co_await _choices->ShowAsync(_perkChoiceScenario, context);
        perk = context->PerkAt(ChoiceScenarioAsset::IndexOf(id));
        if (!perk) Log::Error("Failed to resolve perk choice from option '" + id + "'.");
    } catch (const Canceled&) {
        throw;
    } catch (const std::exception& exception) {
        Log::Exception(exception);
    }
    if (_isChoiceFlowActive) Finish(perk);
}

void LevelUpCanvas::Finish(const Ptr<Perk>& perk) {
    _isChoiceFlowActive = false;
    const int level = _levels->CurrentLevel();
    if (perk) _levels->ChoosePerk(perk);  // which gives the display back, unless perks were switched off meanwhile
    const bool isReached = _levels->CurrentLevel() > level;
    if (std::exchange(_isWindowShown, false) && !isReached) {
        EventHolder<CharacterLevelEvents::OnLevelUpWindowHide>::CallEvent({});
    }
    EventHolder<CharacterLevelEvents::OnUpgradeUnblock>::CallEvent({});
    _isNextAtOnce = isReached;
    if (isReached) OfferReachedLevel();
    _isNextAtOnce = false;
}

}  // namespace game
