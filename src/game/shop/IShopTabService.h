#pragma once

namespace game {

enum class ShopTabType { Main = 0, Gacha = 1, Chests = 2 };
REFLECT_ENUM(ShopTabType, Main, Gacha, Chests)

/// Which part of the shop is chosen, whether it is open or not. Without this service there is no shop yet.
class IShopTabService {
public:
    virtual ~IShopTabService() = default;
    /// Open yet? From a certain quest on. Whatever leads there asks, and until then only says what is missing.
    virtual bool IsUnlocked() const = 0;
    Event<> OnUnlocked;

    virtual ShopTabType ActiveTab() const = 0;
    virtual void SelectTab(ShopTabType tab) = 0;
    Event<ShopTabType> OnTabChanged;
};

}  // namespace game
