/*
 * Plays the result of a tool upgrade as one timeline of delayed tweens. Open runs on an event,
 * finds the old and the new tool from the current level and hands both to Play. There each part of
 * the screen sets its start state and queues its tweens through Add, with delays counted from the
 * same moment: at Changed the icon swaps, at Settled its shaking ends. Close lets the content go
 * first, and then stops the tweens, reports the end and gives the screen state back.
 */
#include "game/ui/stations/ToolResultController.h"

#include "game/audio/SoundHandler.h"
#include "game/config/GameConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/loot/LootableData.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/stations/BreakableObjectVisualizer.h"
#include "game/ui/toolkit/UITweensConfig.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ToolResultController, NoBase, _content, _hide, _icon, _level, _previousDamage, _newDamage,
                  _newDamageGroup, _gain, _headline, _breakables)
REGISTER_TYPE(ToolResultController);

void ToolResultController::Construct(SoundHandler& sounds, UISMController& screens,
                                     IToolProgressService& toolProgress) {
    _sounds = &sounds;
    _screens = &screens;
    _toolProgress = &toolProgress;
}

void ToolResultController::OnWake() {
    _timing = &GameConfig::Instance->UITweens->ToolUpgrade;
    // Read before a tween tints the label, since RaiseLevel turns it white and has to find the way
    // back.
    _levelColor = _level->Color();
    _hide->Subscribe(Bind<&ToolResultController::Close>(this));
    _subscriptions.Hear<UpgradeToolEvents::OnResultShow>(Bind<&ToolResultController::Open>(this));
}

// The new level counts already.
void ToolResultController::Open() {
    SetActiveWithAnimation(_content);
    _screens->SetDefaultFullscreenState(this);
    const ToolLevelContainer& levels = GameConfig::Instance->Tool->ToolLevelContainer;
    // At level 5 the tool of level 4 turns into that of level 5.
    const Ptr<ToolData> next = levels.TryGetToolBy(_toolProgress->Level());
    const Ptr<ToolData> previous = levels.TryGetToolBy(_toolProgress->Level() - 1);
    // The content is already up here, so without one of the tools the screen stays open, with no
    // animation and no sound, until it is closed.
    if (!next || !previous) return;
    Play(*previous, *next);
    _sounds->PlayWorkshopUpgrade();
}

void ToolResultController::Close() {
    // The clean-up is left to the callback, so the tweens are not cut at the press itself.
    SetInactiveWithAnimation(_content, Bind(this, [this] {
                                 Stop();
                                 EventHolder<UpgradeToolEvents::OnResultComplete>::CallEvent({});
                                 _screens->Close(UIType::DefaultFullscreen, this);
                             }));
}

void ToolResultController::Stop() {
    for (const Tween& tween : _tweens) tween.Kill();
    _tweens.clear();
}
// Each tween runs on unscaled time, so a slowed or paused game does not hold it up. The result
// refers into _tweens, for adding an ease or a callback at once; don't keep it, as the next Add
// may move the elements.
Tween& ToolResultController::Add(Tween tween, float delay) {
    tween.SetDelay(delay).SetUnscaled();
    return _tweens.emplace_back(std::move(tween));
}

void ToolResultController::ShowLevel(int level) {
    _level->SetText(Localization::Text("tool.level", "LEVEL {0}", level));
}

void ToolResultController::Play(const ToolData& previous, const ToolData& next) {
    // Tweens of an earlier run would go on overwriting the scales, texts and colours that the
    // calls below reset.
    Stop();
    ShakeIcon(previous, next);
    RaiseLevel(previous, next);
    ShowGain(previous, next);
    PartDamages(previous, next);
    ShowBreakables(next);
}

/// When the new tool takes the place of the old one.
float ToolResultController::Changed() const { return _timing->FadeDuration + _timing->IconInDuration; }
/// When it hangs still.
float ToolResultController::Settled() const { return Changed() + _timing->IconOutDuration; }

// Three phases, each starting where the one before ends. With a FadeDuration of 0.2, an
// IconInDuration of 0.5 and an IconOutDuration of 0.3, they start after 0.2, 0.7 and 1.0 seconds.
// The scale goes from IconInSize to 1, back to IconInSize and to 1 again.
void ToolResultController::ShakeIcon(const ToolData& previous, const ToolData& next) {
    Transform& icon = _icon->Owner().Transform();
    icon.SetLocalScale(Vector3::One * _timing->IconInSize);
    icon.SetLocalRotation(Quaternion::Identity);
    _icon->SetSprite(previous.Icon);
    Add(Tween::PunchRotation(icon, {0, 0, _timing->IconInForce}, _timing->IconInDuration, _timing->IconInRandomness),
        _timing->FadeDuration)
        .SetEase(_timing->IconInCurve);
    // The end of this tween is the moment that Changed gives, and the sprite is swapped there. The
    // callback holds the sprite itself, because the references to the tools are not meant to last
    // beyond Play.
    Add(Tween::Scale(icon, 1, _timing->IconInDuration), _timing->FadeDuration)
        .SetEase(_timing->IconInCurve)
        .OnComplete(Bind(this, [this, sprite = next.Icon] { _icon->SetSprite(sprite); }));
    Add(Tween::PunchRotation(icon, {0, 0, _timing->IconOutForce}, _timing->IconOutDuration, _timing->IconOutRandomness),
        Changed())
        .SetEase(_timing->IconOutCurve);
    Add(Tween::Scale(icon, _timing->IconInSize, _timing->IconOutDuration), Changed())
        .SetEase(_timing->IconOutScaleCurve);
    Add(Tween::Scale(icon, 1, _timing->IconFinalScaleDuration), Settled()).SetEase(_timing->IconFinalScaleCurve);
}

