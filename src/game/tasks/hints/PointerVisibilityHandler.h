#pragma once

#include "game/tasks/TaskObject.h"

namespace game {

/// A task that is about several things at once.
class IPointerTaskObjectsProvider {
public:
    virtual ~IPointerTaskObjectsProvider() = default;
    /// Some can be gone already.
    virtual const std::vector<Ref<PointerTaskObject>>& GetPointerTaskObjects() const = 0;
};

/// The things that the present task is about. Arrows hang over all of them, but only the nearest are shown to her.
class PointerVisibilityHandler {
public:
    static constexpr size_t MaxVisible = 10;

    void SetObjects(const std::vector<Ref<PointerTaskObject>>& objects, Vector3 playerPosition);
    void ClearObjects();

    bool HasObjects() const { return !_all.empty(); }
    /// None when nothing is visible.
    Ref<Transform> GetClosestCameraTarget() const;
    /// And what the hint is about, which may be one of them or none.
    void ShowAll(const Ref<ISceneTaskObject>& hinted) const;
    void ShowPointers() const;
    void HidePointers() const;

private:
    std::vector<Ref<PointerTaskObject>> _all;
    std::vector<Ref<PointerTaskObject>> _visible;  // the nearest first
};

}  // namespace game
