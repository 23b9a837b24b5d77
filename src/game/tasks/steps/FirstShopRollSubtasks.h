#pragma once

#include "game/tasks/steps/HandSubtask.h"

// The way to the first call for a unit, step by step: into the shop, to its calls, one call, and out again.

namespace game {

class IGachaCurrencyService;
class IShopTabService;

struct GachaFirstShopRollTutorialData {
    std::string openShopTutorialId = "shop_open_click";
    std::string openShopMessage = "Tap to open shop.";
    std::string gachaTabTutorialId = "shop_gacha_tab_click";
    std::string rollHeroTutorialId = "gacha_basic_roll_click";
    std::string exitShopTutorialId = "shop_exit_click";
    int minimumBasicDrawTokens = 1;
    REFLECT(GachaFirstShopRollTutorialData, AS(openShopTutorialId, "OpenShopTutorialId"),
            AS(openShopMessage, "OpenShopMessage"), AS(gachaTabTutorialId, "GachaTabTutorialId"),
            AS(rollHeroTutorialId, "RollHeroTutorialId"), AS(exitShopTutorialId, "ExitShopTutorialId"),
            AS(minimumBasicDrawTokens, "MinimumBasicDrawTokens"))
};

class GachaFirstShopRollOpenShopSubtask final : public HandSubtask {
public:
    GachaFirstShopRollOpenShopSubtask(const std::string& taskId, UISMController& screens, ITutorialProvider& tutorials,
                                      const GachaFirstShopRollTutorialData& tutorial);
    bool CanAutoComplete() override;

private:
    void Initialize() override;
    UISMController& _screens;
};

class GachaFirstShopRollSelectGachaTabSubtask final : public HandSubtask {
public:
    GachaFirstShopRollSelectGachaTabSubtask(const std::string& taskId, IShopTabService& shop,
                                            ITutorialProvider& tutorials,
                                            const GachaFirstShopRollTutorialData& tutorial);
    bool CanAutoComplete() override;

private:
    void Initialize() override;
    IShopTabService& _shop;
};

/// It gives the tokens that the call needs.
class GachaFirstShopRollOpenChestSubtask final : public HandSubtask {
public:
    GachaFirstShopRollOpenChestSubtask(const std::string& taskId, IMessagingService& messages,
                                       ITutorialProvider& tutorials, IGachaCurrencyService& currency,
                                       const GachaFirstShopRollTutorialData& tutorial);
    bool CanAutoComplete() override { return false; }

private:
    void Initialize() override;
    IMessagingService& _messages;
    IGachaCurrencyService& _currency;
    int _minimumTokens;
};

/// The way out is shown once the shop has come to rest.
class GachaFirstShopRollExitShopSubtask final : public HandSubtask {
public:
    GachaFirstShopRollExitShopSubtask(const std::string& taskId, UISMController& screens, ITutorialProvider& tutorials,
                                      IMessagingService& messages, const GachaFirstShopRollTutorialData& tutorial);
    bool CanAutoComplete() override;

private:
    void Initialize() override;
    UISMController& _screens;
    IMessagingService& _messages;
    bool _tutorialShown = false;
};

}  // namespace game
