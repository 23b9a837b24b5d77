/*
 * Lets developers make calls for nothing and compare drawn shares with expected ones, using the
 * values set in a registered debug object. Call and CallUnit go through SquadGachaController, so
 * what they bring is really given, while TestChances asks ChancesService directly. The Print
 * methods log configuration in an escaped form.
 */
#include "game/gacha/GachaCheats.h"

#include "engine/data/Json.h"
#include "engine/debug/DebugPanel.h"
#include "game/core/ICheatService.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/SquadGachaController.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"

namespace game {

CALLABLE(GachaCheats, Call, CallUnit, TestChances, PrintDefaultChances, PrintDefaultPity, ResetPity);

namespace {

/// A line of the remote configuration, ready to be pasted.
template <class T>
void PrintAsRemote(std::string_view key, const T& record) {
    // The record becomes a string inside JSON, so its quotes are escaped: {"a":1} under key is
    // logged as "key": "{\"a\":1}".
    std::string text;
    for (const char c : Json::Write(record)) text += c == '"' ? "\\\"" : std::string(1, c);
    Log::Info(Format("\"{0}\": \"{1}\"", key, text));
}

}  // namespace

GachaCheats::GachaCheats(const Services& services) : _services(services) {
    _services.Cheats.RegisterDebugObject(Ref<Object>(this), "Calls");
}
GachaCheats::~GachaCheats() { _services.Cheats.UnregisterDebugObject(this); }

Ptr<const BoxData> GachaCheats::FindBox() const {
    const std::string key = "Gacha/Boxes/" + Box;
    if (Assets::Exists(key)) return Assets::Load<BoxData>(key);
    Log::Warning("There is no box " + Box);
    return nullptr;
}

void GachaCheats::Call() {
    const Ptr<const BoxData> box = FindBox();
    if (!box) return;
    // Pieces of 0 or less still make one call. The price in the context gets one more offered even
    // for a box without IsNextRollPrice, and without a Banner no offer's count moves.
    _services.Calls.OpenChest(std::vector(static_cast<size_t>(std::max(1, Pieces)), box),
                              {.OpenPrice = box->BoxOpenPrice});
}
void GachaCheats::CallUnit() {
    const UnitSquadData* unit = _services.Squad.TryGetUnitMainDataById(UnitId);
    if (!unit) return Log::Warning("There is no unit " + UnitId);
    // A ready result skips the roll: no box is counted as opened and there are no coins or bonus,
    // but the cards are given and recorded as a pull.
    _services.Calls.OpenChest(GachaDropResult{
        .CardSquadDrop = {Ref<const UnitSquadData>(unit), _services.Calls.ResolveCardCount(unit->Rarity)}});
}

void GachaCheats::TestChances() {
    const Ptr<const BoxData> box = FindBox();
    if (!box) return;
    std::map<SquadUnitRarity, std::map<std::string, int>> drawn;
    for (int i = 0; i < TestIteration; ++i) {
        const std::string id = _services.Chances.GetRewardIdFromBox(box->BoxId);
        // An id without a unit is left out here but still counts in TestIteration, so the actual
        // shares can add up to less than 100.
        if (const UnitSquadData* unit = _services.Squad.TryGetUnitMainDataById(id)) ++drawn[unit->Rarity][id];
    }
    std::string table = "rarity,expected_pct,actual_pct,unit_id,unit_expected_pct,unit_actual_pct\n";
    const auto percent = [](double share) { return share * 100; };
    for (const DefaultWeightByRarity& rarity : _services.Chances.GetModifiedShares(box->BoxId)) {
        const auto& units = drawn[rarity.RarityType];
        double total = 0;
        for (const auto& [id, count] : units) total += count;
        table += Format("{0},{1:F2},{2:F2},,,\n", NameOf(rarity.RarityType), percent(rarity.Weight),
                        percent(total / std::max(1, TestIteration)));
        for (const DefaultWeightByRewardId& unit : _services.Chances.GetUnitShares(box->BoxId, rarity.RarityType)) {
            const auto count = units.find(unit.UnitId);
            // A unit's share is taken within its rarity: of 1000 draws with 50 of this rarity and
            // 20 of this unit, the rarity shows 5.00 and the unit 40.00. A unit that is found was
            // drawn, so total is above zero when it divides.
            table += Format(",,,{0},{1:F2},{2:F2}\n", unit.UnitId, percent(unit.Weight),
                            percent(count == units.end() ? 0 : count->second / total));
        }
    }
    Log::Info(Format("{0}, {1} times\n{2}", Box, TestIteration, table));
}

void GachaCheats::PrintDefaultChances() {
    PrintAsRemote("ChancesConfig", ChancesConfig{.Enabled = true, .BoxConfigs = _services.Chances.Boxes()});
}
// Prints a freshly built config, not the values in effect.
void GachaCheats::PrintDefaultPity() { PrintAsRemote("PitiModifierConfig", PitiModifierConfig()); }
void GachaCheats::ResetPity() { _services.Info.ResetPitiInfo(); }

}  // namespace game
