/*
 * Keeps two lists of the task's things: all of them for the arrows, and up to MaxVisible of the
 * nearest for showing. SetObjects fills both at once; since things can vanish afterwards, the
 * other methods check each reference again.
 */
#include "game/tasks/hints/PointerVisibilityHandler.h"

namespace game {

void PointerVisibilityHandler::SetObjects(const std::vector<Ref<PointerTaskObject>>& objects, Vector3 playerPosition) {
    _all = objects;
    _visible.clear();
    // Those already gone must be left out here, because the sorting below reads positions.
    std::ranges::copy_if(_all, std::back_inserter(_visible), [](const auto& each) { return bool(each); });
    const size_t count = std::min(_visible.size(), MaxVisible);
    // Only the front part is put in order: of 25 things the nearest 10 are sorted and the rest cut
    // off. Squared lengths give the same order as lengths.
    std::ranges::partial_sort(_visible, _visible.begin() + static_cast<std::ptrdiff_t>(count), {},
                              [playerPosition](const Ref<PointerTaskObject>& each) {
                                  return (each->GetPointerTarget()->Position() - playerPosition).SqrLength();
                              });
    _visible.resize(count);
}

void PointerVisibilityHandler::ClearObjects() {
    _all.clear();
    _visible.clear();
}

Ref<Transform> PointerVisibilityHandler::GetClosestCameraTarget() const {
    // The order is that of the last SetObjects, not of where she stands now.
    const auto closest = std::ranges::find_if(_visible, [](const auto& each) { return bool(each); });
    return closest == _visible.end() ? Ref<Transform>() : (*closest)->GetCameraTarget();
}

void PointerVisibilityHandler::ShowAll(const Ref<ISceneTaskObject>& hinted) const {
    if (hinted) hinted->Show();
    for (const Ref<PointerTaskObject>& each : _visible) {
        if (each && Ref<ISceneTaskObject>(each) != hinted) each->Show();
    }
}
void PointerVisibilityHandler::ShowPointers() const {
    for (const Ref<PointerTaskObject>& each : _all) {
        if (each) each->ShowPointer();
    }
}
void PointerVisibilityHandler::HidePointers() const {
    for (const Ref<PointerTaskObject>& each : _all) {
        if (each) each->HidePointer();
    }
}

}  // namespace game
