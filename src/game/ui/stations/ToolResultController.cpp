#include "game/ui/stations/ToolResultController.h"

#include "game/audio/SoundHandler.h"
#include "game/base/loot/LootableData.h"
#include "game/base/stations/IToolProgressService.h"
#include "game/base/stations/ToolConfig.h"
#include "game/base/stations/ToolData.h"
#include "game/base/stations/UpgradeToolEvents.h"
#include "game/core/GameConfig.h"
#include "game/localization/LocalizationService.h"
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
    _hide->Subscribe(Bind<&ToolResultController::Close>(this));
    _subscriptions.Hear<UpgradeToolEvents::OnResultShow>(Bind<&ToolResultController::Open>(this));
}

// The new level counts already.
void ToolResultController::Open() {
    SetActiveWithAnimation(_content);
    _screens->SetDefaultFullscreenState();
    const ToolLevelContainer& levels = GameConfig::Instance->Tool->ToolLevelContainer;
    const Ptr<ToolData> next = levels.TryGetToolBy(_toolProgress->Level());
    const Ptr<ToolData> previous = levels.TryGetToolBy(_toolProgress->Level() - 1);
    if (!next || !previous) return;
    Play(*previous, *next);
    _sounds->PlayWorkshopUpgrade();
}

void ToolResultController::Close() {
    SetInactiveWithAnimation(_content, Bind(this, [this] {
                                 Stop();
                                 EventHolder<UpgradeToolEvents::OnResultComplete>::CallEvent({});
                                 _screens->SetInGameState();
                             }));
}

void ToolResultController::Stop() {
    for (const Tween& tween : _tweens) tween.Kill();
    _tweens.clear();
}
Tween& ToolResultController::Add(Tween tween, float delay) {
    tween.SetDelay(delay).SetUnscaled();
    return _tweens.emplace_back(std::move(tween));
}

void ToolResultController::ShowLevel(int level) {
    _level->SetText(Localization::Text("tool.level", "LEVEL {0}", level));
}

void ToolResultController::Play(const ToolData& previous, const ToolData& next) {
    const ToolUpgradeBlock& timing = GameConfig::Instance->UITweens->ToolUpgrade;
    const float changed = timing.FadeDuration + timing.IconInDuration;
    const float settled = changed + timing.IconOutDuration;
    Stop();

    // The old tool shakes, and turns into the new one.
    Transform& icon = _icon->Owner().Transform();
    icon.SetLocalScale(Vector3::One * timing.IconInSize);
    icon.SetLocalRotation(Quaternion::Identity);
    _icon->SetSprite(previous.Icon);
    Add(Tween::PunchRotation(icon, {0, 0, timing.IconInForce}, timing.IconInDuration, timing.IconInRandomness),
        timing.FadeDuration)
        .SetEase(timing.IconInCurve);
    Add(Tween::Scale(icon, 1, timing.IconInDuration), timing.FadeDuration)
        .SetEase(timing.IconInCurve)
        .OnComplete(Bind(this, [this, sprite = next.Icon] { _icon->SetSprite(sprite); }));
    Add(Tween::PunchRotation(icon, {0, 0, timing.IconOutForce}, timing.IconOutDuration, timing.IconOutRandomness),
        changed)
        .SetEase(timing.IconOutCurve);
    Add(Tween::Scale(icon, timing.IconInSize, timing.IconOutDuration), changed).SetEase(timing.IconOutScaleCurve);
    Add(Tween::Scale(icon, 1, timing.IconFinalScaleDuration), settled).SetEase(timing.IconFinalScaleCurve);

    // The level
    Transform& level = _level->Owner().Transform();
    level.SetLocalScale(Vector3::One);
    ShowLevel(previous.Level);
    Add(Tween::Scale(level, timing.LevelCounterInScale, timing.LevelCounterInDuration), changed)
        .SetEase(timing.LevelCounterInCurve)
        .OnComplete(Bind(this, [this, number = next.Level] { ShowLevel(number); }));
    Add(Tween::Scale(level, 1, timing.LevelCounterOutDuration), changed + timing.LevelCounterInDuration)
        .SetEase(timing.LevelCounterOutCurve);

    // The damage that is gained
    Transform& gain = _gain->Owner().Transform();
    gain.SetLocalScale(Vector3::One);
    _gain->SetText("+0");
    Add(Tween::Scale(gain, timing.DamageChangeScaleInValue, timing.DamageChangeScaleInDuration), changed)
        .SetEase(timing.DamageChangeScaleInEase)
        .OnComplete(Bind(this, [this, more = next.Damage - previous.Damage] { _gain->SetText(Format("+{0}", more)); }));
    Add(Tween::Scale(gain, timing.DamageChangeScaleOutValue, timing.DamageChangeScaleOutDuration),
        changed + timing.DamageChangeScaleInDuration)
        .SetEase(timing.DamageChangeScaleOutEase);

    // The new damage parts from the old one.
    _previousDamage->SetText(std::to_string(previous.Damage));
    _newDamage->SetText(std::to_string(next.Damage));
    RectTransform& before = *RectOf(*_previousDamage);
    RectTransform& after = *RectOf(*_newDamage);
    before.SetAnchoredPosition(Vector2::Zero);
    after.SetAnchoredPosition(Vector2::Zero);
    after.SetLocalScale(Vector3::One * timing.UpgradedDamageScale);
    _newDamageGroup->SetAlpha(0);
    Add(Tween::AnchoredMoveX(after, timing.DamageCounterOffset, timing.DamageCounterDuration), settled)
        .SetEase(timing.DamageCounterCurve);
    Add(Tween::AnchoredMoveX(before, -timing.DamageCounterOffset, timing.DamageCounterDuration), settled)
        .SetEase(timing.DamageCounterCurve);
    Add(Tween::Fade(_newDamageGroup, 1, timing.DamageCounterDuration), settled + timing.DamageFadeDelay)
        .SetEase(timing.DamageCounterCurve);
    Add(Tween::Scale(after, 1, timing.UpgradedDamageDuration), settled + timing.DamageFadeDelay)
        .SetEase(timing.UpgradedDamageCurve);

    // What it breaks
    _headline->SetLocalScale(Vector3::Zero);
    Add(Tween::Scale(_headline, 1, timing.BreakableScaleDuration), settled).SetEase(timing.BreakableScaleCurve);
    for (size_t i = 0; i < _breakables.size(); ++i) {
        _breakables[i]->Owner().SetActive(false);
        if (i >= next.BreakableObjects.size()) continue;
        _breakables[i]->Show(*next.BreakableObjects[i], settled + timing.BreakableScaleDelay * static_cast<float>(i));
    }
}

}  // namespace game
