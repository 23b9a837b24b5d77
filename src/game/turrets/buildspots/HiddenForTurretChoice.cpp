#include "engine/drawing/Renderer.h"
#include "engine/interface/Canvas.h"
#include "game/ui/UIEvents.h"

namespace game {

/// She stands on the spot as she builds there, and her crew beside her: nobody is seen while a turret is chosen, or
/// they would stand in it. Nor is the trail that led her there, which would lie before it.
class HiddenForTurretChoice final : public Component {
public:
    void OnEnable() override {
        _subscriptions.Hear<UIEvents::OnTurretChoiceOpen>(
            Bind(this, [this](const UIEvents::OnTurretChoiceOpen&) { Hide(); }));
        _subscriptions.Hear<UIEvents::OnTurretChoiceClose>(Bind(this, [this](const UIEvents::OnTurretChoiceClose&) {
            constexpr float WayBack = 0.8f;  // of the camera, which turns so fast that marks would lie slanted
            ShowPeople();
            _cameraIsBack = After(WayBack, Bind<&HiddenForTurretChoice::ShowMarks>(this));
        }));
    }
    void OnDisable() override {
        _subscriptions.Clear();
        _cameraIsBack.Cancel();
        ShowPeople();
        ShowMarks();
    }

private:
    void Hide() {
        _cameraIsBack.Cancel();
        for (const Ref<Renderer>& part : Owner().GetAllBelow<Renderer>(Inactive::Include)) {
            if (part->ForcedOff()) continue;
            part->SetForcedOff(true);
            _hidden.push_back(part);
        }
        for (const Ref<Canvas>& mark : Owner().GetAllBelow<Canvas>(Inactive::Include)) {
            if (!mark->Enabled()) continue;
            mark->SetEnabled(false);
            _hiddenMarks.push_back(mark);
        }
    }
    void ShowPeople() {
        for (const Ref<Renderer>& part : std::exchange(_hidden, {})) {
            if (part) part->SetForcedOff(false);
        }
    }
    void ShowMarks() {
        for (const Ref<Canvas>& mark : std::exchange(_hiddenMarks, {})) {
            if (mark) mark->SetEnabled(true);
        }
    }

    Subscriptions _subscriptions;
    std::vector<Ref<Renderer>> _hidden;
    std::vector<Ref<Canvas>> _hiddenMarks;  // above their heads
    TimerHandle _cameraIsBack;

    REFLECT(HiddenForTurretChoice)
};
REGISTER_TYPE(HiddenForTurretChoice);

}  // namespace game
