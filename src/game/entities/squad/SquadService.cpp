/*
 * Holds the player's crew: who is unlocked, their cards and levels, who sits in which place and
 * who is dead. Initialize joins the unit content with the save record into _units and _selectors,
 * which are the working state from then on, and Save writes them back. A change to the crew alters
 * cards and places first, then saves, refreshes the power where the squad is concerned, and raises
 * its events last, so that listeners see the finished state. The helpers for calls, deaths and
 * automatic actions are created here and work on the same data.
 */
#include "game/entities/squad/SquadService.h"

#include "engine/audio/AudioClip.h"
#include "game/assets/SOLoader.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/core/ICheatService.h"
#include "game/core/SceneMessages.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/Perk.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

CALLABLE(SquadService, KillRandomSquadUnit, LockFeature, DebugUnitsByRarity, DebugUnitsMainDataById);

namespace {

constexpr int SelectorsAtStart = 3;
constexpr int CurrentVersion = 1;

/// 0 beyond the unit's table, or without one: nothing would become better.
int CardsToLeave(const UnitSquadData& unit, int level) {
    // A target of 0 also makes IsCanUpgrade false, so a unit at its highest level offers no
    // upgrade.
    if (!unit.UpgradeUnitSquadData || unit.UpgradeUnitSquadData->IsHighest(level)) return 0;
    return unit.UpgradeUnitSquadData->GetLevelUpgradeData(level).CardCount;
}

// Starting and finding a timer must use the same id: the unit "a" gives "SquadUnit_DeathTimer_a".
std::string DeathTimerId(std::string_view unitId) { return "SquadUnit_DeathTimer_" + std::string(unitId); }

const SquadHubSounds& Sounds() { return GameConfig::Instance->Sounds->SquadHubSounds; }

}  // namespace

// The helpers get references to a service, and to a record, that may still be under construction,
// so their constructors may only store them.
SquadService::SquadService(const Services& services)
    : CallHelper(New<SquadCallHelper>(*this, _record)),
      DeathHelper(New<SquadDeathHelper>()),
      AutoActionsHelper(New<SquadAutoActionsHelper>(*this, services.Resources, services.Currency)),
      _services(services),
      _record(services.Saves) {
    _services.Cheats.RegisterDebugObject(this);
}
SquadService::~SquadService() { _services.Cheats.UnregisterDebugObject(this); }

Task<> SquadService::PrefetchUnitsAsync() {
    // LoadUnits later asks for the same container by the same key, but without waiting for a task.
    co_await _services.Loader.LoadAsync<UnitsDataContainer>(UnitsDataContainer::Key);
}

void SquadService::Initialize() {
    LoadUnits();
    // Without units there is nobody to seat, revive or count, so the rest of the setup is left
    // out.
    if (_units.empty()) return;
    LoadSelectors();
    // Stores what loading has put right, such as a place whose unit is gone.
    Save();
    for (const auto& [id, unit] : _units) {
        // May revive a unit at once and save in the middle of this loop. That changes cards but
        // neither adds nor removes units, so the iteration stays valid.
        if (unit.Card.IsDead) ReviveInTime(unit.Card);
    }
    CallHelper->Initialize();

    PerksBonusProvider::Perks perks;
    for (const auto& [id, unit] : _units) {
        for (const PerkPerLevel& entry : unit.Data->PerksByLevel) {
            // Collects the perks of all levels reached so far: at level 3 those that open at 1, 2
            // and 3. Later levels add theirs through GivePerksOf.
            if (unit.Card.IsUnlocked && entry.OpenLevelLevel <= unit.Card.Level) perks.push_back(entry.Perk);
        }
    }
    _services.Perks.InitializeNPCPerkBonuses(perks);
    UpdateUnitPower();
    // The start takes the silent variant, while later changes to the squad go through ShowPower.
    if (_services.TotalPower) _services.TotalPower->SilenceRecalculateTotalPower();
    _services.Messages.Subscribe<SceneUnloadingMessage>(
        Bind(DeathHelper.Get(), [this](const auto&) { DeathHelper->ForgetAll(); }), SubscriptionType::Permanent);
}

