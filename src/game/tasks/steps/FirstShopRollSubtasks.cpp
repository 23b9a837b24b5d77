/*
 * Leads the player to her first call in the shop and out again. The steps towards the call share
 * one base, which works out the next press from the current screen and tab and looks again
 * whenever either changes. The call step tops up tokens first and completes on a message; the exit
 * step waits for the shop to finish focusing before it points the way out.
 */
#include "game/tasks/steps/FirstShopRollSubtasks.h"

#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/IGachaSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopTabService.h"
#include "game/shop/ShopMessages.h"
#include "game/ui/states/UISMController.h"

namespace game {

// ---- To a call

ToFirstShopRollSubtask::ToFirstShopRollSubtask(const std::string& taskId, UISMController& screens,
                                               IShopTabService& shop, IGachaSaveHandler& calls,
                                               ITutorialProvider& tutorials,
                                               const GachaFirstShopRollTutorialData& tutorial, std::string line)
    : HandSubtask(taskId, tutorials, "", std::move(line)),
      tutorial(tutorial),
      _screens(screens),
      _shop(shop),
      _calls(calls) {}

// Both events run Look, which completes the step if its goal is met and otherwise points anew.
// LeadOn at the end gives the first hint, since no event may come while she stands still.
void ToFirstShopRollSubtask::Initialize() {
    Heard.Add(_screens.OnStateChangedWithType, Bind<&ToFirstShopRollSubtask::Look>(this));
    Heard.Add(_shop.OnTabChanged, Bind<&ToFirstShopRollSubtask::Look>(this));
    LeadOn();
}

bool ToFirstShopRollSubtask::IsInShop() const { return _screens.CurrentState() == UIType::Shop; }
// Counted for the tutorial's box alone, so calls from other boxes don't finish the lesson.
bool ToFirstShopRollSubtask::HasCalled() const { return _calls.GetBoxOpenCount(tutorial.boxId) > 0; }
bool ToFirstShopRollSubtask::IsAtCalls() const { return _shop.ActiveTab() == ShopTabType::Gacha; }

// In the shop the answer is the roll button on the gacha tab and the tab button on another tab. In
// the game it is the shop button. On other screens it is empty, which leaves the hand nothing to
// point at.
std::string ToFirstShopRollSubtask::NextPress() const {
    if (IsInShop()) return IsAtCalls() ? tutorial.rollHeroTutorialId : tutorial.gachaTabTutorialId;
    return _screens.CurrentState() == UIType::InGame ? tutorial.openShopTutorialId : "";
}

void GachaFirstShopRollOpenChestSubtask::Initialize() {
    // Heard before the base class starts to lead, so no call is missed. Messages with IsOpen false
    // are passed over.
    Heard.Hear<GachaEvents::GachaStateData>(_messages, Bind(this, [this](const GachaEvents::GachaStateData& call) {
                                                if (call.IsOpen) Complete();
                                            }));
    // Only the shortfall is given: with a minimum of 1, a count of 0 adds 1 token, while a count
    // of 3 gives -2 and adds nothing. It comes before the base Initialize, so the tokens are there
    // when the hand first points at the roll.
    const int missing = tutorial.minimumBasicDrawTokens - _currency.BasicDrawTokensCount();
    if (missing > 0) _currency.AddBasicDrawTokens(missing, 0);
    ToFirstShopRollSubtask::Initialize();
}

// ---- And out

GachaFirstShopRollExitShopSubtask::GachaFirstShopRollExitShopSubtask(const std::string& taskId, UISMController& screens,
                                                                     ITutorialProvider& tutorials,
                                                                     IMessagingService& messages,
                                                                     const GachaFirstShopRollTutorialData& tutorial)
    : HandSubtask(taskId, tutorials, tutorial.exitShopTutorialId), _screens(screens), _messages(messages) {}
// Being back in the game is the goal, whichever way she left the shop.
bool GachaFirstShopRollExitShopSubtask::CanAutoComplete() { return _screens.CurrentState() == UIType::InGame; }
void GachaFirstShopRollExitShopSubtask::Initialize() {
    Heard.Add(_screens.OnStateChangedWithType, Bind(this, [this](UIType type) {
                  if (type == UIType::InGame) Complete();
              }));
    Heard.Hear<ShopFocusCompletedMessage>(_messages, Bind(this, [this] {
                                              // The message may arrive after she has left the
                                              // shop; the hand must not then point at its exit.
                                              if (_screens.CurrentState() != UIType::Shop) return;
                                              // The exchange yields the old value, so the first
                                              // message leads on and later ones do nothing.
                                              if (!std::exchange(_tutorialShown, true)) LeadOn();
                                          }));
}

}  // namespace game
