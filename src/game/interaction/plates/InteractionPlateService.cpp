/*
 * Keeps one plate for each owner id and places them all anew whenever the positioner calls. The
 * show methods meet in ShowOrUpdate, which creates or refreshes a plate but leaves its position to
 * PlaceAll. PlaceAll first gathers where enemies are seen, then places the plates, so that edge
 * markers keep clear of those enemies and of each other. A suppressed plate stays stored, while
 * Hide removes it.
 */
#include "game/interaction/plates/InteractionPlateService.h"

#include "game/interaction/plates/PlatePlacement.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

DEFINE_REFLECTION(InteractionPlateService, NoBase, _root, _pricePlate, _iconPlate, _enemyPlate, _worldOffset,
                  _nearDistance, _margin, _topRow, _edgeInsets, _sideSpacing)
REGISTER_TYPE(InteractionPlateService);

void InteractionPlateService::Install(Container& container) {
    container.Bind<IInteractionPlateService>().Instance(*this);
}

void InteractionPlateService::ShowOrUpdatePrice(std::string_view ownerId, const Ref<Transform>& anchor, int amount,
                                                const Ptr<Sprite>& icon, bool isAffordable) {
    ShowOrUpdate(ownerId, Kind::Price, anchor, {icon, amount, isAffordable});
}
void InteractionPlateService::ShowOrUpdateIcon(std::string_view ownerId, const Ref<Transform>& anchor,
                                               const Ptr<Sprite>& icon) {
    ShowOrUpdate(ownerId, Kind::Icon, anchor, {icon});
}
void InteractionPlateService::ShowOrUpdateOffScreenEnemy(std::string_view ownerId, const Ref<Transform>& anchor,
                                                         const Ptr<Sprite>& icon, bool isAttackActive) {
    // The 0 only fills the amount, which this kind doesn't show. The last field means affordable
    // for a price and attacking for an enemy.
    ShowOrUpdate(ownerId, Kind::OffScreenEnemy, anchor, {icon, 0, isAttackActive});
}

void InteractionPlateService::ShowOrUpdate(std::string_view ownerId, Kind kind, const Ref<Transform>& anchor,
                                           const Content& content) {
    // Without an anchor the call changes nothing, and a plate that exists keeps its old one.
    if (ownerId.empty() || !anchor) return;
    auto found = _plates.find(ownerId);
    if (found != _plates.end() && found->second.What != kind) {
        // Each kind has its own prefab, so a change of kind needs a new plate. Hide erases the
        // entry, after which the old iterator mustn't be used.
        Hide(ownerId);
        found = _plates.end();
    }
    const bool isNew = found == _plates.end();
    if (isNew) {
        const auto& look = kind == Kind::Price ? _pricePlate : kind == Kind::Icon ? _iconPlate : _enemyPlate;
        constexpr int Places = 5;
        // Shifts run through -2, -1, 0, 1 and 2, then start over: a count of 7 gives 7 % 5 - 5 / 2
        // = 0. Place turns them into sideways spacing at the edge.
        found = _plates.emplace(ownerId, Plate{.What = kind, .Shift = _markers++ % Places - Places / 2}).first;
        found->second.View = Instantiate(*look, {.Parent = Ref<SceneObject>(_root->Owner())});
    }
    Plate& plate = found->second;
    plate.Anchor = anchor;
    // A new plate is filled even if its content equals the default; an old one only when something
    // differs.
    if (isNew || plate.Shown != content) {
        plate.Shown = content;
        if (kind == Kind::Price) {
            plate.View->SetPrice(content.Amount, content.Icon, content.IsActive);
        } else {
            plate.View->SetIcon(content.Icon);
            plate.View->SetAttackState(content.IsActive);
        }
    }
    // Runs from the first plate until Hide has removed the last.
    if (!_positioner.IsTracking()) _positioner.Start(Bind<&InteractionPlateService::PlaceAll>(this));
}

void InteractionPlateService::SetSuppressed(std::string_view ownerId, bool isSuppressed) {
    // An id without a plate is ignored, and the wish isn't kept for a later one. The change takes
    // effect in the next PlaceAll.
    if (const auto found = _plates.find(ownerId); found != _plates.end()) found->second.IsSuppressed = isSuppressed;
}

