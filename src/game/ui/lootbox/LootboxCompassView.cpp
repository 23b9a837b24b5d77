/*
 * Keeps an arrow at the edge of the screen on the nearest chest that can be opened. While enabled,
 * the positioner calls Point, which waits for a calm moment, picks a chest with Nearest and asks
 * PlaceAtEdge where the arrow belongs. With no camera, no calm, no chest or no place at the edge,
 * the pointer is hidden.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/interaction/plates/InteractionPlateView.h"
#include "game/interaction/plates/PlatePlacement.h"
#include "game/lootbox/ILootboxService.h"
#include "game/lootbox/LootboxDatabase.h"
#include "game/lootbox/world/Lootbox.h"
#include "game/tasks/IWaveProgressSource.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

/// At the edge of the screen: points to the nearest chest, while that is near but out of the picture. Not in fights,
/// nor between two enemies: it would lie on those who come. And not while she is shown another place.
class LootboxCompassView final : public Component {
public:
    void Construct(ILootboxService& lootboxes, LootboxDatabase& database, Optional<IWaveProgressSource> waves,
                   Optional<PlayerCharacterController> player) {
        _lootboxes = &lootboxes;
        _database = &database;
        _waves = waves;
        _player = player;
    }
    void OnEnable() override { _positioner.Start(Bind<&LootboxCompassView::Point>(this)); }
    void OnDisable() override { _positioner.Stop(); }

private:
    void Point();
    // Both sources are optional, and one that is absent counts as no fight.
    bool IsFight() const { return (_waves && _waves->IsWaveInProgress()) || (_player && _player->IsInAttackArea()); }
    Ref<Lootbox> Nearest(Vector3 eye) const;

    Ref<RectTransform> _border;
    Ref<InteractionPlateView> _pointer;
    float _detectionRadius = 30;

    ILootboxService* _lootboxes = nullptr;
    LootboxDatabase* _database = nullptr;
    Optional<IWaveProgressSource> _waves;
    Optional<PlayerCharacterController> _player;
    ScreenUIPositioner _positioner;
    // Remembers whose icon the pointer has, so that the database is asked when the type changes
    // and not at each call.
    LootboxType _shown = LootboxType::None;
    double _calmFrom = 0;
    REFLECT(LootboxCompassView, _border, _pointer, _detectionRadius)
};
REGISTER_TYPE(LootboxCompassView);

Ref<Lootbox> LootboxCompassView::Nearest(Vector3 eye) const {
    Ref<Lootbox> nearest;
    // Starting from the radius makes it the limit for the first chest too: at 30, a chest exactly
    // 30 away counts and one at 30.1 doesn't.
    float least = _detectionRadius;
    for (const Ref<Lootbox>& lootbox : _lootboxes->GetSpawnedLootboxes()) {
        if (!lootbox || !lootbox->CanBeOpened()) continue;
        // Height is left out, so a chest far above or below still counts as near.
        const float distance = HorizontalDistance(lootbox->Head()->Position(), eye);
        // Of two chests equally far away the earlier in the list stays. The test for nearest is
        // needed because the first chest may lie exactly on the radius, where least has the same
        // value.
        if (distance > least || (nearest && distance == least)) continue;
        nearest = lootbox;
        least = distance;
    }
    return nearest;
}

void LootboxCompassView::Point() {
    const Ref<Camera> camera = Camera::Main();
    constexpr double SecondsOfCalm = 3;
    const double now = Clock::Now(ClockKind::Game);
    // Pushed ahead at every call while something goes on, so the wait counts from its end: a fight
    // last seen at second 100 keeps the pointer hidden until 103.
    if (IsFight() || QuietMoment::IsShownSomething()) _calmFrom = now + SecondsOfCalm;
    const Ref<Lootbox> chest =
        camera && now >= _calmFrom ? Nearest(camera->Owner().Transform().Position()) : Ref<Lootbox>();
    if (!chest) return _pointer->SetVisible(false);
    constexpr EdgeInsets Display{
        .Left = 180, .Right = 224, .Top = 270, .Bottom = 210};  // what lies there is in the way
    const auto place = PlaceAtEdge(camera->WorldToViewport(chest->Head()->Position()), _border->Size(), Display, 0);
    if (place) {
        // The exchange stores the new type and gives back the old one, so _shown below already
        // names the present chest.
        if (std::exchange(_shown, chest->Type()) != chest->Type()) {
            if (const Ptr<LootboxData> data = _database->GetLootboxData(_shown)) _pointer->SetIcon(data->Icon);
        }
        _pointer->SetAnchoredPosition(place->Position);
        _pointer->SetDirection(place->Direction);
    }
    // Without a place there is nothing to point at from the edge, and the pointer hides but keeps
    // its icon for the next time.
    _pointer->SetVisible(place.has_value());
}

}  // namespace game
