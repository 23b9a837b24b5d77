/*
 * Takes the player from a reached level to a chosen perk. The level system's event stores the
 * level and starts one asynchronous flow, which waits for a calm moment, plays an effect, shows
 * the cards and hands the chosen perk back. If that raises the level and the experience suffices
 * for another, the event comes again and refills _reached, and the same flow goes round once more.
 * The block raised at the start is lifted in Finish().
 */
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

// A negative index turns into a huge place, but the first test rejects it before the list is
// touched.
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
    // The flow may still be waiting; without this, those who heard the block would not hear its
    // end.
    if (_isChoiceFlowActive) Finish();
}

void LevelUpCanvas::OfferReachedLevel() {
    const int target = _levels->TargetExperience();
    // A target of 0 must not count as reached, though 0 >= 0 holds.
    if (target > 0 && _levels->CurrentExperience() >= target) _levels->LevelUp();
}

void LevelUpCanvas::HandleLevelUp(const VirtualCharacterLevel& level) {
    _reached = level;
    // While a flow runs, the level is only noted for its loop; a second flow would show cards over
    // the first.
    if (std::exchange(_isChoiceFlowActive, true)) return;
    EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});
    OfferAsync().Forget();
}

bool LevelUpCanvas::IsSheOutThere() const {
    if (_waves && _waves->IsWaveInProgress()) return false;  // between two of its groups nobody attacks, either
    return QuietMoment::IsNow() && _player->CurrentState() != PlayerType::None && !_player->Character()->IsDead();
}

// Each check within an attack area moves the end on: if the last was at second 10, the cards come
// at 12 or later. The other conditions need to hold only at that moment and do not restart the
// rest.
Task<> LevelUpCanvas::UntilNobodyAttacks() {
    constexpr double Rest = 2;  // seconds: the next of a pack may be on its way
    double end = Clock::Time() + Rest;
    co_await Until([this, &end] {
        const Ref<PlayerCharacterController>& hero = _player->Character();
        if (hero && hero->IsInAttackArea()) end = Clock::Time() + Rest;
        return Clock::Time() >= end && IsSheOutThere();
    });
}

Task<> LevelUpCanvas::OfferAsync() {
    constexpr float Moment = 0.7f;  // seconds
    co_await UntilNobodyAttacks();
    PooledVfxSpawner::Play(_reachedEffect, _player->Character()->GetPosition(), {});
    co_await Seconds(Moment);
    while (_reached) {  // the cards of two levels follow each other
        // Asked again, since things may have changed during the effect or the last choice.
        co_await Until([this] { return IsSheOutThere(); });
        EventHolder<CharacterLevelEvents::OnLevelUpWindowShow>::CallEvent({});
        const Ptr<Perk> perk = co_await ChooseAsync(New<LevelChoiceContext>(*_reached));
        // Emptied before the perk is handed over: that may bring the next level into _reached,
        // which a later reset would lose.
        _reached.reset();
        // The canvas was disabled during the choice and Finish() has already run, so the perk is
        // not applied.
        if (!_isChoiceFlowActive) co_return;
        const int level = _levels->CurrentLevel();
        if (perk) _levels->ChoosePerk(perk);  // which closes the window, unless perks were switched off meanwhile
        // Only after a real rise. Without a perk, or with a refused one, the same level would be
        // offered again and again.
        if (_levels->CurrentLevel() > level) OfferReachedLevel();
    }
    Finish();
}

// Errors, a missing scenario among them, are logged and become an empty choice, so the flow still
// reaches Finish(). A cancellation is passed on instead.
Task<Ptr<Perk>> LevelUpCanvas::ChooseAsync(Ptr<LevelChoiceContext> context) {
    try {
        if (!_perkChoiceScenario) throw std::logic_error("Level up choice flow is not configured.");
        const std::string id = co_await _choices->ShowAsync(_perkChoiceScenario, context);
        const Ptr<Perk> perk = context->PerkAt(ChoiceScenarioAsset::IndexOf(id));
        if (!perk) Log::Error("Failed to resolve perk choice from option '" + id + "'.");
        co_return perk;
    } catch (const Canceled&) {
        throw;
    } catch (const std::exception& exception) {
        Log::Exception(exception);
    }
    co_return nullptr;
}

void LevelUpCanvas::Finish() {
    _isChoiceFlowActive = false;
    EventHolder<CharacterLevelEvents::OnLevelUpWindowHide>::CallEvent({});
    EventHolder<CharacterLevelEvents::OnUpgradeUnblock>::CallEvent({});
}

}  // namespace game
