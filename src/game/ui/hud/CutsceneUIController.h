#pragma once

#include "game/core/BaseController.h"

namespace game {

class CutsceneUIModel final : public BaseModel {
public:
    Event<> OnCinematicModeEnter;
    Event<const Callback&> OnCinematicModeExit;
    REFLECT_DERIVED(CutsceneUIModel, BaseModel)
};
using CutsceneUIView = Initiable<CutsceneUIModel>;

/// Frames the picture while a scene is told.
class CutsceneUIController final : public BaseController<CutsceneUIModel, CutsceneUIView> {
public:
    void CinematicModeEnter() { model.OnCinematicModeEnter(); }
    /// Calls back once the frame is gone, or when it is wanted again before that.
    void CinematicModeExit(const Callback& onComplete) { model.OnCinematicModeExit(onComplete); }
    REFLECT_DERIVED(CutsceneUIController, ControllerBase)
};

/// Two black bars that slide in from above and below.
class CinematicCutsceneView final : public CutsceneUIView {
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void Slide(float offset, const Callback& onEnd);

    Ref<RectTransform> _upper;
    Ref<RectTransform> _down;
    Sequence _motion;

public:
    DECLARE_REFLECTION(CinematicCutsceneView)
};

}  // namespace game