void SquadService::LoadUnits() {
    const auto container = _services.Loader.Load<UnitsDataContainer>(UnitsDataContainer::Key);
    if (!container) return;
    for (const Ptr<UnitSquadData>& data : container->AllUnitsData) {
        if (!data) continue;
        const auto stored = std::ranges::find(_record->UnitCards, data->Id, &UnitCardData::CardUnitId);
        // A unit that isn't in the record starts as a locked card of level 0 without cards.
        UnitCardData card = stored == _record->UnitCards.end() ? UnitCardData{.CardUnitId = data->Id} : *stored;
        // The target comes from the content each time and replaces the stored one, so a changed
        // table takes effect on old saves. A locked unit is measured at level 1.
        card.TargetCardAmount = CardsToLeave(*data, std::max(1, card.Level));
        // Of two units with one id the first stays, and the second is only logged.
        if (!_units.try_emplace(data->Id, Unit{data, card}).second) {
            Log::Error("There are two units with the id " + data->Id);
        }
    }
}

/// Places are right, and cards follow them: whoever is gone from the crew, or sits in two places, frees one.
void SquadService::LoadSelectors() {
    // The stored flags are dropped first, so that a card counts as equipped only if a place below
    // really holds it.
    for (auto& [id, unit] : _units) unit.Card.IsEquipped = false;
    for (int id = 0; id < SelectorCount; ++id) {
        SelectedCardData& selector = _selectors[id];
        const auto stored = std::ranges::find(_record->SelectedCards, id, &SelectedCardData::SelectorId);
        // A place that isn't in the record starts unlocked, and the ids 0 to 2 are also bought.
        selector = stored != _record->SelectedCards.end()
                       ? *stored
                       : SelectedCardData{.SelectorId = id, .IsUnlocked = true, .IsBought = id < SelectorsAtStart};
        Unit* unit = Find(selector.EquippedUnitId);
        // The last test catches a unit named by two places: the one with the lower id keeps it,
        // and the other is emptied.
        selector.IsEquipped = unit && unit->Card.IsUnlocked && !unit->Card.IsEquipped;
        if (selector.IsEquipped) {
            unit->Card.IsEquipped = true;
        } else {
            selector.EquippedUnitId.clear();
        }
    }
}

void SquadService::Save() {
    if (_units.empty()) return;  // without its content nothing is known of the crew, and what is stored must stay
    _record->Version = CurrentVersion;
    _record->UnitCards.clear();
    // Built anew from _units, so a stored card whose unit has left the content is dropped here.
    for (const auto& [id, unit] : _units) {
        if (unit.Card.IsUnlocked) _record->UnitCards.push_back(unit.Card);
    }
    _record->SelectedCards.clear();
    std::ranges::copy_if(_selectors, std::back_inserter(_record->SelectedCards), &SelectedCardData::IsUnlocked);
    _record.Save();
}

// ---- Who there is

const UnitSquadData* SquadService::TryGetUnitMainDataById(std::string_view unitId) const {
    const Unit* unit = Find(unitId);
    return unit ? unit->Data.Get() : nullptr;
}
// The pointer leads to the card in _units, so whoever holds it sees later changes. It is null for
// an unknown id.
const UnitCardData* SquadService::TryGetCardDataById(std::string_view unitId) const {
    const Unit* unit = Find(unitId);
    return unit ? &unit->Card : nullptr;
}

