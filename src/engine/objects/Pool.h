#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/objects/SceneObject.h"

namespace engine {

/// For components of pooled copies: both come for every component on and below the copy.
class IPoolable {
public:
    virtual ~IPoolable() = default;
    /// After activation.
    virtual void OnTaken() {}
    /// Before deactivation.
    virtual void OnReturned() {}
};

/// Copies of templates that are used again: bullets, effects, cells, markers, numbers. Only placement and scale are
/// renewed, fields keep their last values, and no copy is injected. Copies belong to the active scene and die with it.
class Pool {
public:
    /// Placed before it is activated, inside the call. World values.
    template <class T>
    static Ref<T> Take(const T& source, Vector3 position, Quaternion rotation = Quaternion::Identity,
                       const Ref<SceneObject>& parent = {}) {
        return Cast<T>(TakeObject(source, parent, &position, &rotation));
    }
    /// The template's local placement below the parent.
    template <class T>
    static Ref<T> Take(const T& source, const Ref<SceneObject>& parent) {
        return Cast<T>(TakeObject(source, parent, nullptr, nullptr));
    }

    /// The copy or one of its components. Deactivates it inside the call, and cancels a pending delayed return. An
    /// object that the pool didn't make is deactivated and left where it is; a parked or missing one is left alone.
    static void Return(const Ref<Object>& copy);
    static void Return(const Ref<Object>& copy, float afterSeconds);
    static void ReturnAll();

private:
    static Ref<Object> TakeObject(const Object& source, const Ref<SceneObject>& parent, const Vector3* position,
                                  const Quaternion* rotation);
};

}  // namespace engine
