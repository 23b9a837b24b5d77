#pragma once

#include "game/device/quality/FpsEmaSampler.h"
#include "game/device/quality/QualityAdaptationResolver.h"
#include "game/device/quality/ResolutionScaleApplier.h"
#include "game/save/SavedRecord.h"

namespace game {

class IAdaptivePerformanceRemoteProvider;

struct AdaptivePerformanceSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "AdaptivePerformanceController";

    AdaptivePerformanceSaveData() { Version = 2; }
    bool AutoQualitySettings = true;
    int QualitySettings = 2;          // in force
    int QualityCeilingSettings = -1;  // the game doesn't climb above it by itself; -1: the ladder's top
    bool HasAutoQualityBeenSet = false;
    int DeviceClass = -1;  // as a quality level; -1: not classed yet
    REFLECT_DERIVED(AdaptivePerformanceSaveData, RootSaveData, AutoQualitySettings, QualitySettings,
                    QualityCeilingSettings, HasAutoQualityBeenSet, DeviceClass)
};

/// Fits the picture to the machine: guesses at the first start how much it can draw, then measures while the hero
/// plays, and steps down or up until the game runs well. The player may choose instead.
class AdaptivePerformanceController final : public Component {
public:
    struct Services : Dependencies {
        IMessagingService& Messages;
        ISaveService& Saves;
        Quality& EngineQuality;
        Screen& Window;
        Device& Machine;
        Optional<IAdaptivePerformanceRemoteProvider> Remote;
    };
    void Construct(Services services);
    /// Once the tuning from afar is there: it may class a new machine otherwise than the first guess.
    void Initialize();

    /// Every change of quality, but for the start.
    Event<int> OnQualityChangeEvent;

    bool IsAutoQuality() const { return _record && (*_record)->AutoQualitySettings; }
    int CurrentQualityLevel() const;
    void SetAutoQuality(bool isAuto);
    /// The player's choice. A level that the ladder lacks changes nothing.
    void SetQualityLevelSettings(int qualityLevel);
    /// Only what is played counts: neither curtains nor windows.
    void SetRecording(bool isRecording);

    void OnPause(bool isPaused) override;
    /// Systems slow down what another window covers.
    void OnFocus(bool hasFocus) override;

private:
    void Follow();
    void ClassMachine();
    void BeginAtSavedLevel();
    int EffectiveTargetFps() const;
    int FallbackIndex(int level) const;
    int LevelAtOrBelow(int level) const;
    void SetCurtain(bool isUp);
    bool IsRecording() const { return _isPlayed && !_isBehindCurtain && IsHere(); }
    bool IsHere() const { return !_isPaused && _hasFocus; }
    void HandleTick(const TickData& tick);
    void ResetSampling();
    void HandleReturn();
    void ApplyPreset(int index, bool appliesExpensive);
    void ChangeQuality(int index, bool appliesExpensive);

    Ptr<AdaptivePerformanceConfig> _config;
    std::optional<Services> _services;
    mutable std::optional<SavedRecord<AdaptivePerformanceSaveData>> _record;
    std::optional<QualityPresetLadder> _ladder;
    std::optional<FpsEmaSampler> _sampler;
    std::optional<QualityAdaptationResolver> _resolver;
    std::optional<ResolutionScaleApplier> _resolution;
    Subscriptions _subscriptions;
    int _curPresetIndex = 0;
    int _qualityCeilingLevel = 0;
    bool _isPlayed = false;
    bool _isBehindCurtain = false;
    bool _isPaused = false;
    bool _hasFocus = true;
    bool _isNewMachine = false;

    DECLARE_REFLECTION(AdaptivePerformanceController)
};

}  // namespace game