std::vector<const UnitSquadData*> SquadService::GetAllUnitData() const {
    std::vector<const UnitSquadData*> units;
    for (const auto& [id, unit] : _units) units.push_back(unit.Data.Get());
    return units;
}
std::vector<const UnitCardData*> SquadService::GetAllCardData() const {
    std::vector<const UnitCardData*> cards;
    for (const auto& [id, unit] : _units) cards.push_back(&unit.Card);
    return cards;
}
std::vector<const UnitCardData*> SquadService::GetUnitsCardByRarity(SquadUnitRarity rarity) const {
    std::vector<const UnitCardData*> cards;
    for (const auto& [id, unit] : _units) {
        if (unit.Data->Rarity == rarity) cards.push_back(&unit.Card);
    }
    return cards;
}

int SquadService::CountUnitsByRace(const SquadUnitFilter& filter) const {
    return static_cast<int>(std::ranges::count_if(_units, [&](const auto& entry) {
        const auto& [data, card] = entry.second;
        // A condition that the filter doesn't ask for lets each unit pass. A missing rarity is
        // replaced by the unit's own, which matches itself.
        return data->Race == filter.Race && card.Level >= filter.MinLevel &&
               (card.IsUnlocked || !filter.OnlyUnlocked) && (card.IsEquipped || !filter.OnlyEquipped) &&
               data->Rarity == filter.Rarity.value_or(data->Rarity);
    }));
}

int SquadService::GetUnitPower(std::string_view unitId) const {
    const Unit* unit = Find(unitId);
    return unit ? unit->Data->GetMainUnitAttributes(unit->Card.Level).Power : 0;
}

std::string SquadService::ResolveBestAutoEquipUnitId() const {
    std::string best;
    // Below 0, so that a unit with a power of 0 can still be chosen.
    int highest = -1;
    for (const auto& [id, unit] : _units) {
        const int power = GetUnitPower(id);
        // Only a higher power replaces the best so far, so of equal units the first in _units
        // wins. Dead units wait until they are revived.
        if (!unit.Card.IsUnlocked || unit.Card.IsEquipped || unit.Card.IsDead || power <= highest) continue;
        highest = power;
        best = id;
    }
    return best;
}

// ---- Cards and levels

void SquadService::AddCardToUnit(std::string_view unitId, int count) {
    Unit* unit = Find(unitId);
    if (!unit || count < 1) return;
    // Kept before the card changes, because the event at the end needs it too.
    const bool isNew = !unit->Card.IsUnlocked;
    // Unlocking uses up no cards: a locked unit without cards that gets three is at level 1 with
    // three towards the next level.
    unit->Card.CurrentCardAmount += count;
    if (isNew) {
        unit->Card.IsUnlocked = true;
        unit->Card.Level = 1;
        GivePerksOf(*unit);
    }
    Save();
    OnUnitCardDataChanged(unit->Card.CardUnitId);
    if (isNew) OnNewApeAdded();
}

// Changes only the copy it is given, which lets GetAutoUpgradePrice look ahead with it. With 12
// cards and a target of 10, 2 remain, and the new target is that of the level just reached. The
// unit must be known, since its data is used without a check.
UnitCardData SquadService::AfterUpgrade(UnitCardData card) const {
    ++card.Level;
    card.CurrentCardAmount = std::max(0, card.CurrentCardAmount - card.TargetCardAmount);
    card.TargetCardAmount = CardsToLeave(*TryGetUnitMainDataById(card.CardUnitId), card.Level);
    return card;
}

void SquadService::UpgradeUnit(std::string_view unitId) {
    Unit* unit = Find(unitId);
    // Neither the price nor the number of cards is looked at here. The caller asks and pays first,
    // as AutoUpgradeEquippedUnits does.
    if (!unit || !unit->Card.IsUnlocked) return;
    UnitCardData& card = unit->Card;
    card = AfterUpgrade(card);
    GivePerksOf(*unit);
    Save();
    // A unit outside the squad adds nothing to its power, so there is nothing to recalculate.
    if (card.IsEquipped) ShowPower();
    Play(Sounds().UpgradeSound);
    OnUnitCardDataChanged(card.CardUnitId);
}

