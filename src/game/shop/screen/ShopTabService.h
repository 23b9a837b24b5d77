/*
 * Holds the active shop tab, which is Main at first, and a reference to the task provider, which
 * must outlive the service.
 */
#pragma once

#include "game/shop/IShopTabService.h"

namespace game {

class ShopTabService final : public Object, public IShopTabService {
public:
    explicit ShopTabService(ITaskProvider& tasks);
    bool IsUnlocked() const override;
    ShopTabType ActiveTab() const override { return _activeTab; }
    void SelectTab(ShopTabType tab) override;

private:
    void TellUnlocked();

    ITaskProvider& _tasks;
    ShopTabType _activeTab = ShopTabType::Main;
    bool _wasUnlocked = false;
};

}  // namespace game
