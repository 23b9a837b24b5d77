#pragma once

#include "engine/animation/Tweens.h"
#include "support/TestWorld.h"

namespace engine {

/// Something with a value that tweens can move.
struct Dial : Object {
    float Value = 0;
    float Get() const { return Value; }
    void Set(float value) { Value = value; }
};

class TweenFixture : public testing::Test {
protected:
    /// Moves the dial from where it is; linear, so that values can be told at a glance.
    static TweenOf<float> Turn(const Ptr<Dial>& dial, float end, float seconds) {
        TweenOf<float> tween = Tween::Animate(dial, &Dial::Get, &Dial::Set, end, seconds);
        tween.SetEase(Ease::Linear);
        return tween;
    }
    Callback Note(std::string what) {
        return Bind([this, what] { Notes += what + " "; });
    }
    /// What was noted since the last time.
    std::string Taken() { return std::exchange(Notes, ""); }

    TestWorld World;
    std::string Notes;
    Ptr<Dial> A = New<Dial>();
    Ptr<Dial> B = New<Dial>();
};

}  // namespace engine
