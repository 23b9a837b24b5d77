/*
 * Lays a price out on counters and lets one button either order or point to what is missing. Show
 * keeps the price and sets the counters, the colour of the button and its breathing from the stock
 * of that moment. Press asks the store again, so its choice can differ from what was last shown.
 */
#include "game/ui/stations/PricedOrder.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/loot/LootableEvents.h"
#include "game/lootbox/piles/ResourcePileRequester.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"
#include "game/ui/toolkit/widgets/DefaultResourceCounter.h"

namespace game {

DEFINE_REFLECTION(PricedOrder, NoBase, _grid, _counters, _button, _buttonImage, _payColor, _searchColor)
REGISTER_TYPE(PricedOrder);

void PricedOrder::OnWake() { _button->Subscribe(Bind<&PricedOrder::Press>(this)); }

bool PricedOrder::Show(const std::string& what, std::vector<ResourceCapacity> price) {
    _price = std::move(price);
    if (_services.Piles) _services.Piles->TryPublish(what, _price);
    Arrange();
    for (size_t i = 0; i < _counters.size(); ++i) {
        // Counters beyond the price are switched off. Parts beyond the counters stay unseen, but
        // still decide whether she can pay.
        _counters[i]->Owner().SetActive(i < _price.size());
        if (i >= _price.size()) continue;
        _counters[i]->SetResource(_price[i].Data);
        _counters[i]->SetStock(_services.Resources->GetResourceCount(_price[i].Data), _price[i].Capacity);
    }
    const bool isEnough = _services.Resources->IsResourcesEnough(_price);
    _buttonImage->SetColor(isEnough ? _payColor : _searchColor);
    Invite(isEnough);
    return isEnough;
}

/// In rows of up to three, which are about as long. Great prices need more room, for she may have much more than that.
void PricedOrder::Arrange() {
    constexpr int Great = 50;
    const int most = std::ranges::any_of(_price, [](const auto& part) { return part.Capacity >= Great; }) ? 2 : 3;
    // An empty price counts as one part, or rows would be 0 and the next division would fail.
    const int count = std::max(static_cast<int>(_price.size()), 1);
    // Both divisions round up. Four small parts give (4 + 2) / 3 = 2 rows and (4 + 1) / 2 = 2
    // columns, so 2 and 2 rather than 3 and 1.
    const int rows = (count + most - 1) / most;
    const int columns = (count + rows - 1) / rows;
    _grid->SetCount(columns);
    _grid->SetCellSize({columns < 3 ? 214.0f : 140.0f, _grid->CellSize().Y});
    if (_price.size() > _counters.size()) Log::Error("The price has more parts than this panel can show", this);
}

void PricedOrder::Invite(bool isInviting) {
    // Show may come often, and an unchanged answer must not start the loop again.
    if (std::exchange(_isInviting, isInviting) == isInviting) return;
    if (!_breath) _breath.emplace(Ref<RectTransform>(RectOf(*_button)));
    isInviting ? _breath->PlayLoop() : _breath->Stop();
}

void PricedOrder::Press() {
    // Only the first part that falls short, in the order of the price, is told and searched for.
    const auto missing = std::ranges::find_if(
        _price, [this](const ResourceCapacity& part) { return !_services.Resources->IsResourceEnough(part); });
    if (missing == _price.end()) return OnOrdered();
    _services.Informer->ShowNoResource(missing->Data);
    _services.Messages->Publish(SearchResourceMessage{.Resource = missing->Data});
}

}  // namespace game
