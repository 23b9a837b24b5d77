/*
 * Runs one number through its life. Play resets whatever the last use left behind, then starts two
 * motions side by side: the pop on the inner transform and the drift on the outer one. The end of
 * the pop, not of the drift, leads to Disappear, which fades the text, shrinks the outer transform
 * and switches the object off. Pop and fade share _animationSeq, so that one handle stops
 * whichever of them is running.
 */
#include "game/entities/weapons/DamageVisualizer.h"

#include "engine/interface/Canvas.h"
#include "game/config/GameConfig.h"
#include "game/entities/enemies/EnemyConfig.h"

namespace game {

DEFINE_REFLECTION(DamageVisualizer, NoBase, _drift, _pop, _text)
REGISTER_TYPE(DamageVisualizer);

void DamageVisualizer::Play(std::string_view text, Vector3 place, const Look& look) {
    const EnemyDamageVisualizingConfig& config = GameConfig::Instance->Enemy->DamageVisualizing;
    // The number may still be popping or fading when it is used again; an old fade left running
    // would switch off the new number halfway.
    _animationSeq.Kill();
    _moveSequence.Kill();

    Owner().SetActive(true);
    Owner().Transform().SetPosition(place);
    static int newest = 0;
    // One counter serves all numbers and only grows, so the number played last lies over the
    // earlier ones.
    Owner().Get<Canvas>()->SetSortingOrder(++newest);
    _text->SetText(text);
    _text->SetColor(look.Color);
    // Disappear leaves this transform shrunk to 0.35 and the drift leaves it off centre, so both
    // are undone before the new motion.
    _drift->SetLocalPosition({});
    _drift->SetLocalScale(Vector3::One);
    _pop->SetLocalScale(look.StartScale * Vector3::One);
    _pop->SetLocalRotation(AngleAxis(look.Tilt, Vector3::Forward));

    _animationSeq = NewSequence()
                        .Append(Tween::LocalRotate(_pop, Vector3::Zero, look.Duration, config.AnimationRotationMode)
                                    .SetEase(look.Curve))
                        .Join(Tween::Scale(_pop, look.Scale, look.Duration).SetEase(look.Curve))
                        .OnComplete(Bind<&DamageVisualizer::Disappear>(this));
    const float height = Random::Shared().Range(config.FromToYText.X, config.FromToYText.Y);
    _moveSequence =
        Tween::LocalMove(_drift, {look.DriftX, height, 0}, config.MoveAnimationDuration).SetEase(Ease::OutSine);
}

void DamageVisualizer::Disappear() {
    const EnemyDamageVisualizingConfig& config = GameConfig::Instance->Enemy->DamageVisualizing;
    _animationSeq = NewSequence()
                        .Append(Tween::Fade(_text, 0, config.DisappearDuration).SetEase(config.DisappearCurve))
                        .Join(Tween::Scale(_drift, 0.35f, config.DisappearDuration).SetEase(config.DisappearCurve))
                        .OnComplete(Bind(this, [this] { Owner().SetActive(false); }));
}

}  // namespace game
