#pragma once

// What tells how far somebody is in a game of levels.

namespace game {

class StarsUI final : public Component {
public:
    void SetCount(int count);
    DECLARE_REFLECTION(StarsUI)

private:
    std::vector<Ref<Image>> _stars;
    Ptr<Sprite> _starIcon;
    Ptr<Sprite> _starBackgroundIcon;
};

struct Stage {
    Ref<::engine::Image> Image;
    Ptr<Sprite> InactiveSprite;
    Ptr<Sprite> InProgressSprite;
    Ptr<Sprite> DoneSprite;
    DECLARE_REFLECTION(Stage)
};

class StageProgress final : public Component {
public:
    /// The first one is under way.
    void ResetStages();
    /// Counted from 1. Nothing for a stage that isn't there.
    void EndStage(int stage);
    DECLARE_REFLECTION(StageProgress)

private:
    std::vector<Stage> _stages;
};

/// The icon of a level: it breathes while that is played.
class LevelInProgressBarUI final : public Component {
public:
    void SetActive();
    void SetInactive();
    void SetCompleted();
    void PulseStart();
    void PulseStop();
    void OnWake() override;
    DECLARE_REFLECTION(LevelInProgressBarUI)

private:
    Ref<Image> _icon;
    Ptr<Sprite> _activeSprite;
    Ptr<Sprite> _inactiveSprite;
    Ptr<Sprite> _completedSprite;
    float _pulseDuration = 0.5f;
    float _minPulseAlpha = 0.6f;
    float _maxPulseAlpha = 1;
    float _minPulseScale = 0.9f;
    float _maxPulseScale = 1.1f;
    Ease _pulseEase = Ease::InOutCirc;
    Tween _pulseTween;
    Tween _scaleTween;
    Vector3 _startScale = Vector3::One;
};

}  // namespace game
