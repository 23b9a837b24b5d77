#pragma once

#include "game/guidance/worldhints/HintTargetHandler.h"

namespace game {

class IInteractionPlateService;
class RepairableController;
class WorldTimerHints;

/// What a station or a repair above it tells the player from afar. Stands beside a collider on the layer HintZone.
///
/// While it has time for her and the camera looks there, its icon floats over it, until she stands before it. What it
/// works on, and what it still needs, is shown by the heads-up display, wherever she is.
class WorldTimerHintZone final : public Component {
public:
    struct Services : Dependencies {
        Optional<WorldTimerHints> Hints;
        Optional<IInteractionPlateService> Plates;
    };
    void Construct(Services services) { _services = std::move(services); }

    HintState CurrentState() const { return _content.State; }
    const Ptr<Sprite>& Icon() const { return _content.Icon; }
    /// 0..1; 0 while it doesn't work.
    float ProgressNormalized() const;
    /// Seconds; 0 while it doesn't work.
    int TimeLeft() const;
    bool HasPlayerInside() const;
    /// Where the camera looks when it shows the place.
    Ref<Transform> CameraTarget() const;
    /// None for other places.
    Ref<RepairableController> RepairTarget() const;

    void SetIsVisibleByCamera(bool isVisible);

    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void Appear();
    void UpdateState();
    void UpdateVisibility();

    Ref<BaseInteractionTrigger> _trigger;  // who stands in it is before the place
    Services _services;
    Ptr<HintTargetHandler> _target;
    HintContent _content;
    std::string _plate;  // the id of the icon while it floats
    bool _isVisibleByCamera = false;

public:
    DECLARE_REFLECTION(WorldTimerHintZone)
};

}  // namespace game
