/*
 * Puts the currencies behind interfaces that features can use without knowing the resource ids.
 * Each method hands its call to a Currency, which applies the rules and talks to the store, so the
 * services hold no counts themselves. The Currency objects are made in Initialize, not in the
 * constructors, and the methods use them without a null check. CurrencyServicesInitializer starts
 * all three services and has to run before the first call to any of them.
 */
#pragma once

#include "game/economy/currency/Currency.h"
#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/economy/currency/ISoftCurrencyService.h"

namespace game {

// One currency, gems, with income and spending reported to analytics under the place that the
// caller gives.
class GemCurrencyService final : public Object, public IGemCurrencyService {
public:
    // The dependencies are a bundle of references, so a copy still points to the same loader,
    // store and message service.
    explicit GemCurrencyService(CurrencyDependencies services) : _services(services) {}
    // Meant to run once: each run makes another Currency, which subscribes to the store's updates
    // again.
    void Initialize() override;

    int GemsCount() const override { return _gems->Count(); }
    Ptr<ResourceData> GemsData() const override { return _gems->Data(); }
    Ptr<Sprite> GemIcon() const override { return _gems->Icon(); }
    // The order changes on the way: place comes before delay here, but Currency takes the delay
    // first.
    void AddGems(int value, std::string_view place, float delay) override { _gems->Add(value, delay, place); }
    // Silent concerns the store call only; analytics still hear of the income.
    void AddGemsSilent(int value, std::string_view place) override { _gems->AddSilent(value, place); }
    void SpendGems(int value, std::string_view place) override { _gems->Spend(value, place); }
    // Answers for the moment of the call. SpendGems does not repeat the question.
    bool IsGemsEnough(int amount) const override { return _gems->IsEnough(amount); }

private:
    CurrencyDependencies _services;
    // Null until Initialize; afterwards it stays the same object unless Initialize runs again.
    Ptr<Currency> _gems;
};

// The counterpart of GemCurrencyService for coins, with the same rules and the same need for
// Initialize.
class SoftCurrencyService final : public Object, public ISoftCurrencyService {
public:
    explicit SoftCurrencyService(CurrencyDependencies services) : _services(services) {}
    void Initialize() override;

    int CoinsCount() const override { return _coins->Count(); }
    Ptr<ResourceData> CoinsData() const override { return _coins->Data(); }
    Ptr<Sprite> CoinIcon() const override { return _coins->Icon(); }
    // As with gems, the delay moves ahead of the place. A delay of 0 or below adds without the
    // delayed store call.
    void AddCoins(int value, std::string_view place, float delay) override { _coins->Add(value, delay, place); }
    void AddCoinsSilent(int value, std::string_view place) override { _coins->AddSilent(value, place); }
    void SpendCoins(int value, std::string_view place) override { _coins->Spend(value, place); }
    bool IsCoinsEnough(int amount) const override { return _coins->IsEnough(amount); }

private:
    CurrencyDependencies _services;
    Ptr<Currency> _coins;
};

// Four separate currencies in one service. Each method name picks one of them, and nothing is
// exchanged between them.
class GachaCurrencyService final : public Object, public IGachaCurrencyService {
public:
    explicit GachaCurrencyService(CurrencyDependencies services) : _services(services) {}
    void Initialize() override;

    int BasicDrawTokensCount() const override { return _basic->Count(); }
    int AdvancedDrawTokensCount() const override { return _advanced->Count(); }
    int PremiumDrawTokensCount() const override { return _premium->Count(); }
    int GachaCoinsCount() const override { return _coins->Count(); }
    Ptr<ResourceData> BasicDrawTokensData() const override { return _basic->Data(); }
    Ptr<ResourceData> AdvancedDrawTokensData() const override { return _advanced->Data(); }
    Ptr<ResourceData> PremiumDrawTokensData() const override { return _premium->Data(); }
    Ptr<ResourceData> GachaCoinsData() const override { return _coins->Data(); }
    Ptr<Sprite> BasicDrawTokenIcon() const override { return _basic->Icon(); }
    Ptr<Sprite> AdvancedDrawTokenIcon() const override { return _advanced->Icon(); }
    Ptr<Sprite> PremiumDrawTokenIcon() const override { return _premium->Icon(); }
    Ptr<Sprite> GachaCoinIcon() const override { return _coins->Icon(); }

    // No place is handed on, unlike with gems and coins. It would have no use, since these
    // currencies are made without an analytics type.
    void AddBasicDrawTokens(int value, float updateDelay) override { _basic->Add(value, updateDelay); }
    void AddAdvancedDrawTokens(int value, float updateDelay) override { _advanced->Add(value, updateDelay); }
    void AddPremiumDrawTokens(int value, float updateDelay) override { _premium->Add(value, updateDelay); }
    void AddGachaCoins(int value, float updateDelay) override { _coins->Add(value, updateDelay); }
    void AddBasicDrawTokensSilent(int value) override { _basic->AddSilent(value); }
    void AddAdvancedDrawTokensSilent(int value) override { _advanced->AddSilent(value); }
    void AddPremiumDrawTokensSilent(int value) override { _premium->AddSilent(value); }
    void AddGachaCoinsSilent(int value) override { _coins->AddSilent(value); }
    void SpendBasicDrawTokens(int value) override { _basic->Spend(value); }
    void SpendAdvancedDrawTokens(int value) override { _advanced->Spend(value); }
    void SpendPremiumDrawTokens(int value) override { _premium->Spend(value); }
    void SpendGachaCoins(int value) override { _coins->Spend(value); }
    bool IsBasicDrawTokensEnough(int amount) const override { return _basic->IsEnough(amount); }
    bool IsAdvancedDrawTokensEnough(int amount) const override { return _advanced->IsEnough(amount); }
    bool IsPremiumDrawTokensEnough(int amount) const override { return _premium->IsEnough(amount); }
    bool IsGachaCoinsEnough(int amount) const override { return _coins->IsEnough(amount); }

private:
    CurrencyDependencies _services;
    // All four are made by the same Initialize, so either all are there or the start has failed on
    // the way.
    Ptr<Currency> _basic;
    Ptr<Currency> _advanced;
    Ptr<Currency> _premium;
    Ptr<Currency> _coins;
};

/// Starts them, once the store is there.
class CurrencyServicesInitializer final : public Object {
public:
    // Keeps references only, so the loader and the services must outlive it.
    CurrencyServicesInitializer(ISOLoader& loader, IGemCurrencyService& gemCurrencyService,
                                ISoftCurrencyService& softCurrencyService, IGachaCurrencyService& gachaCurrencyService);
    /// Brings the configurations into memory, so that Initialize needn't wait for them.
    Task<> PrefetchConfigsAsync();
    // Also works without the prefetch, because each service loads its own configuration.
    void Initialize();

private:
    // Used for the prefetch only; the services load through their own dependencies.
    ISOLoader& _loader;
    IGemCurrencyService& _gemCurrencyService;
    ISoftCurrencyService& _softCurrencyService;
    IGachaCurrencyService& _gachaCurrencyService;
};

}  // namespace game
