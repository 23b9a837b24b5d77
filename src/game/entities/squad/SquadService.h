#pragma once

#include "engine/data/OrderedMap.h"
#include "game/economy/stats/Stat.h"
#include "game/entities/squad/SquadAutoActionsHelper.h"
#include "game/entities/squad/SquadCallHelper.h"
#include "game/entities/squad/SquadDeathHelper.h"
#include "game/entities/squad/SquadTypes.h"

namespace game {

class SquadPanelUI;

/// Which units are counted.
struct SquadUnitFilter {
    SquadUnitRace Race = SquadUnitRace::Lunari;
    int MinLevel = 0;
    bool OnlyUnlocked = true;
    bool OnlyEquipped = false;
    std::optional<SquadUnitRarity> Rarity = {};
};

/// The crew: which units there are, what the player has of them, and who comes along. Cards unlock a unit; five places
/// take unlocked units along, each unit once. Every change is saved at once.
///
/// Questions about an unknown unit or place answer with nothing, and deeds for one do nothing. What is given out by
/// pointer stays where it is.
class SquadService final : public Object, public IStatModifySource {
public:
    static constexpr std::string_view FirstUnitId = "stellaria_1";
    static constexpr int SelectorCount = 5;

    struct Services : Dependencies {
        ISOLoader& Loader;
        ISaveService& Saves;
        IMessagingService& Messages;
        PerksBonusProvider& Perks;
        IResourcesService& Resources;
        IHardCurrencyService& Currency;
        ICharacterStatsProvider& Stats;
        SoundHandler& Sounds;
        ICheatService& Cheats;
        ITimerService& Timers;
        Optional<ITotalPowerProvider> TotalPower;
    };
    explicit SquadService(const Services& services);
    ~SquadService() override;
    Task<> PrefetchUnitsAsync();
    /// Before it there is no crew.
    void Initialize();

    // ---- Who there is, in the order of the crew

    const UnitSquadData* TryGetUnitMainDataById(std::string_view unitId) const;
    const UnitCardData* TryGetCardDataById(std::string_view unitId) const;
    std::vector<const UnitSquadData*> GetAllUnitData() const;
    std::vector<const UnitCardData*> GetAllCardData() const;
    std::vector<const UnitCardData*> GetUnitsCardByRarity(SquadUnitRarity rarity) const;
    int CountUnitsByRace(const SquadUnitFilter& filter) const;
    /// Of its level; perks don't count. 0 for an unknown unit.
    int GetUnitPower(std::string_view unitId) const;
    /// The strongest one that is alive and could come along. Empty if there is none.
    std::string ResolveBestAutoEquipUnitId() const;

    // ---- Cards and levels

    void AddCardToUnit(std::string_view unitId, int count);
    /// Takes the cards and no other price. Offer it only while the card IsCanUpgrade.
    void UpgradeUnit(std::string_view unitId);
    /// What a card looks like afterwards.
    UnitCardData AfterUpgrade(UnitCardData card) const;
    bool IsAnyUpgradeAvailable() const;
    /// Asks for icons of cards that fly from there, and gives their picture.
    Ptr<Sprite> VisualizeCardDrop(std::string_view unitId, const Ref<SceneObject>& spawnPoint, int count);

    // ---- Who comes along

    const std::array<SelectedCardData, SelectorCount>& GetAllSelectorData() const { return _selectors; }
    const SelectedCardData* TryGetSelectorDataByUnitId(std::string_view unitId) const;
    /// In the order of their places.
    std::vector<const UnitSquadData*> GetSelectedUnitData() const;
    bool IsSelectedSquadEmpty() const { return GetSelectedUnitData().empty(); }
    bool IsAnyAliveActiveUnit() const;
    bool IsFreeUnitSelectors() const;
    /// Places are bought one after another.
    bool CanShowBuyButtonForSelector(int selectorId) const;

    /// Without a unit to replace it takes the first free place, and in a full squad the first one.
    void EquipUnit(std::string_view unitId, std::string_view changeFromUnitId = {});
    void UnequipUnit(std::string_view unitId);
    void UnlockSelector(int selectorId);
    /// Whoever calls it has taken the price.
    void BuySelector(int selectorId);

    // ---- Who is dead: as long as its timer runs, wherever it is meanwhile

    bool CheckIfSquadUnitIsDead(std::string_view unitId) const;
    void SaveUnitDeathDate(std::string_view unitId);
    void ResetUnitDeathDate(std::string_view unitId);
    /// None for the living.
    Ptr<ITimer> GetDeathTimer(std::string_view unitId) const;

    // ---- How far the player is

    bool IsFeatureUnlocked() const { return _record->IsFeatureUnlocked; }
    void SetFeatureUnlocked(bool isUnlocked = true);
    /// Units of the levels, which the player has freed.
    bool IsUnitActivatedManually(std::string_view unitId) const;
    void SetUnitActivatedManually(std::string_view unitId);

    const Ptr<SquadCallHelper> CallHelper;
    const Ptr<SquadDeathHelper> DeathHelper;
    const Ptr<SquadAutoActionsHelper> AutoActionsHelper;
    Ref<::game::SquadPanelUI> SquadPanelUI;  // the scene's. It says so itself; none means that it is closed.

    Event<const std::string&> OnUnitCardDataChanged;  // the unit's id
    Event<const SelectedCardData&> OnSelectorDataChanged;
    Event<> OnNewApeAdded;                                                          // a unit's first card
    Event<const Ref<SceneObject>&, int, const Ptr<Sprite>&> OnAskReceiveVisualize;  // from where, cards, their picture
    Event<> OnKillSquadUnit;                                                        // the scene kills one of the living

    // For developers
    void KillRandomSquadUnit() { OnKillSquadUnit(); }
    /// As if she had never met it. Her crew stays.
    void LockFeature() { SetFeatureUnlocked(false); }
    void DebugUnitsByRarity() const;
    void DebugUnitsMainDataById() const;

private:
    struct Unit {
        Ptr<const UnitSquadData> Data;
        UnitCardData Card;
    };
    void LoadSelectors();
    void LoadUnits();
    auto* Find(this auto& self, std::string_view unitId) {
        const auto found = self._units.find(unitId);
        return found == self._units.end() ? nullptr : &found->second;
    }
    auto* SelectorOf(this auto& self, std::string_view unitId) {
        const auto isItsOwn = [&](const SelectedCardData& selector) {
            return selector.IsEquipped && selector.EquippedUnitId == unitId;
        };
        const auto found = std::ranges::find_if(self._selectors, isItsOwn);
        return found == self._selectors.end() ? nullptr : &*found;
    }
    SelectedCardData* SelectorForNewUnit();
    void Vacate(SelectedCardData& selector);
    void ReviveInTime(const UnitCardData& card);
    void GivePerksOf(const Unit& unit);
    void UpdateUnitPower();
    void ShowPower();
    void Save();
    void Play(const Ptr<AudioClip>& sound);

    Services _services;
    SavedRecord<SquadSaveData> _record;
    OrderedMap<std::string, Unit> _units;
    std::array<SelectedCardData, SelectorCount> _selectors;
};

}  // namespace game
