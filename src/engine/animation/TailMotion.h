#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace engine {

class SceneObject;

/// Lets a chain of nodes swing after its body: tails, scarves, plaits. It begins with the component's own node and goes
/// on with the first child of each. Switched off, the chain follows its clip.
class TailMotion : public Component {
public:
    void OnEnable() override;
    void OnLateUpdate() override;
    void OnDisable() override;

    DECLARE_REFLECTION(TailMotion)

private:
    struct Link {
        Ref<SceneObject> Node;
        Vector3 End;       // in the node's own space
        Vector3 Place;     // of the end in the world, as it swings
        Vector3 Velocity;  // metres a second
        Quaternion Pose;   // what the clip wants
        Quaternion Shown;  // what was written over it
    };
    void Swing(Link& link, float seconds) const;

    float _pull = 90;     // how strongly it returns to its pose
    float _friction = 7;  // how soon it comes to rest
    std::vector<Link> _links;
};

}  // namespace engine
