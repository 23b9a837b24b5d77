#pragma once

namespace game {

/// Something in the scene that tasks speak of by its id.
class ITaskObject {
public:
    virtual ~ITaskObject() = default;
    virtual std::string ID() const = 0;
};

/// One that can be pointed at. Parts of the interface have no place in the world: their targets are none.
class ISceneTaskObject : public ITaskObject {
public:
    virtual void Show() = 0;
    virtual Ref<Transform> GetPathTarget() const = 0;
    virtual Ref<Transform> GetCameraTarget() const = 0;
    virtual Ref<Transform> GetPointerTarget() const = 0;
};

}  // namespace game
