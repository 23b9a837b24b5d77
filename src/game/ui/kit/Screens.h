#pragma once

// An older kit for games that are made of short levels: screens, counters, hints. Content puts its parts together; this
// game has no such levels.

namespace game {

/// Something that is shown and hidden as a whole.
class BaseUIBehaviour : public Component {
public:
    Event<> OnShow;
    Event<> OnHide;

    virtual void Init();
    virtual void Show();
    virtual void Hide() { HideInstant(); }
    virtual void HideInstant();
    void OnStart() final { Init(); }
    DECLARE_REFLECTION(BaseUIBehaviour)

private:
    bool _hideOnInit = false;
    Ref<SceneObject> _content;
};

/// One that fades. The group lies beside it, the content below.
class BaseCanvasGroupUI : public BaseUIBehaviour {
public:
    void Init() override;
    void Show() override;
    void Hide() override;
    void FillUnset() override;
    DECLARE_REFLECTION(BaseCanvasGroupUI, BaseUIBehaviour)

private:
    void Fade(float from, float to, Callback onEnd = {});

    Ref<CanvasGroup> _canvasGroup;
    float _fadeTime = 0.5f;
    Tween _fade;
};

/// How an element of a screen pops in, after the one before it.
struct UIElementAppearData {
    Ref<Transform> ElementTransform;
    float StartValue = 0;
    float EndValue = 1;
    float AppearElementTime = 0.3f;
    float AppearElementDelay = 0.2f;
    Ease AppearElementEase = Ease::OutBounce;
    DECLARE_REFLECTION(UIElementAppearData)
};

class AnimatedPanelsScreenUI : public BaseCanvasGroupUI {
public:
    void Show() override;
    void Hide() override;
    void HideInstant() override;
    DECLARE_REFLECTION(AnimatedPanelsScreenUI, BaseCanvasGroupUI)

protected:
    void StopPanels();

private:
    Routine AppearPanels();
    void ShrinkPanels();

    std::vector<UIElementAppearData> _panels;
    RoutineHandle _appearing;
    std::vector<Tween> _growing;
};

}  // namespace game
