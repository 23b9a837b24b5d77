/*
 * Forwards the public calls to the NavigationWorld that each instance owns, and keeps a pointer to
 * the latest instance for the static functions. ScanScene and Advance do nothing while there is
 * none, and IsActive depends on whether the world has a surface.
 */
#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavigationWorld.h"

namespace engine {

namespace {
Navigation* current = nullptr;
}

Navigation::Navigation() : _world(std::make_unique<detail::NavigationWorld>()) { current = this; }
Navigation::~Navigation() {
    // A later instance may have taken over in the meantime, and its registration must survive this
    // destructor.
    if (current == this) current = nullptr;
}
Navigation* Navigation::Current() { return current; }

bool Navigation::IsActive() const { return _world->Surface() != nullptr; }

std::optional<Vector3> Navigation::NearestWalkable(Vector3 point, Closeness closeness) const {
    // Without this check there would be no surface to ask below.
    if (!IsActive()) return {};
    const auto nearest = _world->Surface()->Nearest(point, _world->MaxSnap(), closeness);
    return nearest ? std::optional(nearest->Position) : std::nullopt;
}

void Navigation::UpdateArea(const Bounds& box) { _world->Ground.UpdateArea(box); }
void Navigation::SetBatching(bool on) { _world->Ground.SetBatching(on); }
bool Navigation::HasQueuedUpdates() const { return _world->Ground.HasQueuedUpdates(); }
bool Navigation::IsUpdating() const { return _world->Ground.IsUpdating(); }

void Navigation::RequestPath(Vector3 from, Vector3 to, Delegate<void(const Path&)> answer) {
    _world->RequestPath(from, to, std::move(answer));
}

void Navigation::ScanScene() {
    if (current) current->_world->ScanIfNew();
}

void Navigation::Advance() {
    if (current) current->_world->Advance();
}

}  // namespace engine
