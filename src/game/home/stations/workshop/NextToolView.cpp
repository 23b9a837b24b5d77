/*
 * Hangs the item prefab of the tool one level above the hero's on a nail, on subscribing and again
 * after each level change.
 */
#include "game/home/stations/workshop/NextToolView.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"

namespace game {

DEFINE_REFLECTION(NextToolView, NoBase, _nail)
REGISTER_TYPE(NextToolView);

void NextToolView::OnSubscribeEvents() {
    subscriptions.Add(_toolProgress->OnLevelChanged, Bind<&NextToolView::Hang>(this));
    Hang();
}

void NextToolView::Hang() {
    if (_shown) Destroy(Ref<Object>(_shown));
    const Ptr<ToolData> next = GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(_toolProgress->Level() + 1);
    // Without a next level or a prefab nothing hangs, and the null leaves the next call nothing to
    // destroy.
    _shown = next && next->ItemPrefab ? Instantiate(*next->ItemPrefab, {.Parent = _nail}) : nullptr;
}

}  // namespace game
