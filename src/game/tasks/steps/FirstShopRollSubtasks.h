#pragma once

#include "game/tasks/steps/HandSubtask.h"

// The way to the first call for a unit, step by step: into the shop, to its calls, one call, and out again.

namespace game {

class IGachaCurrencyService;
class IGachaSaveHandler;
class IShopTabService;

struct GachaFirstShopRollTutorialData {
    std::string openShopTutorialId = "shop_open_click";
    std::string openShopMessage = "Tap to open shop.";
    std::string gachaTabTutorialId = "shop_gacha_tab_click";
    std::string rollHeroTutorialId = "gacha_basic_roll_click";
    std::string exitShopTutorialId = "shop_exit_click";
    int minimumBasicDrawTokens = 1;
    std::string boxId = "BasicBox";  // who has made such a call has learnt it
    REFLECT(GachaFirstShopRollTutorialData, AS(openShopTutorialId, "OpenShopTutorialId"),
            AS(openShopMessage, "OpenShopMessage"), AS(gachaTabTutorialId, "GachaTabTutorialId"),
            AS(rollHeroTutorialId, "RollHeroTutorialId"), AS(exitShopTutorialId, "ExitShopTutorialId"),
            AS(minimumBasicDrawTokens, "MinimumBasicDrawTokens"), AS(boxId, "BoxId"))
};

/// To a call from wherever she is: who has closed the shop, or looks at something else there, is led back.
class ToFirstShopRollSubtask : public HandSubtask {
public:
    ToFirstShopRollSubtask(const std::string& taskId, UISMController& screens, IShopTabService& shop,
                           IGachaSaveHandler& calls, ITutorialProvider& tutorials,
                           const GachaFirstShopRollTutorialData& tutorial, std::string line = "");

protected:
    void Initialize() override;
    bool IsInShop() const;
    bool IsAtCalls() const;
    bool HasCalled() const;

    const GachaFirstShopRollTutorialData tutorial;

private:
    std::string NextPress() const override;
    UISMController& _screens;
    IShopTabService& _shop;
    IGachaSaveHandler& _calls;
};

class GachaFirstShopRollOpenShopSubtask final : public ToFirstShopRollSubtask {
public:
    GachaFirstShopRollOpenShopSubtask(const std::string& taskId, UISMController& screens, IShopTabService& shop,
                                      IGachaSaveHandler& calls, ITutorialProvider& tutorials,
                                      const GachaFirstShopRollTutorialData& tutorial)
        : ToFirstShopRollSubtask(taskId, screens, shop, calls, tutorials, tutorial, tutorial.openShopMessage) {}
    bool CanAutoComplete() override { return HasCalled() || IsInShop(); }
};

class GachaFirstShopRollSelectGachaTabSubtask final : public ToFirstShopRollSubtask {
public:
    using ToFirstShopRollSubtask::ToFirstShopRollSubtask;
    bool CanAutoComplete() override { return HasCalled() || IsAtCalls(); }
};

/// It gives the tokens that the call needs.
class GachaFirstShopRollOpenChestSubtask final : public ToFirstShopRollSubtask {
public:
    GachaFirstShopRollOpenChestSubtask(const std::string& taskId, UISMController& screens, IShopTabService& shop,
                                       IGachaSaveHandler& calls, ITutorialProvider& tutorials,
                                       const GachaFirstShopRollTutorialData& tutorial, IMessagingService& messages,
                                       IGachaCurrencyService& currency)
        : ToFirstShopRollSubtask(taskId, screens, shop, calls, tutorials, tutorial),
          _messages(messages),
          _currency(currency) {}
    bool CanAutoComplete() override { return HasCalled(); }

private:
    void Initialize() override;
    IMessagingService& _messages;
    IGachaCurrencyService& _currency;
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
