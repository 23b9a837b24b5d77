/*
 * Moves leftover gems and gacha keys from the old character record into the currency service. Both
 * methods load the record afresh, hand over what is there and save the zeroed amounts at once.
 * With nothing left they return without a write, so they can run at each start.
 */
#include "game/boot/LegacyCurrencies.h"

#include "game/economy/currency/IHardCurrencyService.h"
#include "game/save/ISaveService.h"

namespace game {

namespace {

constexpr std::string_view CharacterDataKey = "CharacterData";

struct CharacterSaveData : RootSaveData {
    int Gems = 0;
    int SilverGachaKeys = 0;
    int GoldGachaKeys = 0;
    REFLECT_DERIVED(CharacterSaveData, RootSaveData, Gems, SilverGachaKeys, GoldGachaKeys)
};

}  // namespace

void LegacyCurrencies::MigrateGems() {
    auto data = _saveService.Load<CharacterSaveData>(CharacterDataKey);
    if (data.Gems <= 0) return;
    // exchange passes on the old amount and zeroes the field: 50 gems are granted, 0 are saved.
    _currencies.AddGems(std::exchange(data.Gems, 0), "legacy_migration", 0);
    _saveService.Save(CharacterDataKey, data);
    _saveService.ForceSave();
}

void LegacyCurrencies::MigrateGachaKeys() {
    auto data = _saveService.Load<CharacterSaveData>(CharacterDataKey);
    if (data.SilverGachaKeys < 1 && data.GoldGachaKeys < 1) return;
    if (data.SilverGachaKeys > 0) _currencies.AddDrawTokenDefault(std::exchange(data.SilverGachaKeys, 0), 0);
    if (data.GoldGachaKeys > 0) _currencies.AddDrawTokenAdvanced(std::exchange(data.GoldGachaKeys, 0), 0);
    _saveService.Save(CharacterDataKey, data);
    _saveService.ForceSave();
}

}  // namespace game
