/*
 * Drives the quality level of the running game. Construct reads the record and applies the saved
 * level; from then on each tick feeds the sampler, and the resolver turns its average into a step
 * along the ladder. Such steps and the player's own choice both go through ChangeQuality, which
 * applies, saves, measures afresh and reports. Curtains, pauses, lost focus and an inactive game
 * UI stop the measuring, and it starts from zero when they end.
 */
#include "game/device/quality/AdaptivePerformanceController.h"

#include "engine/device/Device.h"
#include "engine/drawing/Quality.h"
#include "game/core/SceneMessages.h"
#include "game/core/Ticks.h"
#include "game/device/quality/GraphicsQualityPredictor.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/UIEvents.h"

namespace game {

DEFINE_REFLECTION(AdaptivePerformanceConfig, NoBase, TargetFps, EmaAlpha, WarmupSeconds, DownRatio, UpRatio,
                  LowestPresetMaxFps, HighestPresetMinFps, SustainDownSeconds, SustainUpSeconds, ChangeCooldown,
                  AllowAutoUpgrade, QualityPresets, ResolutionBundles, MinShortestSidePixels)
REGISTER_TYPE(AdaptivePerformanceConfig);
DEFINE_REFLECTION(AdaptivePerformanceController, NoBase, _config)
REGISTER_TYPE(AdaptivePerformanceController);

void AdaptivePerformanceController::Construct(Services services) {
    _services.emplace(std::move(services));
    // Returning here leaves the optionals below empty and nothing subscribed. That is why the
    // other methods test _record, _ladder or _resolver before they use them.
    if (!_config || _config->QualityPresets.empty()) {
        Log::Error(_config ? "[AdaptivePerformanceController] Config has no quality presets."
                           : "[AdaptivePerformanceController] Config asset is not assigned.",
                   *this);
        return;
    }
    _record.emplace(_services->Saves);
    Log::Info(Format("[AdaptivePerformance] Loaded: AutoQuality={0}, Quality={1}, HasAutoQualityBeenSet={2}",
                     (*_record)->AutoQualitySettings, (*_record)->QualitySettings, (*_record)->HasAutoQualityBeenSet));
    _ladder.emplace(_config->QualityPresets);
    _sampler.emplace(_config->EmaAlpha, _config->WarmupSeconds);
    _resolver.emplace(*_config, *_ladder);
    AdaptivePerformanceSaveData& record = **_record;
    // What was too slow is tried again after a week: something else may have kept the machine busy.
    const DateTime lastStep = DateTime::Parse(record.SavedAtUtc).value_or(DateTime::Max);
    // A date that can't be parsed became DateTime::Max, so the difference is negative and the
    // saved ceiling holds.
    const int ceiling = DateTime::UtcNow() - lastStep > TimeSpan::FromDays(7) ? -1 : record.QualityCeilingSettings;
    _qualityCeilingLevel = ceiling < 0 ? _ladder->MaxLevel() : LevelAtOrBelow(ceiling);
    record.QualityCeilingSettings = _qualityCeilingLevel;
    // Noted before ClassMachine fills in the class, because Initialize has to know it later to
    // class the machine again.
    _isNewMachine = record.DeviceClass < 0;
    if (_isNewMachine) ClassMachine();
    BeginAtSavedLevel();
    // Comes last, since the handlers use the _resolution that BeginAtSavedLevel creates.
    Follow();
}

void AdaptivePerformanceController::Follow() {
    using Self = AdaptivePerformanceController;
    IMessagingService& messages = _services->Messages;
    _subscriptions.Hear<TickData>(messages, Bind<&Self::HandleTick>(this));
    _subscriptions.Hear<SceneUnloadingMessage>(messages, Bind(this, [this] { SetCurtain(true); }));
    // Raising a curtain that is already up does nothing, so it doesn't matter whether an unloading
    // came before.
    _subscriptions.Hear<SceneLoadedMessage>(messages, Bind(this, [this] { SetCurtain(true); }));
    _subscriptions.Hear<OnFadeHidedMessage>(messages, Bind(this, [this] { SetCurtain(false); }));
    _subscriptions.Hear<InGameUIStateChangedMessage>(
        messages, Bind(this, [this](const InGameUIStateChangedMessage& change) { SetRecording(change.IsActive); }));
    _subscriptions.Add(_services->Window.OnChanged,
                       Bind(this, [this] { _resolution->ApplyForQualityLevel(CurrentQualityLevel()); }));
}

void AdaptivePerformanceController::Initialize() {
    // The exchange lets this run once, and only for a machine that had no class in its record.
    if (!std::exchange(_isNewMachine, false)) return;
    ClassMachine();
    AdaptivePerformanceSaveData& record = **_record;
    Log::Info(Format("[AdaptivePerformanceController] Device class: {0}, Quality level set: {1} ({2})",
                     record.DeviceClass, record.QualitySettings,
                     _services->EngineQuality.Name(record.QualitySettings)));
    // Set only after ClassMachine, which would otherwise keep the first guess as the level in
    // force.
    record.HasAutoQualityBeenSet = true;
    if (_services->Machine.Api() != GraphicsApi::None) _record->Save();  // without a window nothing is known of it
    BeginAtSavedLevel();
}

void AdaptivePerformanceController::ClassMachine() {
    const auto* remote = _services->Remote ? &*_services->Remote : nullptr;
    AdaptivePerformanceSaveData& record = **_record;
    record.DeviceClass = LevelAtOrBelow(GraphicsQualityPredictor::EvaluateQuality(_services->Machine, remote));
    // Once a level has been set, only the class changes here.
    if (!record.HasAutoQualityBeenSet) record.QualitySettings = record.DeviceClass;
}

void AdaptivePerformanceController::BeginAtSavedLevel() {
    _resolution.emplace(*_config, (*_record)->DeviceClass, _services->Window);
    // With 3 saved and a ceiling of 2 the game starts at 2. ApplyPreset alone neither saves nor
    // raises the event, unlike ChangeQuality.
    ApplyPreset(FallbackIndex(std::min((*_record)->QualitySettings, _qualityCeilingLevel)), true);
}

int AdaptivePerformanceController::EffectiveTargetFps() const {
    const Fraction rate = _services->Window.RefreshRate();
    const int hertz = rate.Denominator > 0 ? RoundToInt(static_cast<double>(rate.Numerator) / rate.Denominator) : 0;
    // A display at 59940/1000 rounds to 60, and an unknown rate counts as 60. The lower value
    // wins: a game held to 30 Hz would look too slow forever against a target of 60.
    return std::min(hertz < 1 ? 60 : hertz, _config->TargetFps);
}

int AdaptivePerformanceController::FallbackIndex(int level) const {
    const int index = _ladder->GetClosestAtOrBelow(level);
    // Without a rung at or below the level this takes the third one, or the last of a shorter
    // ladder.
    return index < 0 ? std::min(_ladder->Count() - 1, 2) : index;
}

int AdaptivePerformanceController::LevelAtOrBelow(int level) const {
    // Unlike FallbackIndex, this falls back to the first rung, and it returns a quality level, not
    // an index.
    return (*_ladder)[std::max(_ladder->GetClosestAtOrBelow(level), 0)].QualityLevel;
}

int AdaptivePerformanceController::CurrentQualityLevel() const {
    return _ladder ? (*_ladder)[_curPresetIndex].QualityLevel : _services->EngineQuality.Level();
}

void AdaptivePerformanceController::HandleTick(const TickData& tick) {
    // A single hitch of 2 seconds counts as 0.1, that is as 10 pictures a second and not as half a
    // one.
    const float seconds = std::min(tick.UnscaledDelta, 0.1f);
    // The sampler divides by the seconds, so zero must not get through.
    if (!IsRecording() || !IsAutoQuality() || seconds <= 0) return;
    _sampler->Tick(seconds);
    if (!_sampler->IsWarm()) return;
    _resolver->SetTargetFps(EffectiveTargetFps());  // the window may be on another display by now
    const std::optional<int> next =
        _resolver->Evaluate(_sampler->Fps(), seconds, _curPresetIndex, _qualityCeilingLevel);
    if (!next) return;
    // Has to happen before ChangeQuality, which writes the ceiling to the record.
    if (*next < _curPresetIndex) _qualityCeilingLevel = (*_ladder)[*next].QualityLevel;  // what was too slow stays out
    ChangeQuality(*next, false);
}

void AdaptivePerformanceController::ApplyPreset(int index, bool appliesExpensive) {
    // Set first, because CurrentQualityLevel reads it in the next two lines.
    _curPresetIndex = index;
    _services->EngineQuality.Set(CurrentQualityLevel(), appliesExpensive);
    _resolution->ApplyForQualityLevel(CurrentQualityLevel());
}

void AdaptivePerformanceController::ChangeQuality(int index, bool appliesExpensive) {
    ApplyPreset(index, appliesExpensive);
    (*_record)->QualitySettings = CurrentQualityLevel();
    (*_record)->QualityCeilingSettings = _qualityCeilingLevel;
    _record->Save();
    // The average still describes the old level and would judge the new one by it.
    ResetSampling();
    OnQualityChangeEvent(CurrentQualityLevel());
}

void AdaptivePerformanceController::SetAutoQuality(bool isAuto) {
    if (!_record) return;
    (*_record)->AutoQualitySettings = isAuto;
    _record->Save();
    if (isAuto) ResetSampling();
}

void AdaptivePerformanceController::SetQualityLevelSettings(int qualityLevel) {
    const int index = _ladder ? _ladder->IndexOfLevel(qualityLevel) : -1;
    if (index < 0 || index == _curPresetIndex) return;
    // The player's choice lifts the ceiling; otherwise BeginAtSavedLevel would cut a higher level
    // down again at the next start.
    _qualityCeilingLevel = _ladder->MaxLevel();
    ChangeQuality(index, true);
}

void AdaptivePerformanceController::SetRecording(bool isRecording) {
    // Only the change from off to on resets; a repeated true lets the average run on.
    if (std::exchange(_isPlayed, isRecording) != isRecording && isRecording) ResetSampling();
}

void AdaptivePerformanceController::SetCurtain(bool isUp) {
    if (std::exchange(_isBehindCurtain, isUp) && !isUp) ResetSampling();
}

void AdaptivePerformanceController::ResetSampling() {
    // The sampler is created just before the resolver, so this one test covers both.
    if (!_resolver) return;
    _resolver->Reset();
    _sampler->Reset();
}

void AdaptivePerformanceController::OnPause(bool isPaused) {
    _isPaused = isPaused;
    HandleReturn();
}
void AdaptivePerformanceController::OnFocus(bool hasFocus) {
    _hasFocus = hasFocus;
    HandleReturn();
}
void AdaptivePerformanceController::HandleReturn() {
    // Pause and focus are reported separately, so the first of the two to return may find the
    // other still missing and does nothing. The cooldown applies only here, not after curtains.
    if (!_resolver || !IsHere()) return;
    ResetSampling();
    _resolver->ForceCooldown();
}

}  // namespace game
