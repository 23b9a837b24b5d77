/*
 * Turns a hit on the hero into a short fade of one image, up to a strength taken from the hit's
 * share and then down to nothing. The time of the last flash decides whether the next hit may
 * flash too.
 */
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/CharacterEvents.h"

namespace game {

/// The screen's edge flashes when the hero was hit, as strongly as that hurt, but not with each of many hits.
class PlayerDamageScreenEffect final : public Component {
public:
    void OnEnable() override {
        // Forgets the last flash, so the first hit after enabling needn't wait out the pause.
        _lastFlash = {};
        _subscriptions.Hear<CharacterEvents::OnDamaged>(Bind<&PlayerDamageScreenEffect::Flash>(this));
    }
    void OnDisable() override {
        _subscriptions.Clear();
        _flash.Kill(true);
    }

private:
    void Flash(const CharacterEvents::OnDamaged& hit) {
        constexpr float FullFrom = 0.15f;  // of her health
        constexpr float Least = 0.2f;
        const float pause = GameConfig::Instance->Character->CharacterDamageReceive.EnemyDamageScreenImpactReloadTime;
        const double now = Clock::Time();
        // A dropped hit leaves _lastFlash alone, so steady hits can't put off the next flash. With
        // a pause of 0.5 s, a flash at 10.0 drops a hit at 10.3 but lets one at 10.5 through.
        if (Clock::TimeScale() <= 0 || (_lastFlash && now - *_lastFlash < pause)) return;
        _lastFlash = now;
        _flash.Kill();
        _effect->Owner().SetActive(true);
        _flash = NewSequence();
        // A share of 0.075 gives 0.075 / 0.15 = 0.5. From 0.15 on it is 1, and a scratch of 0.01
        // is lifted from 0.07 to 0.2, so it can still be seen.
        _flash
            .Append(
                Tween::Fade(_effect, Clamp(hit.Share / FullFrom, Least, 1.f), _appearDuration).SetEase(Ease::OutQuad))
            .Append(Tween::Fade(_effect, 0, _disappearDuration).SetEase(Ease::InQuad));
        _flash.OnComplete(Bind(this, [this] { _effect->Owner().SetActive(false); }));
    }

    Ref<Image> _effect;
    float _appearDuration = 0.08f;
    float _disappearDuration = 0.35f;
    std::optional<double> _lastFlash;
    Sequence _flash;
    Subscriptions _subscriptions;

public:
    REFLECT(PlayerDamageScreenEffect, _effect, _appearDuration, _disappearDuration)
};
REGISTER_TYPE(PlayerDamageScreenEffect);

}  // namespace game
