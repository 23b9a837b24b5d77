#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace game {

class PlayerInteractionTrigger;

/// What a plate in the world says. Plates are told apart by it.
class InformTriggerData final : public Asset {
public:
    REFLECT(InformTriggerData)
};

/// A place that shows a plate while the player stands in it.
class InformTriggerObjectController : public Component {
public:
    /// For one who stood there before it was switched on.
    void TryEnter();
    virtual Ptr<InformTriggerData> GetInformData() const { return _informTriggerData; }

    void FillUnset() override;
    DECLARE_REFLECTION(InformTriggerObjectController)

private:
    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ptr<InformTriggerData> _informTriggerData;
};

}  // namespace game
