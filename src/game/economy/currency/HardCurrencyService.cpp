/*
 * Gathers gems, coins and gacha resources behind one interface by passing each call to the service
 * that owns the resource. No count and no rule is kept here, so a change of the rules belongs in
 * Currency. Some names change on the way: money means coins, silver keys are basic draw tokens and
 * gold keys are advanced ones. The services behind must be initialized before these methods are
 * used, though not before construction, which only registers the cheats.
 */
#include "game/economy/currency/HardCurrencyService.h"

#include "game/core/ICheatService.h"
#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/economy/currency/ISoftCurrencyService.h"

namespace game {

PROPERTY(HardCurrencySRCheats, GemsInfo);
CALLABLE(HardCurrencySRCheats, AddGems, AddSilverKeys, AddGoldKeys);

// Reads the count at each call, so the text follows the balance.
std::string HardCurrencySRCheats::GemsInfo() const { return Format("Gems: {0}", _hardCurrencyService.GemsCount()); }

HardCurrencyService::HardCurrencyService(IGemCurrencyService& gems, ISoftCurrencyService& coins,
                                         IGachaCurrencyService& gacha, ICheatService& cheatService)
    : _gems(gems), _coins(coins), _gacha(gacha), _cheatService(cheatService) {
    // The cheats hold a reference back to this object, so it must outlive their use. Only the
    // reference is stored here, and no currency is touched yet.
    _cheats = New<HardCurrencySRCheats>(*this);
    _cheatService.RegisterDebugObject(_cheats);
}

void HardCurrencyService::Dispose() {
    // The pointer is cleared afterwards, so a second Dispose does not unregister again.
    if (_cheats) _cheatService.UnregisterDebugObject(_cheats);
    _cheats = nullptr;
}

Ptr<ResourceData> HardCurrencyService::MoneyData() const { return _coins.CoinsData(); }
Ptr<ResourceData> HardCurrencyService::GemsData() const { return _gems.GemsData(); }
// Silver keys, basic draw tokens and the Default token of the methods below are one and the same
// resource.
Ptr<ResourceData> HardCurrencyService::SilverGachaKeysData() const { return _gacha.BasicDrawTokensData(); }
// Likewise, gold keys are the advanced draw tokens.
Ptr<ResourceData> HardCurrencyService::GoldGachaKeysData() const { return _gacha.AdvancedDrawTokensData(); }
int HardCurrencyService::GemsCount() const { return _gems.GemsCount(); }
int HardCurrencyService::CoinsCount() const { return _coins.CoinsCount(); }
int HardCurrencyService::SilverGachaKeysCount() const { return _gacha.BasicDrawTokensCount(); }
int HardCurrencyService::GoldGachaKeysCount() const { return _gacha.AdvancedDrawTokensCount(); }
// Premium tokens have a count here but no data method as silver and gold keys do; their resource
// comes from IGachaCurrencyService.
int HardCurrencyService::PremiumGachaKeysCount() const { return _gacha.PremiumDrawTokensCount(); }
int HardCurrencyService::GachaCoinsCount() const { return _gacha.GachaCoinsCount(); }

void HardCurrencyService::AddGems(int value, std::string_view place, float updateDelay) {
    // An updateDelay above 0 ends in the store's delayed call, 0 or below in the plain one.
    _gems.AddGems(value, place, updateDelay);
}
void HardCurrencyService::SpendGems(int value, std::string_view place) { _gems.SpendGems(value, place); }
void HardCurrencyService::AddCoins(int value, std::string_view place, float updateDelay) {
    _coins.AddCoins(value, place, updateDelay);
}
void HardCurrencyService::SpendCoins(int value, std::string_view place) { _coins.SpendCoins(value, place); }
bool HardCurrencyService::IsCoinsEnough(int amount) const { return _coins.IsCoinsEnough(amount); }
void HardCurrencyService::AddDrawTokenDefault(int value, float updateDelay) {
    _gacha.AddBasicDrawTokens(value, updateDelay);
}
// The balance isn't compared on this way down; IsDrawTokenBasicEnough answers that beforehand.
void HardCurrencyService::SpendDrawTokenDefault(int value) { _gacha.SpendBasicDrawTokens(value); }
void HardCurrencyService::AddDrawTokenAdvanced(int value, float updateDelay) {
    _gacha.AddAdvancedDrawTokens(value, updateDelay);
}
// Takes from the balance that GoldGachaKeysCount shows.
void HardCurrencyService::SpendDrawTokenAdvanced(int value) { _gacha.SpendAdvancedDrawTokens(value); }
void HardCurrencyService::AddDrawTokenPremium(int value, float updateDelay) {
    _gacha.AddPremiumDrawTokens(value, updateDelay);
}
void HardCurrencyService::SpendDrawTokenPremium(int value) { _gacha.SpendPremiumDrawTokens(value); }
void HardCurrencyService::AddGachaCoins(int value, float updateDelay) { _gacha.AddGachaCoins(value, updateDelay); }
// Gacha coins are a currency of their own, apart from the coins that SpendCoins takes.
void HardCurrencyService::SpendGachaCoins(int value) { _gacha.SpendGachaCoins(value); }
bool HardCurrencyService::IsGemsEnough(int amount) const { return _gems.IsGemsEnough(amount); }
bool HardCurrencyService::IsDrawTokenBasicEnough(int amount) const { return _gacha.IsBasicDrawTokensEnough(amount); }
bool HardCurrencyService::IsDrawTokenAdvancedEnough(int amount) const {
    return _gacha.IsAdvancedDrawTokensEnough(amount);
}
bool HardCurrencyService::IsIsDrawTokenPremiumEnough(int amount) const {
    return _gacha.IsPremiumDrawTokensEnough(amount);
}
bool HardCurrencyService::IsGachaCoinsEnough(int amount) const { return _gacha.IsGachaCoinsEnough(amount); }

}  // namespace game
