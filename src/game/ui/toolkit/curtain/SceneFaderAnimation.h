#pragma once

namespace game {

/// How the loading curtain comes and goes, in real time: scenes change in a paused game, too. Content chooses one of
/// the kinds in SceneFaderAnimations.cpp.
class BaseSceneFaderAnimation : public Component {
public:
    /// Jumps to the end of what still runs first, with its callback.
    void Show(Callback callback = {}) { Play(true, std::move(callback)); }
    void Hide(Callback callback = {}) { Play(false, std::move(callback)); }
    void ShowImmediately();
    void HideImmediately();
    bool IsHalfWay() const { return _animation.Progress() >= 0.5f; }

    REFLECT(BaseSceneFaderAnimation)

protected:
    /// Before the first of the others: the curtain is up before anything wakes.
    virtual void Build() {}
    /// Everything that moves, as one tween.
    virtual Tween Create(bool isShown) = 0;
    /// Where all of it is at the end.
    virtual void Place(bool isShown) = 0;

private:
    void Play(bool isShown, Callback callback);
    void BuildOnce();

    Tween _animation;
    bool _isBuilt = false;
};

}  // namespace game