void ToolResultController::RaiseLevel(const ToolData& previous, const ToolData& next) {
    Transform& level = _level->Owner().Transform();
    // An earlier run may have been stopped halfway, so scale and colour are put back before
    // anything is queued.
    level.SetLocalScale(Vector3::One);
    _level->SetColor(_levelColor);
    ShowLevel(previous.Level);
    Add(Tween::Tint(_level, Color::White, _timing->LevelCounterInDuration), Changed())
        .SetEase(_timing->LevelCounterInCurve);
    // The number changes when this scaling ends, just as the label has become white, and the way
    // back to its own colour and size starts at the same time.
    Add(Tween::Scale(level, _timing->LevelCounterInScale, _timing->LevelCounterInDuration), Changed())
        .SetEase(_timing->LevelCounterInCurve)
        .OnComplete(Bind(this, [this, number = next.Level] {
            ShowLevel(number);
            SetActiveWithAnimation(_level);  // it settles out of wrong letters
        }));
    const float shown = Changed() + _timing->LevelCounterInDuration;
    Add(Tween::Tint(_level, _levelColor, _timing->LevelCounterOutDuration), shown)
        .SetEase(_timing->LevelCounterOutCurve);
    Add(Tween::Scale(level, 1, _timing->LevelCounterOutDuration), shown).SetEase(_timing->LevelCounterOutCurve);
}

// The gain stays at +0 until the first scaling ends. From a damage of 12 to one of 15 it then says
// +3, and the second scaling begins.
void ToolResultController::ShowGain(const ToolData& previous, const ToolData& next) {
    Transform& gain = _gain->Owner().Transform();
    gain.SetLocalScale(Vector3::One);
    _gain->SetText("+0");
    Add(Tween::Scale(gain, _timing->DamageChangeScaleInValue, _timing->DamageChangeScaleInDuration), Changed())
        .SetEase(_timing->DamageChangeScaleInEase)
        .OnComplete(Bind(this, [this, more = next.Damage - previous.Damage] { _gain->SetText(Format("+{0}", more)); }));
    Add(Tween::Scale(gain, _timing->DamageChangeScaleOutValue, _timing->DamageChangeScaleOutDuration),
        Changed() + _timing->DamageChangeScaleInDuration)
        .SetEase(_timing->DamageChangeScaleOutEase);
}

/// The new damage comes out of the old one.
void ToolResultController::PartDamages(const ToolData& previous, const ToolData& next) {
    _previousDamage->SetText(std::to_string(previous.Damage));
    _newDamage->SetText(std::to_string(next.Damage));
    RectTransform& before = *RectOf(*_previousDamage);
    RectTransform& after = *RectOf(*_newDamage);
    // Both numbers start on the same spot, with the group of the new one faded out. From Settled
    // on they part by the same distance: with an offset of 40 the new one ends at 40 and the old
    // one at -40.
    before.SetAnchoredPosition(Vector2::Zero);
    after.SetAnchoredPosition(Vector2::Zero);
    after.SetLocalScale(Vector3::One * _timing->UpgradedDamageScale);
    _newDamageGroup->SetAlpha(0);
    Add(Tween::AnchoredMoveX(after, _timing->DamageCounterOffset, _timing->DamageCounterDuration), Settled())
        .SetEase(_timing->DamageCounterCurve);
    Add(Tween::AnchoredMoveX(before, -_timing->DamageCounterOffset, _timing->DamageCounterDuration), Settled())
        .SetEase(_timing->DamageCounterCurve);
    // Fading and shrinking to normal size share a start, DamageFadeDelay after the numbers begin
    // to move.
    Add(Tween::Fade(_newDamageGroup, 1, _timing->DamageCounterDuration), Settled() + _timing->DamageFadeDelay)
        .SetEase(_timing->DamageCounterCurve);
    Add(Tween::Scale(after, 1, _timing->UpgradedDamageDuration), Settled() + _timing->DamageFadeDelay)
        .SetEase(_timing->UpgradedDamageCurve);
}

void ToolResultController::ShowBreakables(const ToolData& next) {
    // A tool that lists no breakable objects gets no headline, though its tweens are queued all
    // the same.
    _headline->Owner().SetActive(!next.BreakableObjects.empty());
    Transform& headline = _headline->Owner().Transform();
    headline.SetLocalScale(Vector3::Zero);
    _headline->SetAlpha(0);
    Add(Tween::Scale(headline, 1, _timing->BreakableScaleDuration), Settled()).SetEase(_timing->BreakableScaleCurve);
    Add(Tween::Fade(_headline, 1, _timing->BreakableScaleDuration), Settled());
    for (size_t i = 0; i < _breakables.size(); ++i) {
        // Switched off before the check, so that entries of an earlier upgrade don't stay. Objects
        // beyond the number of visualizers are not shown.
        _breakables[i]->Owner().SetActive(false);
        if (i >= next.BreakableObjects.size()) continue;
        // The entries come one after another: with a BreakableScaleDelay of 0.1 the third is given
        // Settled plus 0.2 seconds.
        _breakables[i]->Show(*next.BreakableObjects[i],
                             Settled() + _timing->BreakableScaleDelay * static_cast<float>(i));
    }
}

}  // namespace game
