/*
 * Keeps the health of a large thing and passes hits, death and revival on to its visuals. Before
 * Init and after Dispose, changes do nothing and the getters read 0, yet IsDead is false.
 */
#include "game/raids/ObstacleHpHandler.h"

#include "game/audio/SoundHandler.h"
#include "game/economy/stats/StatsController.h"
#include "game/entities/weapons/DamageTextController.h"

namespace game {

void ObstacleHpHandler::Init(StatsController& stats, Ref<DamageTextController> damageTexts, Ref<SoundHandler> sounds) {
    _hp = New<StatValue>(stats.GetStat(StatID::Health));
    // Death is shown by the stat's own event, so LoseAll needs no call to the visuals.
    _hp->OnMinReached.Add(Bind<&ObstacleVisualHandler::ShowDeath>(&_visual));
    _visual.Init(_alwaysShowHpBar, std::move(damageTexts), std::move(sounds));
}

void ObstacleHpHandler::ApplyDamage(int damage) {
    if (!_hp) return;
    _hp->Subtract(static_cast<float>(damage));
    _visual.ShowHit(damage, CurrentHp(), MaxHp());
}

void ObstacleHpHandler::LoseAll() {
    if (_hp) _hp->Subtract(_hp->Current());
}

void ObstacleHpHandler::Revive() {
    if (!_hp) return;
    _hp->Restore();
    _visual.ShowRevival(CurrentHp(), MaxHp());
}

void ObstacleHpHandler::Dispose() {
    if (_hp) _hp->Dispose();
    _hp = nullptr;
}

}  // namespace game
