/*
 * Runs the shop's screen. Enter and Leave only ask the screen controller for a change; Follow
 * hears of the new state and shows or hides the content. The first opening starts Fill, which
 * makes the sections over several frames, and from then on OnLateUpdate hides empty sections and
 * pages. Focus waits for the sections, turns to the right page and scrolls, unless a newer request
 * or a closing ends it.
 */
#include "game/shop/screen/ShopScreen.h"

#include "engine/interface/scrolling/ScrollView.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IShopOffersService.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/screen/ShopSection.h"
#include "game/ui/UIEvents.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ShopTab, NoBase, Type, Button, ActiveContent, List, Sections)
DEFINE_REFLECTION(ShopScreen, NoBase, _content, _exit, _tabs)
REGISTER_TYPE(ShopScreen);
REGISTER_TYPE(ShopSection);

bool ShopSection::HasTiles() const {
    bool hasTiles = false;
    _tiles->ForEachChild([&](const SceneObject& tile) { hasTiles |= tile.IsActiveSelf(); });
    return hasTiles;
}

namespace {
constexpr double SecondsBetweenLooks = 2;
}

// ---- In and out

void ShopScreen::OnStart() {
    _subscriptions.Hear<UIEvents::Shop::OnShow>(Bind<&ShopScreen::Enter>(this));
    _subscriptions.Add(_services.Screens->OnStateChangedWithType, Bind<&ShopScreen::Follow>(this));
    _subscriptions.Add(_services.Tabs->OnTabChanged, Bind<&ShopScreen::ShowTab>(this));
    _subscriptions.Hear<ShopFocusMessage>(
        *_services.Messages, Bind(this, [this](const ShopFocusMessage& message) { Focus(message.Target).Forget(); }));
    _exit->Subscribe(Bind<&ShopScreen::Leave>(this));
    for (const ShopTab& tab : _tabs) {
        tab.Button->Subscribe(Bind(this, [this, type = tab.Type] { _services.Tabs->SelectTab(type); }));
    }
    Every(SecondsBetweenLooks, Bind<&ShopScreen::TellVideos>(this), ClockKind::Unscaled);
    TellVideos();
}

void ShopScreen::Enter() {
    if (!_services.Tabs->IsUnlocked()) return;
    for (const ShopTab& tab : _tabs) tab.List->SetVerticalPosition(1);
    _services.Screens->OpenShop();
}
void ShopScreen::Leave() { _services.Screens->CloseShop(); }

void ShopScreen::Follow(UIType shown) {
    const bool isOpen = shown == UIType::Shop;
    // A change between two other screens, or a second report of the shop, ends here and starts no
    // animation.
    if (std::exchange(_isOpen, isOpen) == isOpen) return;
    if (!isOpen) {
        EndFocus();
        return SetInactiveWithAnimation(_content);
    }
    SetActiveWithAnimation(_content);
    ShowTab();
    // _isFilling is never set back, so sections are made once, however often the shop opens.
    // Closing it halfway doesn't stop Fill.
    if (!std::exchange(_isFilling, true)) Fill().Forget();
}

/// Outside, the shop's button says that something waits for a video, also before anybody has been here.
void ShopScreen::TellVideos() {
    const bool hasVideo = _services.Offers->IsAnyVideoLeft();
    // Looks that find no, no, yes, yes, no publish two messages: one at the first yes, one at the
    // last no.
    if (std::exchange(_hadVideo, hasVideo) != hasVideo) {
        _services.Messages->Publish(ShopRwButtonAvailabilityChangedMessage{hasVideo});
    }
}

// ---- Pages

/// One section a frame, while the camp blurs: all at once would be felt.
Task<> ShopScreen::Fill() {
    for (const ShopTab& tab : _tabs) {
        for (const std::string& key : tab.Sections) {
            // A key that loads nothing is passed over, though it still takes its frame.
            if (const Ptr<SceneObject> section = Assets::Load<SceneObject>(key)) {
                const Ref<SceneObject> made =
                    _container->Instantiate(*section, {.Parent = tab.List->Content()->Owner()});
                // Keeps the address of an element of _tabs, by which HasSections compares. That
                // list must not change once sections exist.
                _sections.push_back({&tab, made->Get<ShopSection>()});
            }
            co_await NextFrame();
        }
    }
    // Until now OnLateUpdate kept still and Focus waited, or a page would count as empty just
    // because its sections weren't made yet.
    _isFilled = true;
}

void ShopScreen::ShowTab() {
    for (const ShopTab& tab : _tabs) {
        const bool isActive = tab.Type == _services.Tabs->ActiveTab();
        tab.ActiveContent->SetActive(isActive);
        tab.List->Owner().SetActive(isActive);
    }
}

bool ShopScreen::HasSections(const ShopTab& tab) const {
    return std::ranges::any_of(_sections, [&](const PlacedSection& placed) {
        return placed.Tab == &tab && placed.Section->Owner().IsActiveSelf();
    });
}

/// What has nothing to sell any longer makes room, and a page without sections has no button.
void ShopScreen::OnLateUpdate() {
    if (!_isOpen || !_isFilled) return;
    // Goes before the buttons, since HasSections reads the state set here. A tile's own flag is
    // asked, not that of its parents, so a hidden section comes back once it has a tile again.
    for (const PlacedSection& placed : _sections) placed.Section->Owner().SetActive(placed.Section->HasTiles());
    for (const ShopTab& tab : _tabs) tab.Button->Owner().SetActive(HasSections(tab));

    const auto hasSections = [this](const ShopTab& tab) { return HasSections(tab); };
    const auto active = std::ranges::find(_tabs, _services.Tabs->ActiveTab(), &ShopTab::Type);
    // The player stays on a page that still sells something. Otherwise the first such page in the
    // order of _tabs is taken, and if there is none the tab stays as it is.
    if (active != _tabs.end() && HasSections(*active)) return;
    const auto first = std::ranges::find_if(_tabs, hasSections);
    if (first != _tabs.end()) _services.Tabs->SelectTab(first->Type);
}

void ShopScreen::EndFocus() {
    // The counter ends a Focus that still waits for a frame; one that already scrolls is stopped
    // through _glide.
    ++_focuses;
    if (_glide) _glide->ResetScroll();
}

Task<> ShopScreen::Focus(ShopFocusTarget target) {
    EndFocus();
    // Two requests in a row get 1 and 2. When the first wakes up it finds 2 and gives up, without
    // publishing that it completed.
    const int focus = _focuses;
    if (!_isOpen) co_return;
    while (!_isFilled) co_await NextFrame();
    if (focus != _focuses) co_return;
    const auto wanted = std::ranges::find_if(_sections, [&](const PlacedSection& placed) {
        return placed.Section->Target == target && placed.Section->HasTiles();
    });
    const Callback tell =
        Bind(this, [this, target] { _services.Messages->Publish(ShopFocusCompletedMessage{target}); });
    // With no section to go to, the request still counts as completed and says so at once.
    if (wanted == _sections.end()) co_return tell();
    _services.Tabs->SelectTab(wanted->Tab->Type);
    co_await NextFrame();  // the page is laid out
    co_await NextFrame();
    // Asked again, because the shop may have closed or another request come during the two frames.
    if (focus != _focuses) co_return;
    _glide.emplace(wanted->Tab->List);
    _glide->MoveToTop(wanted->Section->Owner().Get<RectTransform>(), tell);
}

}  // namespace game
