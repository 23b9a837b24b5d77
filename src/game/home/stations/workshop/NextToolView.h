#pragma once

#include "game/home/stations/StationModel.h"

namespace game {

/// The cutter that she could have next hangs on the workshop's wall.
class NextToolView final : public StationView {
public:
    void Construct(IToolProgressService& toolProgress) { _toolProgress = &toolProgress; }
    void OnSubscribeEvents() override;

private:
    void Hang();

    Optional<SceneObject> _nail;
    Ref<SceneObject> _shown;
    IToolProgressService* _toolProgress = nullptr;

public:
    DECLARE_REFLECTION(NextToolView)
};

}  // namespace game
