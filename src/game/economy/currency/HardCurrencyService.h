/*
 * Declares one entry point for all currencies, together with the cheats that add to them. The
 * service keeps references to the three currency services and owns no balances. The cheats work
 * through the same interface as the game, so what they add passes the same rules.
 */
#pragma once

#include "game/economy/currency/IHardCurrencyService.h"

namespace game {

// Declarations are enough here, as the class below holds only references and a Ptr to these types.
class HardCurrencySRCheats;
class IGachaCurrencyService;
class IGemCurrencyService;
class ISoftCurrencyService;

class HardCurrencyService final : public Object, public IHardCurrencyService, public IDisposable {
public:
    HardCurrencyService(IGemCurrencyService& gems, ISoftCurrencyService& coins, IGachaCurrencyService& gacha,
                        ICheatService& cheatService);
    // Takes the cheats off the cheat service, which must therefore still exist at this point.
    void Dispose() override;

    Ptr<ResourceData> MoneyData() const override;
    Ptr<ResourceData> GemsData() const override;
    Ptr<ResourceData> SilverGachaKeysData() const override;
    Ptr<ResourceData> GoldGachaKeysData() const override;
    int GemsCount() const override;
    int CoinsCount() const override;
    int SilverGachaKeysCount() const override;
    int GoldGachaKeysCount() const override;
    int PremiumGachaKeysCount() const override;
    int GachaCoinsCount() const override;

    // The place goes on to analytics as the source of the gems. The methods for tokens and gacha
    // coins have no such parameter.
    void AddGems(int value, std::string_view place, float updateDelay) override;
    void SpendGems(int value, std::string_view place) override;
    void AddCoins(int value, std::string_view place, float updateDelay) override;
    void SpendCoins(int value, std::string_view place) override;
    bool IsCoinsEnough(int amount) const override;
    void AddDrawTokenDefault(int value, float updateDelay) override;
    void SpendDrawTokenDefault(int value) override;
    void AddDrawTokenAdvanced(int value, float updateDelay) override;
    void SpendDrawTokenAdvanced(int value) override;
    void AddDrawTokenPremium(int value, float updateDelay) override;
    void SpendDrawTokenPremium(int value) override;
    void AddGachaCoins(int value, float updateDelay) override;
    void SpendGachaCoins(int value) override;
    bool IsGemsEnough(int amount) const override;
    bool IsDrawTokenBasicEnough(int amount) const override;
    bool IsDrawTokenAdvancedEnough(int amount) const override;
    bool IsIsDrawTokenPremiumEnough(int amount) const override;
    bool IsGachaCoinsEnough(int amount) const override;

private:
    IGemCurrencyService& _gems;
    ISoftCurrencyService& _coins;
    IGachaCurrencyService& _gacha;
    ICheatService& _cheatService;
    // Made and registered in the constructor; null after Dispose.
    Ptr<HardCurrencySRCheats> _cheats;
};

/// Money for developers.
class HardCurrencySRCheats final : public Object {
public:
    explicit HardCurrencySRCheats(IHardCurrencyService& service) : _hardCurrencyService(service) {}

    // Shared by the three cheats: at 100, one call adds 100 gems, or 100 keys of one kind.
    int Amount = 100;
    std::string GemsInfo() const;
    // The place keeps these gems apart from earned ones in the reports.
    void AddGems() { _hardCurrencyService.AddGems(Amount, "cheat", 0); }
    // Ends up as basic draw tokens, with no delay.
    void AddSilverKeys() { _hardCurrencyService.AddDrawTokenDefault(Amount, 0); }
    void AddGoldKeys() { _hardCurrencyService.AddDrawTokenAdvanced(Amount, 0); }

    // Only Amount is listed as a field; the text and the callable methods are declared in the .cpp
    // file.
    REFLECT(HardCurrencySRCheats, Amount)

private:
    IHardCurrencyService& _hardCurrencyService;
};

}  // namespace game
