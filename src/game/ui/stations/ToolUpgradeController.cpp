#include "game/ui/stations/ToolUpgradeController.h"

#include "engine/data/TypeRegistry.h"
#include "engine/events/EventHolder.h"
#include "engine/interface/graphics/Image.h"
#include "engine/interface/text/Label.h"
#include "engine/math/Format.h"
#include "engine/objects/SceneObject.h"
#include "game/assets/SOLoader.h"
#include "game/base/loot/LootableEvents.h"
#include "game/base/stations/IToolProgressService.h"
#include "game/base/stations/ToolConfig.h"
#include "game/base/stations/ToolData.h"
#include "game/base/stations/UpgradeToolEvents.h"
#include "game/core/GameConfig.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/localization/LocalizationObject.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"
#include "game/ui/toolkit/widgets/DefaultResourceCounter.h"

#include <algorithm>

namespace game {

DEFINE_REFLECTION(ToolUpgradeController, NoBase, AS(_name, "Name"), AS(_icon, "Icon"), AS(_levels, "Levels"),
                  AS(_counters, "Counters"), AS(_apply, "Apply"), AS(_applyImage, "ApplyImage"),
                  AS(_payColor, "PayColor"), AS(_searchColor, "SearchColor"))
REGISTER_TYPE(ToolUpgradeController);

Ptr<ToolData> ToolUpgradeController::NextLevel() const {
    return GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(_services.ToolProgress->Level() + 1);
}

void ToolUpgradeController::OnWake() { _apply->Subscribe(Bind<&ToolUpgradeController::Press>(this)); }

void ToolUpgradeController::OnEnable() {
    _subscriptions.Hear<ResourceValueUpdatedMessage>(*_services.Messages,
                                                     Bind<&ToolUpgradeController::ShowPrice>(this));
    _next = NextLevel();
    if (!_next) return;
    const auto name = _services.Loader->Load<LocalizationObject>("Texts/" + _next->ID());
    _name->SetText(name ? name->TryGetLocalization().Text : "");
    _icon->SetSprite(_next->Icon);
    _levels->SetText(Format("{0} → {1}", _next->Level - 1, _next->Level));
    ShowPrice();
}

void ToolUpgradeController::ShowPrice() {
    if (!_next) return;
    const std::vector<ResourceCapacity>& price = _next->Resources();
    for (size_t i = 0; i < _counters.size(); ++i) {
        _counters[i]->Owner().SetActive(i < price.size());
        if (i >= price.size()) continue;
        _counters[i]->SetResource(price[i].Data);
        _counters[i]->SetCount(price[i].Capacity);
        _counters[i]->SetCompleted(_services.Resources->IsResourceEnough(price[i]));
    }
    const bool isEnough = _services.Resources->IsResourcesEnough(price);
    _applyImage->SetColor(isEnough ? _payColor : _searchColor);
    if (isEnough) EventHolder<UpgradeToolEvents::OnEnterWithEnoughResources>::CallEvent({});
}

void ToolUpgradeController::Press() {
    if (!_next) return;
    const std::vector<ResourceCapacity>& price = _next->Resources();
    const auto missing = std::ranges::find_if(
        price, [this](const ResourceCapacity& part) { return !_services.Resources->IsResourceEnough(part); });
    if (missing == price.end()) {
        EventHolder<UpgradeToolEvents::OnEarlyUpgradeApplyClick>::CallEvent({});
        EventHolder<UpgradeToolEvents::OnUpgradeApplyClick>::CallEvent({});
        return;
    }
    _services.Informer->ShowNoResource(missing->Data);
    EventHolder<LootableEvents::OnResourceSearch>::CallEvent({.Resource = missing->Data});
}

}  // namespace game