bool SquadService::IsAnyUpgradeAvailable() const {
    // Looks only at the cards, also of units outside the squad. Whether the player can pay is for
    // IsUpgradeAffordable to say.
    return std::ranges::any_of(_units, [](const auto& entry) { return entry.second.Card.IsCanUpgrade(); });
}

Ptr<Sprite> SquadService::VisualizeCardDrop(std::string_view unitId, const Ref<SceneObject>& spawnPoint, int count) {
    const UnitSquadData* unit = TryGetUnitMainDataById(unitId);
    if (!unit) return nullptr;
    // Only asks for the drop to be shown. The cards themselves are counted by AddCardToUnit.
    OnAskReceiveVisualize(spawnPoint, count, unit->CardSprite);
    return unit->CardSprite;
}

/// Those that its present level brings.
void SquadService::GivePerksOf(const Unit& unit) {
    for (const PerkPerLevel& entry : unit.Data->PerksByLevel) {
        // Equal, not lower or equal: the perks of earlier levels were given when those were
        // reached, or by Initialize, and would be added twice.
        if (entry.OpenLevelLevel == unit.Card.Level) _services.Perks.AddSingleNPCPerk(entry.Perk);
    }
}

// ---- Who comes along

const SelectedCardData* SquadService::TryGetSelectorDataByUnitId(std::string_view unitId) const {
    return SelectorOf(unitId);
}

// Prefers an empty place. If all usable ones are taken it returns the first of them, whose unit
// then has to leave. Null if no place is both unlocked and bought.
SelectedCardData* SquadService::SelectorForNewUnit() {
    auto found = std::ranges::find_if(_selectors, &SelectedCardData::IsFree);
    if (found == _selectors.end()) found = std::ranges::find_if(_selectors, &SelectedCardData::IsUsable);
    return found == _selectors.end() ? nullptr : &*found;
}

std::vector<const UnitSquadData*> SquadService::GetSelectedUnitData() const {
    std::vector<const UnitSquadData*> units;
    for (const SelectedCardData& selector : _selectors) {
        // A place is marked as equipped only with a unit that was found, so no null gets into the
        // list.
        if (selector.IsEquipped) units.push_back(TryGetUnitMainDataById(selector.EquippedUnitId));
    }
    return units;
}

bool SquadService::IsAnyAliveActiveUnit() const {
    return std::ranges::any_of(
        _units, [](const auto& entry) { return entry.second.Card.IsEquipped && !entry.second.Card.IsDead; });
}
bool SquadService::IsFreeUnitSelectors() const { return std::ranges::any_of(_selectors, &SelectedCardData::IsFree); }

bool SquadService::CanShowBuyButtonForSelector(int selectorId) const {
    // Only the first unlocked place that isn't bought shows the button, so the player buys them in
    // order: with 0 to 2 bought and 3 and 4 unlocked, only 3 shows it.
    const auto next = std::ranges::find_if(
        _selectors, [](const SelectedCardData& selector) { return selector.IsUnlocked && !selector.IsBought; });
    return next != _selectors.end() && next->SelectorId == selectorId;
}

void SquadService::EquipUnit(std::string_view unitId, std::string_view changeFromUnitId) {
    Unit* unit = Find(unitId);
    // Turning away a unit that is already equipped keeps it from sitting in two places.
    if (!unit || !unit->Card.IsUnlocked || unit->Card.IsEquipped) return;
    // A known unit that is named to leave gives up its own place. Otherwise SelectorForNewUnit
    // chooses, and may choose a taken one.
    SelectedCardData* selector = Find(changeFromUnitId) ? SelectorOf(changeFromUnitId) : SelectorForNewUnit();
    if (!selector) return;
    // A copy, because Vacate clears the string, and the event for the unit that left needs it.
    const std::string leaving = selector->EquippedUnitId;
    Vacate(*selector);
    selector->EquippedUnitId = unit->Card.CardUnitId;
    selector->IsEquipped = true;
    unit->Card.IsEquipped = true;
    Save();
    ShowPower();
    Play(Sounds().EquipSound);
    if (!leaving.empty()) OnUnitCardDataChanged(leaving);
    OnUnitCardDataChanged(unit->Card.CardUnitId);
    OnSelectorDataChanged(*selector);
}

