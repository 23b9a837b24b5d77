#pragma once

namespace game {

/// What a helper plays: the animations of its element, and the helpers below it.
class IAnimatable {
public:
    virtual ~IAnimatable() = default;
    /// From the start. The callback comes once, at the end; never if another play or a stop comes first. False: it
    /// won't play now, and calls nobody.
    virtual bool PlayAnimation(Callback onAnimationEnd = {}) = 0;
    /// Stays where it is.
    virtual void StopAnimation() = 0;
    /// The element was switched off: what plays is at its end at once, so that nothing comes back half faded.
    virtual void OnHostDisabled() = 0;
    /// The whole show or hide that it was part of is over; after a hide the element is out of sight.
    virtual void OnAllEnded() {}
};

/// One animation of an element. Its tween is built at the first play and restarted from then on.
class SimpleAnimation : public Component, public IAnimatable {
public:
    bool PlayAnimation(Callback onAnimationEnd = {}) final;
    void StopAnimation() override;
    void OnHostDisabled() override;
    /// The next play builds the tween anew, from the present settings.
    void RefreshCreatedTween();

protected:
    bool IsPlaying() const { return _animationTween.IsPlaying(); }
    /// Before each play.
    virtual void Prepare() {}
    /// Without callbacks for the caller: the tween outlives the play that built it. None: there is nothing to play.
    virtual Tween CreateTween() = 0;
    void LogMissingHelper();

private:
    void InvokeOnEnd();

    Tween _animationTween;
    Callback _onEnd;
};

/// An animation of one kind. The nearest helper of that kind, on its object or above, plays it.
template <class Helper>
class SimpleAnimationBase : public SimpleAnimation {
public:
    void FillUnset() override {
        if (!_myHelper) _myHelper = Owner().template GetAbove<Helper>(Inactive::Include);
    }
    void OnWake() override {
        FillUnset();  // its template may have no helper: the object that it was put into has
        _myHelper ? _myHelper->Register(*this) : LogMissingHelper();
    }
    void OnDestroy() override {
        if (_myHelper) _myHelper->Unregister(*this);
    }

private:
    Ref<Helper> _myHelper;

public:
    REFLECT(SimpleAnimationBase, _myHelper)
};

}  // namespace game
