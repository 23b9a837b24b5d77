/*
 * Gives the cheat canvas its one-press buttons and a frame counter. A press runs the normal button
 * action and then the subclass's Cheat, which calls a game service or flips a switch in
 * CheatSettings. Buttons with a switch also show its state as text and colour. The services arrive
 * through Construct, which has to run before the first press.
 */
#include "game/devtools/CheatSettings.h"
#include "game/devtools/cheats/CheatCanvas.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

// Buttons that do one thing.

namespace game {
namespace {

class CheatButton : public BaseButton {
    // Final, so that subclasses can't skip the ordinary press behaviour; they fill in Cheat
    // instead.
    void PressAction() final {
        BaseButton::PressAction();
        Cheat();
    }
    virtual void Cheat() = 0;
    REFLECT_DERIVED(CheatButton, BaseButton)
};

class AddAllResourcesCheatButton final : public CheatButton {
public:
    void Construct(IResourcesService& resourcesService, IResourceDataRepository& repository) {
        _resourcesService = &resourcesService;
        _repository = &repository;
    }

private:
    void Cheat() override {
        for (const Ptr<ResourceData>& resource : _repository->Resources()) {
            // An amount to add and not a total: two presses give 2000 of each resource.
            _resourcesService->AddResource(resource, 1000);
        }
    }
    IResourcesService* _resourcesService = nullptr;
    IResourceDataRepository* _repository = nullptr;
    REFLECT_DERIVED(AddAllResourcesCheatButton, CheatButton)
};
REGISTER_TYPE(AddAllResourcesCheatButton);

class CityLvlPresetCheatButton final : public CheatButton {
public:
    void Construct(IToolProgressService& toolProgress) { _toolProgress = &toolProgress; }

private:
    void Cheat() override {
        // The count is relative to the present cutter. From level 2 with a count of 3 the claims
        // aim at 3, 4 and 5, as long as each one raises the level before the next. Past the last
        // cutter ClaimNextCutter does nothing.
        for (int i = 0; i < _toolLevel; ++i) ClaimNextCutter(*_toolProgress);
    }
    int _toolLevel = 0;  // so many more
    IToolProgressService* _toolProgress = nullptr;
    REFLECT_DERIVED(CityLvlPresetCheatButton, CheatButton, _toolLevel)
};
REGISTER_TYPE(CityLvlPresetCheatButton);

class CompleteTaskCheatButton final : public CheatButton {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }

private:
    void Cheat() override { _taskProvider->ForceCompleteCurrentTask(); }
    ITaskProvider* _taskProvider = nullptr;
    REFLECT_DERIVED(CompleteTaskCheatButton, CheatButton)
};
REGISTER_TYPE(CompleteTaskCheatButton);

class NPCDamageCheatButton final : public CheatButton {
    // The button knows no characters; whoever listens to the event decides what the damage is.
    void Cheat() override { CheatSettings::CallNPCDamageEvent(); }
    REFLECT_DERIVED(NPCDamageCheatButton, CheatButton)
};
REGISTER_TYPE(NPCDamageCheatButton);

/// Green while it is on.
class SwitchCheatButton : public CheatButton {
protected:
    void Show(bool isOn, std::string_view name) {
        _description->SetText(std::string(name) + (isOn ? " ON" : " OFF"));
        _background->SetColor(isOn ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
    }

private:
    Ref<Label> _description;
    Ref<Image> _background;

public:
    REFLECT_DERIVED(SwitchCheatButton, CheatButton, _description, _background)
};

class ConsoleDebugButton final : public SwitchCheatButton {
    void Cheat() override {
        // The flag changes before the event is raised, so listeners that read it find the new
        // state.
        CheatSettings::IsDebugConsole = !CheatSettings::IsDebugConsole;
        Show(CheatSettings::IsDebugConsole, "CONS.DEB.");
        CheatSettings::CallDebugConsoleEvent();
    }
    REFLECT_DERIVED(ConsoleDebugButton, SwitchCheatButton)
};
REGISTER_TYPE(ConsoleDebugButton);

class FPSButton final : public SwitchCheatButton {
    // The flag is static and outlives the button, so the label, the colour and the counter are
    // brought in line with it before any press.
    void OnSubscribe() override { Show(); }
    void Cheat() override {
        CheatSettings::IsFPS = !CheatSettings::IsFPS;
        Show();
    }
    void Show() {
        // The class name is needed, because the Show without parameters hides the inherited one.
        SwitchCheatButton::Show(CheatSettings::IsFPS, "FPS");
        _fps->SetActive(CheatSettings::IsFPS);
    }
    Ref<SceneObject> _fps;
    REFLECT_DERIVED(FPSButton, SwitchCheatButton, _fps)
};
REGISTER_TYPE(FPSButton);

/// The frames of each second, as long as it is switched on.
class FPS final : public Component {
public:
    // Starts a new measuring window, so the time spent switched off doesn't count as a very slow
    // second.
    void OnEnable() override {
        _frames = 0;
        _since = Clock::UnscaledTime();
    }
    void OnUpdate() override {
        ++_frames;
        const double seconds = Clock::UnscaledTime() - _since;
        if (seconds < 1) return;
        // Divides by the time really passed, which is a little over a second: 61 frames in 1.02
        // seconds show as 60.
        _text->SetText(Format("{0:0}", _frames / seconds));
        // Called directly to begin the next window with no frames.
        OnEnable();
    }

private:
    Ref<Label> _text;
    int _frames = 0;
    double _since = 0;
    REFLECT(FPS, _text)
};
REGISTER_TYPE(FPS);

}  // namespace
}  // namespace game