void SquadService::UnequipUnit(std::string_view unitId) {
    SelectedCardData* selector = SelectorOf(unitId);
    if (!selector) return;
    // A copy for the event below. The id in the place is gone after Vacate.
    const std::string leaving = selector->EquippedUnitId;
    Vacate(*selector);
    Save();
    ShowPower();
    Play(Sounds().UnequipSound);
    OnUnitCardDataChanged(leaving);
    OnSelectorDataChanged(*selector);
}

// Undoes both sides of the link, the card's flag and the place's id, which must agree. The id is
// cleared only after the unit has been looked up and taken from the dead ones that offer to be
// revived. Saving and events are left to the caller.
void SquadService::Vacate(SelectedCardData& selector) {
    if (Unit* unit = Find(selector.EquippedUnitId)) unit->Card.IsEquipped = false;
    DeathHelper->RemoveUnitFromActiveDeadUnits(selector.EquippedUnitId);
    selector.EquippedUnitId.clear();
    selector.IsEquipped = false;
}

void SquadService::UnlockSelector(int selectorId) {
    if (selectorId < 0 || selectorId >= SelectorCount) return;
    // Unlocking alone doesn't make a place usable; it must be bought as well.
    _selectors[selectorId].IsUnlocked = true;
    Save();
    Play(Sounds().WhooshUnitSound);
    OnSelectorDataChanged(_selectors[selectorId]);
}

void SquadService::BuySelector(int selectorId) {
    // A place that is already bought is left alone, without a sound or an event. The gems aren't
    // taken here, so the caller has to see to the payment.
    if (selectorId < 0 || selectorId >= SelectorCount || _selectors[selectorId].IsBought) return;
    _selectors[selectorId].IsBought = true;
    Save();
    Play(Sounds().WhooshUnitSound);
    OnSelectorDataChanged(_selectors[selectorId]);
}

void SquadService::UpdateUnitPower() {
    int power = 0;
    for (const UnitSquadData* unit : GetSelectedUnitData()) power += GetUnitPower(unit->Id);
    if (const Ref<Stat> stat = _services.Stats.GetStat(StatID::UnitPower)) {
        // The old bonus goes before the new one comes, or they would add up: a squad that went
        // from 50 to 70 would count as 120. The service is the source by which its bonus is found.
        stat->RemoveModifiers(Ref<IStatModifySource>(this));
        stat->AddModifier(StatModifierType::BaseFlatBonus, static_cast<float>(power), Ref<IStatModifySource>(this));
    }
}

void SquadService::ShowPower() {
    // The stat has to be up to date before the total is calculated from the stats again.
    UpdateUnitPower();
    if (_services.TotalPower) _services.TotalPower->RecalculateTotalPower();
}

// ---- Who is dead

bool SquadService::CheckIfSquadUnitIsDead(std::string_view unitId) const {
    const Unit* unit = Find(unitId);
    return unit && unit->Card.IsDead;
}

void SquadService::SaveUnitDeathDate(std::string_view unitId) {
    Unit* unit = Find(unitId);
    if (!unit) return;
    unit->Card.IsDead = true;
    // The timer has to be started before ReviveInTime, which takes a missing timer for a death
    // that is over and would revive the unit at once.
    _services.Timers.StartTimer(DeathTimerId(unitId),
                                TimeSpan::FromSeconds(PublisherTuning::remoteConfig.Current().SquadDeadTime));
    Save();
    ReviveInTime(unit->Card);
    OnUnitCardDataChanged(unit->Card.CardUnitId);
}

