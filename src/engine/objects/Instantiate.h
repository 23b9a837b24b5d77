#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {

class Container;
class SceneObject;

/// World values; what isn't given is taken from the template as local values below the parent. The scale is always the
/// template's local one.
struct Placement {
    Ref<SceneObject> Parent = {};
    std::optional<Vector3> Position = {};
    std::optional<Quaternion> Rotation = {};
};

namespace detail {
/// Copies the tree that the object or component is the root of. Gives the copy's counterpart of `source`.
Ref<Object> CopyTree(const Object& source, const Placement& placement, Container* injector);
/// The copy alone: it stands nowhere and sleeps.
Ptr<SceneObject> CopyAsleep(const SceneObject& source);
}  // namespace detail

/// A plain copy of a template or of a live object, without injection. Copied are all described fields; references
/// inside the tree point into the copy, references to the outside and to assets are shared. An active copy wakes inside
/// the call.
template <class T>
Ref<T> Instantiate(const T& source, Placement placement = {}) {
    return Cast<T>(detail::CopyTree(source, placement, nullptr));
}

}  // namespace engine
