#pragma once

namespace game {

/// Gems and keys once lay in the character's record. Whoever still has some there gets them into the purse, once.
class LegacyCurrencies final : public Object {
public:
    LegacyCurrencies(ISaveService& saveService, IHardCurrencyService& currencies)
        : _saveService(saveService), _currencies(currencies) {}

    void MigrateGems();
    void MigrateGachaKeys();

private:
    ISaveService& _saveService;
    IHardCurrencyService& _currencies;
};

}  // namespace game