void SquadService::ResetUnitDeathDate(std::string_view unitId) {
    Unit* unit = Find(unitId);
    // The exchange lets a revival happen once: if the timer's callback comes after the unit was
    // revived otherwise, it finds false and nothing is saved or raised again.
    if (!unit || !std::exchange(unit->Card.IsDead, false)) return;
    // The next death has a time of its own.
    if (const Ptr<ITimer> timer = GetDeathTimer(unitId)) _services.Timers.RemoveTimer(timer);
    Save();
    OnUnitCardDataChanged(unit->Card.CardUnitId);
}

Ptr<ITimer> SquadService::GetDeathTimer(std::string_view unitId) const {
    return _services.Timers.TryGetTimer(DeathTimerId(unitId));
}

void SquadService::ReviveInTime(const UnitCardData& card) {
    // The callback runs later and keeps this copy, not the reference to the card.
    const std::string id = card.CardUnitId;
    const Ptr<ITimer> timer = GetDeathTimer(id);
    // A unit that is stored as dead but has no timer is revived here right away.
    if (!timer) return ResetUnitDeathDate(id);
    timer->AddCallback(Bind(this, [this, id] { ResetUnitDeathDate(id); }));
}

// ---- How far the player is

void SquadService::SetFeatureUnlocked(bool isUnlocked) {
    _record->IsFeatureUnlocked = isUnlocked;
    // Saves the record directly. The flag exists only there, and Save would do nothing at all
    // while no units are loaded.
    _record.Save();
}

bool SquadService::IsUnitActivatedManually(std::string_view unitId) const {
    const auto& units = _record->ManualActivatedUnits;
    return std::ranges::find(units, unitId) != units.end();
}

void SquadService::SetUnitActivatedManually(std::string_view unitId) {
    // Keeps each id in the list once. The ids aren't compared with _units, so one without a unit
    // in the content is kept too.
    if (IsUnitActivatedManually(unitId)) return;
    _record->ManualActivatedUnits.emplace_back(unitId);
    _record.Save();
}

void SquadService::Play(const Ptr<AudioClip>& sound) { _services.Sounds.PlayGeneral(sound); }

// ---- For developers

void SquadService::DebugUnitsByRarity() const {
    Log::Debug("=== DEBUG _unitsByRarity Dictionary ===");
    for (const SquadUnitRarity rarity : ValuesOf<SquadUnitRarity>()) {
        const auto cards = GetUnitsCardByRarity(rarity);
        // A rarity without units prints nothing.
        if (!cards.empty()) Log::Debug(Format("Rarity: {0} - Count: {1}", rarity, cards.size()));
        for (const UnitCardData* card : cards) {
            Log::Debug(Format("  - Unit Id: {0},Race: {1}, Level: {2}, Unlocked: {3}, Equipped: {4}", card->CardUnitId,
                              TryGetUnitMainDataById(card->CardUnitId)->Race, card->Level, card->IsUnlocked,
                              card->IsEquipped));
        }
    }
    Log::Debug("=== END DEBUG _unitsByRarity ===");
}

void SquadService::DebugUnitsMainDataById() const {
    // Both dumps read _units through the getters; the dictionaries in their headings are only
    // text.
    Log::Debug("=== DEBUG _unitsMainDataById Dictionary ===");
    for (const UnitSquadData* unit : GetAllUnitData()) {
        Log::Debug("Unit Id: " + unit->Id);
        Log::Debug("  - Name: " + (unit->ShowNameLocalization ? unit->ShowNameLocalization->SimpleText() : "N/A"));
        Log::Debug(Format("  - Rarity: {0}", unit->Rarity));
        Log::Debug(Format("  - Race: {0}", unit->Race));
    }
    Log::Debug("=== END DEBUG _unitsMainDataById ===");
}

}  // namespace game
