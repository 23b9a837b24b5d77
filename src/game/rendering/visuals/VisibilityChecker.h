#pragma once

namespace game {

/// Tells others whether any camera sees the renderer beside it.
class VisibilityChecker final : public Component {
public:
    Event<> OnVisibilityChanged;

    bool IsVisible() const { return _isVisible; }

    void OnBecameVisible() override { Change(true); }
    void OnBecameInvisible() override { Change(false); }
    REFLECT(VisibilityChecker)

private:
    void Change(bool isVisible);

    bool _isVisible = false;
};

/// Base of effects that nobody misses: enabled only while a camera sees the renderer beside them.
class RunsWhileVisible : public Component {
public:
    void OnWake() override;
    void OnStart() override;
    void OnBecameVisible() final { SetEnabled(true); }
    void OnBecameInvisible() final { SetEnabled(false); }

protected:
    Ref<::engine::Renderer> Renderer;
};

}  // namespace game
