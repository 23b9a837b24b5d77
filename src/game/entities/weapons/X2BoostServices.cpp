/*
 * Keeps track of the double boosts for tools and weapons, permanent once their milestone is
 * reached. Starting and completing set the flag and raise the events, and for weapons also add and
 * remove a modifier on the hero's attack damage.
 */
#include "game/entities/weapons/X2BoostServices.h"

#include "game/config/RemoteGameConfig.h"
#include "game/economy/IMilestonesService.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

template <class Contract>
void X2BoostService<Contract>::Initialize() {
    if (IsX2Purchased()) this->NotifyBoostStarted();
}
template <class Contract>
bool X2BoostService<Contract>::IsX2Purchased() const {
    return _milestonesService.IsReached(_milestoneKey);
}
template <class Contract>
void X2BoostService<Contract>::PurchasePermanent() {
    _milestonesService.Reach(_milestoneKey);
    this->OnX2Purchased();
}
template <class Contract>
void X2BoostService<Contract>::NotifyBoostStarted() {
    _isBoostActive = true;
    this->OnBoostStarted();
}
template <class Contract>
void X2BoostService<Contract>::NotifyBoostCompleted() {
    _isBoostActive = false;
    this->OnBoostCompleted();
}

// The template's bodies are in this file, so each contract in use needs its line here to link.
template class X2BoostService<IToolX2BoostService>;
template class X2BoostService<IWeaponX2BoostService>;

void WeaponX2BoostService::NotifyBoostStarted() {
    // A second start would add the modifier again.
    if (IsBoostActive()) return;
    X2BoostService::NotifyBoostStarted();
    const Ref<Stat> damage = _statsProvider.GetStat(StatID::AttackDamage);
    if (!damage) return;
    // Read once at the start, so a changed config counts from the next start.
    const int factor = PublisherTuning::remoteConfig.Current().WeaponMultiplyValue;
    damage->AddModifier(StatModifierType::GlobalMultiplier, static_cast<float>(factor), Ref<IStatModifySource>(this));
}

void WeaponX2BoostService::NotifyBoostCompleted() {
    X2BoostService::NotifyBoostCompleted();
    // Finds the modifier by its source, the same that was given when adding it.
    _statsProvider.RemoveModifiers(Ref<IStatModifySource>(this));
}

}  // namespace game