void InteractionPlateService::Hide(std::string_view ownerId) {
    const auto found = _plates.find(ownerId);
    if (found == _plates.end()) return;
    if (const Ref<InteractionPlateView>& view = found->second.View) {
        constexpr float LongerThanItsAnimation = 0.3f;
        view->SetVisible(false);
        DestroyAfter(Ref<SceneObject>(view->Owner()), LongerThanItsAnimation);
    }
    // The entry goes at once although the view lives on for its animation, so the owner can have a
    // new plate meanwhile.
    _plates.erase(found);
    if (_plates.empty()) _positioner.Stop();
}

void InteractionPlateService::PlaceAll() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    _takenPlaces.clear();
    // Suppressed enemies count here as well, since they are still seen on the screen.
    for (const auto& [id, plate] : _plates) {
        if (const auto seen = SeenPlace(*camera, plate)) _takenPlaces.push_back(*seen);
    }
    for (const bool isActive : {true, false}) {  // enemies who attack before the others
        for (const auto& [id, plate] : _plates) {
            if (plate.Shown.IsActive == isActive) Place(*camera, plate);
        }
    }
}

std::optional<Vector2> InteractionPlateService::SeenPlace(const Camera& camera, const Plate& plate) const {
    if (plate.What != Kind::OffScreenEnemy || !plate.Anchor) return std::nullopt;
    const Vector3 feet = plate.Anchor->Position();
    // Either point is enough to count as seen, the feet or the one raised by _worldOffset.
    const auto place = PlaceOnScreen(camera.WorldToViewport(feet), _root->Size(), 0);
    return place ? place : PlaceOnScreen(camera.WorldToViewport(feet + _worldOffset), _root->Size(), 0);
}

bool InteractionPlateService::TakeRoom(const InteractionPlateView& marker, Vector2 place) {
    const float size = static_cast<const RectTransform&>(marker.Owner().Transform()).Size().X;
    // For a marker 100 wide, one that is visible gives way when a taken place is nearer than 340,
    // while a hidden one needs 380 to appear.
    const float room = size * (marker.IsVisible() ? 3.4f : 3.8f);  // or they would come and go all the time
    const auto isNear = [&](Vector2 taken) { return Distance(taken, place) < room; };
    if (std::ranges::any_of(_takenPlaces, isNear)) return false;
    _takenPlaces.push_back(place);
    return true;
}

void InteractionPlateService::Place(const Camera& camera, const Plate& plate) {
    // SeenPlace finds nothing for prices and icons, so only enemies are hidden for being seen.
    if (plate.IsSuppressed || !plate.Anchor || SeenPlace(camera, plate)) return plate.View->SetVisible(false);
    const Vector3 point = plate.Anchor->Position() + _worldOffset;
    const Vector3 seen = camera.WorldToViewport(point);
    std::optional<Vector2> place;
    if (plate.What == Kind::OffScreenEnemy) {
        const auto atEdge =
            PlaceAtEdge(seen, _root->Size(), _edgeInsets, _sideSpacing * static_cast<float>(plate.Shift));
        // TakeRoom has to be last, because it reserves the place: asked earlier, it would keep
        // others away from a marker that isn't shown.
        if (atEdge && !QuietMoment::IsShownSomething() && TakeRoom(*plate.View, atEdge->Position)) {
            place = atEdge->Position;
            plate.View->SetDirection(atEdge->Direction);
        }
    } else if (Distance(camera.Owner().Transform().Position(), point) > _nearDistance) {
        // Nearer to the camera than _nearDistance this isn't reached, and the plate is hidden for
        // want of a place.
        place = PlaceOnScreen(seen, _root->Size(), _margin);
        // Y counts from the middle of the root: with a height of 1000 and a top row of 100, a
        // plate above 400 is dropped.
        if (place && _topRow > 0 && place->Y > _root->Size().Y / 2 - _topRow) place.reset();
    }
    // A plate that loses its place keeps its last position, so it vanishes where it stood.
    if (place) plate.View->SetAnchoredPosition(*place);
    plate.View->SetVisible(place.has_value());
}

}  // namespace game
