#pragma once

namespace game {

/// One number that pops up, drifts away and fades. It can be used again at any moment.
class DamageVisualizer final : public Component {
public:
    struct Look {
        ::engine::Color Color;
        float Scale = 1;
        float StartScale = 1;
        float Tilt = 0;  // degrees, at the start
        float DriftX = 0;
        float Duration = 0;  // of the pop
        Ease Curve = Ease::Unset;
    };
    void Play(std::string_view text, Vector3 place, const Look& look);

    DECLARE_REFLECTION(DamageVisualizer)

private:
    void Disappear();

    // From the outside in: where it is, how large it pops, and what it says.
    Ref<Transform> _drift;
    Ref<Transform> _pop;
    Ref<Label> _text;
    Tween _animationSeq;
    Tween _moveSequence;
};

}  // namespace game
