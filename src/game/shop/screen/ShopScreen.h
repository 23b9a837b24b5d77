#pragma once

#include "game/shop/IShopTabService.h"
#include "game/shop/ShopFocusTarget.h"
#include "game/ui/toolkit/widgets/ScrollToItemHelper.h"

namespace game {

class GeneralButton;
class IShopOffersService;
class ShopSection;
enum class UIType;

/// A page of the shop. Its sections are made when the shop is opened for the first time.
struct ShopTab {
    ShopTabType Type = ShopTabType::Main;
    Ref<GeneralButton> Button;
    Ref<SceneObject> ActiveContent;  // lights the button
    Ref<ScrollView> List;
    std::vector<std::string> Sections;  // prefabs
    DECLARE_REFLECTION(ShopTab)
};

/// The shop's room: opens and closes it, turns its pages, and brings the section into sight that somebody asks for.
class ShopScreen final : public Component {
public:
    struct Services : Dependencies {
        Ref<UISMController> Screens;
        Ref<IShopTabService> Tabs;
        Ref<IShopOffersService> Offers;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services, Container& container) {
        _services = services;
        _container = &container;
    }
    void OnStart() override;
    void OnLateUpdate() override;

private:
    void Enter();
    void Leave();
    void Follow(UIType shown);
    void ShowTab();
    Task<> Fill();
    Task<> Focus(ShopFocusTarget target);
    void EndFocus();
    void TellVideos();

    bool HasSections(const ShopTab& tab) const;

    struct PlacedSection {
        const ShopTab* Tab;
        Ref<ShopSection> Section;
    };

    Ref<SceneObject> _content;
    Ref<GeneralButton> _exit;
    std::vector<ShopTab> _tabs;
    std::vector<PlacedSection> _sections;
    Services _services;
    Container* _container = nullptr;
    Subscriptions _subscriptions;
    bool _isOpen = false;
    bool _isFilling = false;
    bool _isFilled = false;
    int _focuses = 0;  // a newer one ends the one before it
    std::optional<ScrollToItemHelper> _glide;
    bool _hadVideo = false;

public:
    DECLARE_REFLECTION(ShopScreen)
};

}  // namespace game
