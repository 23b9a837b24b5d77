#pragma once

#include "game/ui/toolkit/animation/SimpleAnimation.h"

namespace game {

/// Plays all animations of one kind on its object and below it. Helpers nest: showing a panel also shows, and waits
/// for, the animated parts inside it.
class SimpleAnimationHelper : public Component, public IAnimatable {
public:
    virtual void Register(IAnimatable& part) { _parts.emplace_back(part); }
    virtual void Unregister(IAnimatable& part) { std::erase(_parts, Ref<IAnimatable>(part)); }

    void StopAnimation() override;
    void OnHostDisabled() override;

    void OnDisable() override;
    void OnDestroy() override {
        if (_parentHelper) _parentHelper->Unregister(*this);
    }

protected:
    template <class Helper>
    void JoinAbove() {
        const Ref<SceneObject> parent = Owner().Parent();
        if (parent) _parentHelper = parent->GetAbove<Helper>(Inactive::Include);
        if (_parentHelper) _parentHelper->Register(*this);
    }
    /// A part was shown or hidden by itself, so that its end will never come.
    virtual void OnPartInterrupted(IAnimatable&) {}
    void TellInterruption() {
        if (_parentHelper) _parentHelper->OnPartInterrupted(*this);
    }
    /// Those that live. A play may change the list.
    std::vector<Ref<IAnimatable>> Parts();

private:
    std::vector<Ref<IAnimatable>> _parts;
    Ref<SimpleAnimationHelper> _parentHelper;
};

/// One whose play ends, once all of its parts have ended.
class SimpleAnimationProcessableHelper : public SimpleAnimationHelper {
public:
    void Unregister(IAnimatable& part) override;
    void StopAnimation() override;
    void OnDisable() override;
    bool IsProcessing() const { return !_expected.empty(); }

protected:
    void OnPartInterrupted(IAnimatable& part) override;
    /// A newer call takes the place of an older one, which is then forgotten.
    void ProcessAction(Callback onComplete);
    void ForgetAction();
    /// Waits for nobody any longer.
    void CompleteAction();
    /// Before the caller hears of it.
    virtual void OnCompleted() {}

private:
    void OnPartEnded(const Ref<IAnimatable>& part);

    uint64_t _processGeneration = 0;          // of the latest play
    std::vector<Ref<IAnimatable>> _expected;  // parts of it that haven't ended
    Ref<IAnimatable> _starting;               // the part whose play is being asked for
    Callback _onComplete;
};

/// Plays when the object is shown.
class SimpleAnimationOnEnableHelper final : public SimpleAnimationProcessableHelper {
public:
    bool PlayAnimation(Callback onAnimationEnd = {}) override {
        return PlayAnimation(std::move(onAnimationEnd), false);
    }
    /// Activates the object first. An inactive one without auto-activation is left alone, unless it must.
    bool PlayAnimation(Callback onAnimationEnd, bool isManualHardEnable);
    void EnableAutoActivation(bool isAutoActivationEnabled) { _isAutoActivationEnabled = isAutoActivationEnabled; }

    void OnHostDisabled() override;
    void OnWake() override { JoinAbove<SimpleAnimationOnEnableHelper>(); }

private:
    bool _isAutoActivationEnabled = true;

public:
    REFLECT(SimpleAnimationOnEnableHelper)
};

/// Plays when the object is hidden, and deactivates it at the end.
class SimpleAnimationOnDisableHelper final : public SimpleAnimationProcessableHelper {
public:
    bool PlayAnimation(Callback onAnimationEnd = {}) override;

    void OnHostDisabled() override;
    void OnWake() override { JoinAbove<SimpleAnimationOnDisableHelper>(); }

private:
    void OnCompleted() override { Owner().SetActive(false); }

public:
    REFLECT(SimpleAnimationOnDisableHelper)
};

/// Plays while the object is shown. What is switched off meanwhile goes on when it comes back.
class SimpleAnimationLoopHelper final : public SimpleAnimationHelper {
public:
    /// Loops have no end to tell of.
    bool PlayAnimation(Callback = {}) override;
    void StopAnimation() override;

    void OnWake() override { JoinAbove<SimpleAnimationLoopHelper>(); }
    void OnEnable() override {
        if (_playOnEnable || _isPlaying) PlayAnimation();
    }

private:
    bool _playOnEnable = false;
    bool _isPlaying = false;

public:
    REFLECT(SimpleAnimationLoopHelper, _playOnEnable)
};

using OnEnableAnimationBase = SimpleAnimationBase<SimpleAnimationOnEnableHelper>;
using OnDisableAnimationBase = SimpleAnimationBase<SimpleAnimationOnDisableHelper>;

class LoopAnimationBase : public SimpleAnimationBase<SimpleAnimationLoopHelper> {
public:
    void OnHostDisabled() override { StopAnimation(); }
    REFLECT_DERIVED(LoopAnimationBase, SimpleAnimationBase<SimpleAnimationLoopHelper>)
};

}  // namespace game
