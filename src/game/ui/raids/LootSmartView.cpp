#include "game/ui/raids/LootSmartView.h"

#include "game/economy/resources/ResourceData.h"

namespace game {

DEFINE_REFLECTION(LootSmartView, NoBase, _resourceView, _icon, _countText, _prefix)
REGISTER_TYPE(LootSmartView);

void LootSmartView::Refresh(const Ptr<ResourceData>& resource, int amount) {
    Show(resource, _prefix + std::to_string(amount));
}
void LootSmartView::Refresh(const Ptr<ResourceData>& resource, int amount, int capacity) {
    Show(resource, Format("{0}/{1}", amount, capacity));
}

void LootSmartView::Show(const Ptr<ResourceData>& resource, const std::string& amount) {
    _resourceView->SetActive(true);
    _icon->SetSprite(resource ? resource->Icon : nullptr);
    _countText->SetText(amount);
}

void LootSmartViewBinder::BindLoot(const Views& views, const std::vector<ResourceCapacity>& resources,
                                   const Ref<SceneObject>& emptyView) {
    HideAll(views);
    ToggleEmpty(emptyView, !resources.empty());
    for (size_t i = 0; i < std::min(views.size(), resources.size()); ++i) {
        views[i]->Owner().SetActive(true);
        views[i]->Refresh(resources[i].Data, resources[i].Capacity);
    }
}

void LootSmartViewBinder::HideAll(const Views& views) {
    for (const Ref<LootSmartView>& view : views) view->Owner().SetActive(false);
}
void LootSmartViewBinder::ToggleEmpty(const Ref<SceneObject>& emptyView, bool hasAny) {
    if (emptyView) emptyView->SetActive(!hasAny);
}

}  // namespace game
