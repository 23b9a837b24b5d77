/*
 * Joins the sequences of other animations into one, and adds a few small components that such a
 * sequence can use. Build plays each part, takes the sequence over from it and places it in the
 * whole; returning and settling go through the same list of parts. The flag _isBuilding marks a
 * sequence that is being walked through, so that one which contains itself doesn't recurse for
 * ever.
 */
#include "game/ui/toolkit/tweens/DOSequence.h"

#include "game/ui/toolkit/tweens/UniversalExecuter.h"

namespace game {

DEFINE_REFLECTION(SequenceAppender, NoBase, AttachType, InsertTime, Animation)
DEFINE_REFLECTION(DOSequence, DOAnimation, _animations)
REGISTER_TYPE(DOSequence);

Sequence DOSequence::Build() {
    Sequence whole = NewSequence();
    _isBuilding = true;
    for (const SequenceAppender& appender : _animations) {
        const Ref<DOAnimation>& child = appender.Animation;
        if (!child) continue;
        const auto* nested = dynamic_cast<const DOSequence*>(child.Get());
        // If A holds B and B holds A, then A is still building when B comes to it. B leaves A out
        // and plays its other parts.
        if (nested && nested->_isBuilding) {
            Log::Error("[DOSequence] '" + Owner().Name() + "' can't play '" + child->Owner().Name() +
                           "', which it is a part of",
                       *this);
            continue;
        }
        // Written into the part itself and not set back: from now on it neither starts nor stops
        // with its own object.
        child->_settings.KillOnDisable = child->_settings.PlayOnEnable = false;
        // A part may note its rest place only if the whole began at rest and the part isn't moving
        // by itself.
        Sequence part = child->Play(_isAtRest && !child->IsPlaying());
        // Without this, a Stop or a new play of the part would kill a piece out of the middle of
        // the whole.
        child->_running = {};  // the whole owns it now
        if (!part.IsAlive()) continue;
        if (child->_settings.Loop < 0) {
            Log::Warning("[DOSequence] '" + Owner().Name() + "': its part '" + child->Owner().Name() +
                             "' never ends, and nor does the sequence",
                         *this);
            // A sequence needs parts with an end, so the largest int stands in for endless.
            // SetLoops takes the loop type again along with it.
            part.SetLoops(std::numeric_limits<int>::max(), child->_settings.LoopType);
        }
        switch (appender.AttachType) {
            case AppendType::Append:
                whole.Append(part);
                break;
            case AppendType::Join:
                whole.Join(part);
                break;
            case AppendType::Insert:
                // Counted from the start of the whole, whatever stands before it in the list.
                whole.Insert(appender.InsertTime, part);
                break;
        }
    }
    _isBuilding = false;
    // Bends the time of the whole, on top of the ease that each part has.
    whole.SetEase(_curve);
    return whole;
}

void DOSequence::ForEachPart(void (DOAnimation::*action)()) {
    if (std::exchange(_isBuilding, true)) return;  // it is a part of itself
    for (const SequenceAppender& appender : _animations) {
        if (appender.Animation) (*appender.Animation.*action)();
    }
    _isBuilding = false;
}
void DOSequence::ReturnToStart() { ForEachPart(&DOAnimation::ReturnToStart); }
// If the whole returns to its start, all parts do, whatever they are set to. Otherwise each part
// settles by its own setting.
void DOSequence::Settle() { _settings.ReturnToStart ? ReturnToStart() : ForEachPart(&DOAnimation::Settle); }

namespace {

/// A pause, with deeds at its start and its end.
class DONothing final : public DOAnimation {
public:
    void ReturnToStart() override {
        // Both lists are reverted, even if the play was cut off before its end: an executer may
        // get Revert without Execute.
        for (const auto* list : {&_onStart, &_onComplete}) {
            for (const Ref<UniversalExecuter>& executer : *list) executer->Revert();
        }
    }

private:
    Sequence Build() override {
        // The list is captured by reference, which holds only for the member lists passed below,
        // not for a temporary one.
        const auto run = [this](const std::vector<Ref<UniversalExecuter>>& list) {
            return Bind(this, [&list] {
                for (const Ref<UniversalExecuter>& executer : list) executer->Execute();
            });
        };
        return NewSequence().AppendCallback(run(_onStart)).AppendInterval(_time).AppendCallback(run(_onComplete));
    }

    float _time = 0.5f;
    std::vector<Ref<UniversalExecuter>> _onStart;
    std::vector<Ref<UniversalExecuter>> _onComplete;

public:
    REFLECT_DERIVED(DONothing, DOAnimation, _time, _onStart, _onComplete)
};

/// Plays particles, and takes no time unless it is told to wait for them.
class DOPlayParticleSystem final : public DOAnimation {
public:
    void ReturnToStart() override {}

private:
    Sequence Build() override {
        const auto play = [particles = _particles] { particles->Play(); };
        // The duration is read when the play is built, so a later change to the particles doesn't
        // move what follows.
        return NewSequence()
            .AppendCallback(Bind(_particles.Get(), play))
            .AppendInterval(_useParticleTime ? _particles->Duration() : _awaitTime);
    }

    Ref<ParticleSystem> _particles;
    bool _useParticleTime = false;
    float _awaitTime = 0;

public:
    REFLECT_DERIVED(DOPlayParticleSystem, DOAnimation, _particles, _useParticleTime, _awaitTime)
};

/// Turns its object once, or for ever.
class ObjectRotateControl final : public Component {
public:
    void OnWake() override {
        // Starts on waking, and no handle is kept to stop it by.
        Tween::RotateBy(Owner().Transform(), _rotateValue, _rotateSpeed)
            .SetEase(_rotateEaseType)
            .SetLoops(_isLoop ? -1 : 1);
    }

private:
    bool _isLoop = false;
    Ease _rotateEaseType = Ease::Linear;
    Vector3 _rotateValue;
    float _rotateSpeed = 0;  // seconds of one turn

public:
    REFLECT(ObjectRotateControl, _isLoop, _rotateEaseType, _rotateValue, _rotateSpeed)
};

REGISTER_TYPE(DONothing);
REGISTER_TYPE(DOPlayParticleSystem);
REGISTER_TYPE(ObjectRotateControl);

}  // namespace
}  // namespace game
