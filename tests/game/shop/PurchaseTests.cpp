#include "game/shop/IIAPPurchaseBroadcaster.h"
#include "game/shop/IPurchasedProducts.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(Purchases, AreHadOnce) {
    Visit visit;
    const auto buy = [&](const char* id) {
        visit.Get<IIAPPurchaseBroadcaster>().InstantiatePurchases(*Assets::Load<IAPProductSO>(std::string("Products/") + id));
    };
    const int before = visit.CountOf("Gems");
    buy("gems_1");
    visit.Play(0.1);
    EXPECT_EQ(visit.CountOf("Gems"), before + 160);
    visit.BreakDown();
    EXPECT_EQ(visit.CountOf("Gems"), before + 160);
    buy("gems_1");
    visit.Play(0.1);
    EXPECT_EQ(visit.CountOf("Gems"), before + 240);
}

}  // namespace
}  // namespace game
