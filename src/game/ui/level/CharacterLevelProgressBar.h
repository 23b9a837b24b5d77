#pragma once

namespace game {

class ICharacterLevelSystem;

/// How far it is to the next level. It fills as experience comes, stands full while the player chooses, and begins anew
/// with what was left over.
class CharacterLevelProgressBar final : public Component {
public:
    void Construct(ICharacterLevelSystem& levels) { _levels = &levels; }

    void OnEnable() override;
    void OnDisable() override;
    DECLARE_REFLECTION(CharacterLevelProgressBar)

private:
    void ShowNow();
    void HandleExperience(int current, int target);
    void HandleNextLevel();
    /// The preview runs ahead, and the bar follows.
    void FillTo(float amount, const Callback& onComplete = {});
    void ShowLevel(bool isBouncing);
    float Amount() const;
    /// A light that runs along the bar now and then.
    void Shine();

    Ref<CanvasGroup> _group;
    Ref<Image> _general;
    Ref<Image> _preview;
    Ref<Label> _levelCounter;
    Ref<Image> _flick;
    float _flickWay = 200;  // from where it stands
    float _flickAlpha = 0.6f;
    // Seconds
    float _flickDuration = 0.9f;
    float _flickLoopDelay = 5;
    float _generalProgressDelay = 0.25f;
    float _updateDuration = 0.35f;
    float _nextLevelDelay = 1;

    ICharacterLevelSystem* _levels = nullptr;
    Subscriptions _subscriptions;
    Sequence _fill;
    Sequence _shine;
    Tween _bounce;
    int _shownLevel = 0;
    bool _isChoosing = false;  // or the new level is being shown
};

/// The experience of the last moments: "+9 XP".
class ExperienceCountVisualizer final : public Component {
public:
    void Construct(ICharacterLevelSystem& levels) { _levels = &levels; }

    void OnWake() override;
    DECLARE_REFLECTION(ExperienceCountVisualizer)

private:
    void Add(int experience);

    Ref<SceneObject> _counterParent;
    Ref<Label> _experienceCounter;
    float _lifeTimeDuration = 1.6f;  // seconds without more

    ICharacterLevelSystem* _levels = nullptr;
    Subscriptions _subscriptions;
    int _addedExperienceSum = 0;
    Tween _hiding;
    Tween _punch;
};

}  // namespace game
