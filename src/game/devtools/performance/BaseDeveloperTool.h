#pragma once

namespace game {

/// A panel for developers over the running game, which folds up to its button.
class BaseDeveloperTool : public Component {
public:
    virtual void Show();
    virtual void Hide();
    virtual void TogglePanel();

    void OnStart() override;
    DECLARE_REFLECTION(BaseDeveloperTool)

protected:
    virtual void InitInternal() = 0;

    Ref<SceneObject> _content;

private:
    Ref<SceneObject> _canvas;
    Ref<Button> _toggleConsole;
    bool _isOpened = false;
};

}  // namespace game
