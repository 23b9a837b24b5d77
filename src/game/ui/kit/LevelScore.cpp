/*
 * Counts scores up on labels and turns the plain score into coins. AnimateScore marks a payment as
 * due and starts a routine; when the count is done, coins fly, and their landing calls PayOut.
 * PayOut clears the mark, so landing, disabling and starting anew can't pay the same animation
 * twice. The bonus variant shares the entry point but replaces the routine and pays nothing.
 */
#include "game/ui/kit/LevelScore.h"

#include "game/economy/resources/EarlyCoinCounter.h"
#include "game/ui/toolkit/flights/IconMotions.h"

namespace game {

DEFINE_REFLECTION(CoinsAnimator, NoBase, _target, _coin, _delayBeforeAnimate, _flight)
REGISTER_TYPE(CoinsAnimator);
DEFINE_REFLECTION(UILevelScore, NoBase, _scoreText, _scoreImage, _scoreTextFormat, _scoreAnimationTime, _coinsAnimator)
REGISTER_TYPE(UILevelScore);
DEFINE_REFLECTION(UILevelScoreBonus, UILevelScore, _totalText, _bonusText, _bonusTextFormat, _bonusAnimationTime,
                  _totalAnimationTime, _delayBetweenAnimations)
REGISTER_TYPE(UILevelScoreBonus);

void CoinsAnimator::Animate(const Transform& spawnPlace, Callback onComplete) {
    constexpr int Count = 10;
    constexpr float BetweenTwo = 1 / 60.f;
    std::vector<std::unique_ptr<IIconMotion>> coins;
    for (int i = 1; i <= Count; ++i) {
        // The coins leave one after another: the first waits 1/60 second beyond the set delay, the
        // tenth 10/60.
        const float delay = _delayBeforeAnimate + BetweenTwo * static_cast<float>(i);
        coins.push_back(std::make_unique<CanvasRadiusMotion>(spawnPlace, *_target, delay, _flight));
    }
    _flights->PlayBatch(_coin, coins, std::move(onComplete));
}

void UILevelScore::SetTextScore(float value) {
    _textScore = value;
    _scoreText->SetText(Format(_scoreTextFormat, value));
}

void UILevelScore::AnimateScore(float delay) {
    StopRoutine(_animation);
    // Settles the earlier animation while _score still holds its value. A caller with a new score
    // must therefore set it after this call, as the routine reads _score only once the delay is
    // over.
    PayOut();
    _isPaymentDue = IsPaid();
    _animation = StartRoutine(ScoreAnimation(delay));
}

Routine UILevelScore::ScoreAnimation(float delay) {
    ResetScoreText();
    co_await Seconds(delay);
    co_await Tween::Value(_textScore, _score, _scoreAnimationTime, Bind<&UILevelScore::SetTextScore>(this));
    // Coins of an earlier animation may still be in the air when a new one begins. PayOut has
    // raised _payments by then, say from 0 to 1, so their landing no longer matches and can't pay
    // the new score early.
    const auto land = [this, payment = _payments] {
        if (payment == _payments) PayOut();
    };
    _coinsAnimator ? _coinsAnimator->Animate(*_scoreImage, Bind(this, land)) : land();
}

void UILevelScore::PayOut() {
    if (!std::exchange(_isPaymentDue, false)) return;
    ++_payments;
    // Fractions are dropped: a score of 12.9 pays 12 coins.
    _resourcesController->SetCoins(_resourcesController->Coins() + TruncateToInt(_score));
}

void UILevelScoreBonus::SetBonus(float value) {
    _bonus = value;
    // The total is worked out after either setter, so their order doesn't matter: a score of 50
    // and a bonus of 1.5 give 75. A bonus of 0 gives 0.
    CalculateTotalScore();
}
void UILevelScoreBonus::SetScore(float value) {
    UILevelScore::SetScore(value);
    CalculateTotalScore();
}
void UILevelScoreBonus::ResetScore() { _score = _bonus = _total = 0; }
void UILevelScoreBonus::ResetScoreText() {
    UILevelScore::ResetScoreText();
    SetTextBonus(0);
    SetTextTotal(0);
}
void UILevelScoreBonus::SetTextBonus(float value) {
    _textBonus = value;
    _bonusText->SetText(Format(_bonusTextFormat, value));
}
void UILevelScoreBonus::SetTextTotal(float value) {
    _textTotal = value;
    _totalText->SetText(Format(ScoreTextFormat(), value));
}

// Goes on from the values on the labels and leaves the score label alone; ResetScoreText makes it
// count from zero. The delay passed in isn't used. With the defaults it takes 0.3 + 0.5 + 0.3 + 1
// = 2.1 seconds.
Routine UILevelScoreBonus::ScoreAnimation(float) {
    co_await Seconds(_delayBetweenAnimations);
    co_await Tween::Value(_textBonus, _bonus, _bonusAnimationTime, Bind<&UILevelScoreBonus::SetTextBonus>(this));
    co_await Seconds(_delayBetweenAnimations);
    co_await Tween::Value(_textTotal, _total, _totalAnimationTime, Bind<&UILevelScoreBonus::SetTextTotal>(this));
}

}  // namespace game
