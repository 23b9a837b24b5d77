/*
 * Steers the hero through a fight with a thumb on the screen. Each call of Act looks for living
 * enemies nearby, rates standing still and sixteen directions by the harm they would bring, moves
 * the thumb towards the best and lets the game run for a moment. The thumb stays down between
 * calls and is lifted when there is nothing to fight or she can't be steered.
 */
#include "support/Mover.h"

#include "engine/interface/pointer/PointerRaycaster.h"
#include "game/core/InputEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"

namespace game {

namespace {
float Square(float value) { return value * value; }
}  // namespace

bool Mover::Act() {
    constexpr float Near = 9;
    constexpr double Thought = 0.35;
    if (!HeroControl::IsFree() || Clock::TimeScale() == 0 || _visit.Hero().IsDead()) return LetGo();
    Enemies enemies = FindAll<DefaultEnemyController>();
    const Vector3 here = _visit.Hero().GetPosition();
    std::erase_if(enemies, [&](const auto& enemy) {
        return enemy->IsDead() || HorizontalDistance(enemy->GetPosition(), here) > Near;
    });
    if (enemies.empty()) return LetGo();
    const float slip = Random::Shared().Range(-20.f, 20.f);  // a thumb isn't exact
    Steer(Euler(0, slip, 0) * BestWay(enemies));
    _visit.Play(Thought);
    return true;
}

Vector3 Mover::BestWay(const Enemies& enemies) const {
    constexpr int Ways = 16;
    Vector3 best;
    // Standing still is the first candidate, and a way has to be strictly better to replace it.
    float least = Harm(Vector3::Zero, enemies);
    for (int i = 0; i < Ways; ++i) {
        const Vector3 way = Euler(0, 360.f * static_cast<float>(i) / Ways, 0) * Vector3::Forward;
        const float harm = Harm(way, enemies);
        if (harm >= least) continue;
        least = harm;
        best = way;
    }
    return best;
}

// Lower is better, and it can fall below zero. Needs at least one enemy, or the distance to the
// nearest would stay at its huge start value.
float Mover::Harm(Vector3 way, const Enemies& enemies) const {
    constexpr float Step = 2.1f;  // as far as she gets in half a second
    constexpr float GunRange = 6;
    constexpr float Leash = 5;
    const Vector3 here = _visit.Hero().GetPosition();
    const Vector3 end = here + way * Step;
    const std::optional<Vector3> ground = Navigation::Current()->NearestWalkable(end);
    // Outweighs the usual sums, so walls and edges are avoided.
    if (!ground || HorizontalDistance(*ground, end) > 0.3f) return 1000;
    float harm = 0;
    float nearest = std::numeric_limits<float>::max();
    for (const Ref<DefaultEnemyController>& enemy : enemies) {
        const EnemyData& data = *enemy->Data();
        const Vector3 place = enemy->GetPosition() + enemy->GetAimVelocity() * 0.4f;
        const float distance = HorizontalDistance(place, end);
        nearest = std::min(nearest, distance);
        if (data.IsRangeWeapon) {
            const Vector3 line = ProjectOnPlane(here - place, Vector3::Up).Normalized();
            // A step along the line of fire costs the full 1.5, like standing still; one straight
            // across it costs nothing.
            harm += way == Vector3::Zero ? 1.5f : 1.5f * std::abs(Dot(line, way));  // shots come along it
        }
        const float reach = data.IsRangeWeapon ? 1.5f : data.MeleeWeaponRadius + 1.8f;
        // With a reach of 2.8 and an enemy 1.8 from the end of the step, this adds 1 * 1 * 2 = 2.
        // The next line rates the middle of the step, so that she doesn't run through somebody.
        harm += Square(std::max(0.f, reach - distance)) * 2;
        harm += Square(std::max(0.f, reach - HorizontalDistance(place, here + way * (Step / 2))));
    }
    harm += std::max(0.f, nearest - GunRange) * 0.5f + std::max(0.f, HorizontalDistance(end, _home) - Leash) * 0.35f;
    return harm - Dot(way, _last) * 0.3f;  // she doesn't dither
}

void Mover::Steer(Vector3 way) {
    const Vector2 screen = Vector2(_visit.Get<Screen>().Size());
    if (!_hand) {
        _thumb = screen * 0.27f;
        // Something of the interface lies there and would take the press, so she uses the middle
        // of the width.
        if (PointerRaycaster::Hit(_thumb)) _thumb.X = screen.X / 2;
        _hand.emplace(_visit.Hand()).Press(_thumb);
        _visit.Play(0.04);
    }
    // Measured from where the thumb went down, so a zero way brings it back there and she stands.
    _hand->Move(_thumb + Vector2{way.X, way.Z} * screen.Y * 0.2f);
    _last = way;
}

// Returns false in any case, so that Act can pass it on as its own answer.
bool Mover::LetGo() {
    if (!_hand) return false;
    _hand->Release(_thumb);
    _hand.reset();
    _visit.Play(0.04);
    return false;
}

}  // namespace game
