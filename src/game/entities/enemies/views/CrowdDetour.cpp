/*
 * Gets a walker out of a crowd in two legs. Tick measures how long it has been avoiding others at
 * a crawl, then Begin picks a free side of the target and sends it to a turning point; a filled
 * _side means that this first leg is under way. Init has to come before Tick, which uses the agent
 * unchecked.
 */
#include "game/entities/enemies/views/CrowdDetour.h"

#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/PathAgent.h"
#include "engine/physics/Physics.h"

namespace game {

namespace {
constexpr float Patience = 0.4f;                                // seconds
constexpr float HeldUpShare = 0.3f;                             // of its speed: who is slower gets nowhere
constexpr float LongestWay = 1.5f;                              // seconds out of the crowd
constexpr std::array Sides{60.f, -60.f, 110.f, -110.f, 180.f};  // degrees round the target
}  // namespace

void CrowdDetour::Init(Ref<PathAgent> agent, Ref<AvoidanceAgent> avoidance, LayerMask others) {
    _agent = std::move(agent);
    _avoidance = std::move(avoidance);
    _others = others;
}

void CrowdDetour::Tick(float seconds, float speed, Vector3 target, float reach) {
    if (_side) {
        // Arrival and the end of the time both start the second leg. _side is emptied in the same
        // step, so the next call counts held-up time again.
        if (!_agent->ReachedDestination() && (_timeLeft -= seconds) > 0) return;
        return _agent->SetDestination(*std::exchange(_side, {}));
    }
    const bool isHeldUp = _avoidance && _avoidance->IsAvoiding() && speed < _agent->MaxSpeed() * HeldUpShare;
    _heldUpTime = isHeldUp ? _heldUpTime + seconds : 0;
    if (_heldUpTime < Patience) return;
    // If Begin finds no free side it changes nothing, and the next try comes after another full
    // Patience.
    _heldUpTime = 0;
    Begin(target, reach);
}

void CrowdDetour::Begin(Vector3 target, float reach) {
    const Vector3 way = _agent->Owner().Transform().Position() - target;
    for (const float side : Sides) {
        // With a side of 60 degrees, a reach of 2 and a distance of 3, the place lies 1.8 from the
        // target at 60 degrees, and the first leg leads to 4.8 from it at 24 degrees.
        const Vector3 place = target + Euler({0, side, 0}) * way.Normalized() * (reach * 0.9f);
        if (!IsFree(place)) continue;
        _side = place;
        _timeLeft = LongestWay;
        // First away from the others, and a part of the way round them.
        return _agent->SetDestination(target + Euler({0, side * 0.4f, 0}) * way * 1.6f);
    }
}

bool CrowdDetour::IsFree(Vector3 place) const {
    const Navigation* navigation = Navigation::Current();
    if (navigation && Distance(navigation->NearestWalkable(place).value_or(place), place) > 0.1f) return false;
    const Vector3 middle = place + Vector3::Up * 0.8f;
    // Two are enough to know: if it has one collider itself, a second hit belongs to somebody
    // else.
    std::array<Ref<Collider>, 2> found;  // itself and another one
    const int count = Physics::Current()->OverlapSphere(middle, 0.4f, _others, found);
    return std::all_of(found.begin(), found.begin() + count,
                       [this](const Ref<Collider>& each) { return &each->Owner() == &_agent->Owner(); });
}

}  // namespace game
