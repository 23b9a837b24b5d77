/*
 * Keeps a health bar over a fixed point of the world by converting that point to the canvas anew
 * on each late update, and binds the pool of such bars into a container.
 */
#include "game/loot/LootableHealthBar.h"

#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

DEFINE_REFLECTION(UIPoolProvider, NoBase, _poolLootablesHBData, _poolParent)
REGISTER_TYPE(LootableHealthBar);
REGISTER_TYPE(LootablesHBPoolData);
REGISTER_TYPE(UIPoolProvider);

void LootableHealthBar::SetAnchor(Vector3 point, const Ref<RectTransform>& canvas) {
    _point = point;
    _canvas = canvas;
    // Placed at once, without waiting for the next late update.
    Follow();
}

void LootableHealthBar::Follow() {
    // Without a canvas there is no anchor: the bar stays where it was last put.
    if (!_canvas) return;
    const Ref<RectTransform> rect = Cast<RectTransform>(Ref<Transform>(Owner().Transform()));
    rect->SetAnchoredPosition(WorldToCanvasConverter::ConvertWorldPositionToCanvas(_point, _canvas));
}

void UIPoolProvider::Install(Container& container) {
    _lootablesHBPool = New<LootablesHBPoolObject>(*_poolLootablesHBData, *_poolParent);
    container.Bind<LootablesHBPoolObject>().Instance(*_lootablesHBPool);
}

}  // namespace game
