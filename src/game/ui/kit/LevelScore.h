#pragma once

#include "game/ui/toolkit/flights/MotionParams.h"

namespace game {

class EarlyCoinCounter;
class IUIIconMotionService;

/// Ten coins burst out of a place and fly to their counter.
class CoinsAnimator final : public Component {
public:
    void Construct(IUIIconMotionService& flights) { _flights = &flights; }
    /// Calls back once all have landed, or when the scene is left.
    void Animate(const Transform& spawnPlace, Callback onComplete);
    DECLARE_REFLECTION(CoinsAnimator)

private:
    Ref<Transform> _target;
    Ptr<Sprite> _coin;
    float _delayBeforeAnimate = 0;
    RadiusSpawnParams _flight;
    IUIIconMotionService* _flights = nullptr;
};

/// The score of a level: counts up, then pays as many coins. Whoever leaves before they have landed gets them at once.
class UILevelScore : public Component {
public:
    void Construct(EarlyCoinCounter& resourcesController) { _resourcesController = &resourcesController; }

    float Score() const { return _score; }
    void AddScore(float value) { SetScore(_score + value); }
    virtual void SetScore(float value) { _score = value; }
    virtual void ResetScore() { _score = 0; }
    virtual void ResetScoreText() { SetTextScore(0); }
    float TextScore() const { return _textScore; }
    void SetTextScore(float value);
    /// Beginning it anew pays for the one before.
    void AnimateScore(float delay);

    void OnDisable() override { PayOut(); }
    DECLARE_REFLECTION(UILevelScore)

protected:
    virtual Routine ScoreAnimation(float delay);
    virtual bool IsPaid() const { return true; }
    const std::string& ScoreTextFormat() const { return _scoreTextFormat; }

    float _score = 0;

private:
    void PayOut();

    Ref<Label> _scoreText;
    Ref<Transform> _scoreImage;
    std::string _scoreTextFormat = "{0:0.0}";
    float _scoreAnimationTime = 1;
    Optional<CoinsAnimator> _coinsAnimator;
    EarlyCoinCounter* _resourcesController = nullptr;
    float _textScore = 0;
    RoutineHandle _animation;
    bool _isPaymentDue = false;
    int _payments = 0;
};

/// With a bonus by which the score is multiplied. It pays no coins.
class UILevelScoreBonus final : public UILevelScore {
public:
    float Total() const { return _total; }
    void AddBonus(float value) { SetBonus(_bonus + value); }
    void SetBonus(float value);
    void CalculateTotalScore() { _total = _score * _bonus; }
    void SetScore(float value) override;
    void ResetScore() override;
    void ResetScoreText() override;
    void SetTextBonus(float value);
    void SetTextTotal(float value);
    DECLARE_REFLECTION(UILevelScoreBonus, UILevelScore)

protected:
    Routine ScoreAnimation(float delay) override;
    bool IsPaid() const override { return false; }

private:
    Ref<Label> _totalText;
    Ref<Label> _bonusText;
    std::string _bonusTextFormat = "{0:0.0}";
    float _bonusAnimationTime = 0.5f;
    float _totalAnimationTime = 1;
    float _delayBetweenAnimations = 0.3f;
    float _bonus = 0;
    float _total = 0;
    float _textBonus = 0;
    float _textTotal = 0;
};

}  // namespace game
