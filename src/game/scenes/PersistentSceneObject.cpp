#include "engine/scene/Scenes.h"

namespace game {

/// Its object survives changes of scenes.
class PersistentSceneObject final : public Component {
public:
    void OnEnable() override { Scenes::KeepAcrossLoads(Owner()); }
    REFLECT(PersistentSceneObject)
};
REGISTER_TYPE(PersistentSceneObject);

}  // namespace game
