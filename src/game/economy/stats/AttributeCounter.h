#pragma once

namespace game {

/// A counter on the screen for one whole number. How it writes and counts is up to the derived one.
class AttributeCounter : public Component {
public:
    void Activate();
    void Deactivate();
    bool IsActive() const;

    virtual void SetNumber(int current) = 0;
    /// Shows the way from one to the other.
    virtual void SetNumber(int previous, int current) = 0;

    DECLARE_REFLECTION(AttributeCounter)

protected:
    /// Grows and shrinks again, in a pause too; each way takes so many seconds. The label follows a little later.
    void PlayBounceAnimation(float duration);

    Ref<Label> _counter;
    Tween _counterChange;  // for the derived one
    float _bounceScaleCoef = 0.2f;

private:
    Curve _bounceCurve = Curve::Linear();
    Sequence _bounce;
};

}  // namespace game
