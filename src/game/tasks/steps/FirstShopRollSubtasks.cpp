#include "game/tasks/steps/FirstShopRollSubtasks.h"

#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/gacha/GachaEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopTabService.h"
#include "game/shop/ShopMessages.h"
#include "game/ui/states/UISMController.h"

namespace game {

// ---- Into the shop

GachaFirstShopRollOpenShopSubtask::GachaFirstShopRollOpenShopSubtask(const std::string& taskId, UISMController& screens,
                                                                     ITutorialProvider& tutorials,
                                                                     const GachaFirstShopRollTutorialData& tutorial)
    : HandSubtask(taskId, tutorials, tutorial.openShopTutorialId, tutorial.openShopMessage), _screens(screens) {}
bool GachaFirstShopRollOpenShopSubtask::CanAutoComplete() { return _screens.CurrentState() == UIType::Shop; }
void GachaFirstShopRollOpenShopSubtask::Initialize() {
    Heard.Add(_screens.OnStateChangedWithType, Bind(this, [this](UIType type) {
                  if (type == UIType::Shop) Complete();
              }));
    LeadOn();
}

// ---- To the calls

GachaFirstShopRollSelectGachaTabSubtask::GachaFirstShopRollSelectGachaTabSubtask(
    const std::string& taskId, IShopTabService& shop, ITutorialProvider& tutorials,
    const GachaFirstShopRollTutorialData& tutorial)
    : HandSubtask(taskId, tutorials, tutorial.gachaTabTutorialId), _shop(shop) {}
bool GachaFirstShopRollSelectGachaTabSubtask::CanAutoComplete() { return _shop.ActiveTab() == ShopTabType::Gacha; }
void GachaFirstShopRollSelectGachaTabSubtask::Initialize() {
    Heard.Add(_shop.OnTabChanged, Bind(this, [this](ShopTabType tab) {
                  if (tab == ShopTabType::Gacha) Complete();
              }));
    LeadOn();
}

// ---- One call

GachaFirstShopRollOpenChestSubtask::GachaFirstShopRollOpenChestSubtask(const std::string& taskId,
                                                                       IMessagingService& messages,
                                                                       ITutorialProvider& tutorials,
                                                                       IGachaCurrencyService& currency,
                                                                       const GachaFirstShopRollTutorialData& tutorial)
    : HandSubtask(taskId, tutorials, tutorial.rollHeroTutorialId),
      _messages(messages),
      _currency(currency),
      _minimumTokens(tutorial.minimumBasicDrawTokens) {}
void GachaFirstShopRollOpenChestSubtask::Initialize() {
    Heard.Hear<GachaEvents::GachaStateData>(_messages, Bind(this, [this](const GachaEvents::GachaStateData& call) {
                                                if (call.IsOpen) Complete();
                                            }));
    const int missing = _minimumTokens - _currency.BasicDrawTokensCount();
    if (missing > 0) _currency.AddBasicDrawTokens(missing, 0);
    LeadOn();
}

// ---- And out

GachaFirstShopRollExitShopSubtask::GachaFirstShopRollExitShopSubtask(const std::string& taskId, UISMController& screens,
                                                                     ITutorialProvider& tutorials,
                                                                     IMessagingService& messages,
                                                                     const GachaFirstShopRollTutorialData& tutorial)
    : HandSubtask(taskId, tutorials, tutorial.exitShopTutorialId), _screens(screens), _messages(messages) {}
bool GachaFirstShopRollExitShopSubtask::CanAutoComplete() { return _screens.CurrentState() == UIType::InGame; }
void GachaFirstShopRollExitShopSubtask::Initialize() {
    Heard.Add(_screens.OnStateChangedWithType, Bind(this, [this](UIType type) {
                  if (type == UIType::InGame) Complete();
              }));
    Heard.Hear<ShopFocusCompletedMessage>(_messages, Bind(this, [this] {
                                              if (_screens.CurrentState() != UIType::Shop) return;
                                              if (!std::exchange(_tutorialShown, true)) LeadOn();
                                          }));
}

}  // namespace game
