#pragma once

#include "game/ui/toolkit/buttons/ButtonBounce.h"
#include "game/ui/toolkit/widgets/PanelTransitions.h"
#include "game/ui/toolkit/widgets/ScrollToItemHelper.h"

namespace game {

class BaseSceneFaderAnimation;
class GeneralButton;

/// Two buttons that show and hide a content with its animations.
class DemoUI final : public Component {
public:
    void OnWake() override;

private:
    void Enable();
    void Disable();

    Ref<GeneralButton> _enableButton;
    Ref<GeneralButton> _disableButton;
    Ref<CanvasGroup> _content;

public:
    DECLARE_REFLECTION(DemoUI)
};

/// Gives each button of the scene "Gallery" its meaning. The scene shows every widget of the toolkit at work.
class Gallery final : public Component {
public:
    void Construct(ITaskProvider& tasks) { _tasks = Ref<ITaskProvider>(&tasks); }
    void OnStart() override;

    int Presses = 0;
    REFLECT(Gallery)

private:
    void On(std::string_view button, std::function<void()> action);
    template <class T>
    Ref<T> FindPart(std::string_view name) const;
    std::function<void()> Miss(int id, std::string name, std::string_view icon) const;
    Task<> Load();

    Ref<ITaskProvider> _tasks;
    std::vector<Ref<BaseSceneFaderAnimation>> _curtains;
    size_t _curtain = 0;
    std::optional<ButtonBounce> _breath;
    std::optional<PanelWidthAnimator> _drawer;
    std::optional<ScrollToItemHelper> _scroll;
    float _health = 1;
    bool _isBreathing = false;
    bool _isWide = false;
    bool _isDark = false;
};

}  // namespace game
