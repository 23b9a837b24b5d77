/*
 * Keeps the dead units and shows the revive panel of the one closest to the hero. Adding a unit
 * looks at once and starts a loop that looks again after each pause until the list is empty;
 * _isFollowing keeps a second loop from starting beside it.
 */
#include "game/entities/squad/SquadDeathHelper.h"

namespace game {

namespace {
constexpr float PauseBetweenLooks = 0.2f;
}

void SquadDeathHelper::AddUnitToActiveDeadUnits(const Ref<IDeadSquadUnit>& unit) {
    _deadUnits.push_back(unit);
    OfferClosest();
    if (!_isFollowing) FollowClosest().Forget();
}

void SquadDeathHelper::RemoveUnitFromActiveDeadUnits(std::string_view unitId) {
    const auto found =
        std::ranges::find_if(_deadUnits, [&](const auto& unit) { return unit && unit->UnitId() == unitId; });
    if (found == _deadUnits.end()) return;
    if (_closest == *found) _closest = nullptr;
    _deadUnits.erase(found);
}

void SquadDeathHelper::ForgetAll() {
    _deadUnits.clear();
    _closest = nullptr;
}

Task<> SquadDeathHelper::FollowClosest() {
    _isFollowing = true;
    while (!_deadUnits.empty()) {
        co_await Seconds(PauseBetweenLooks);
        OfferClosest();
    }
    _isFollowing = false;
}

void SquadDeathHelper::OfferClosest() {
    // Null entries go first, because the loop below calls each unit.
    std::erase_if(_deadUnits, [](const auto& unit) { return !unit; });
    Ref<IDeadSquadUnit> closest;
    float shortest = std::numeric_limits<float>::infinity();
    for (const Ref<IDeadSquadUnit>& unit : _deadUnits) {
        const float distance = unit->DistanceToHero();
        // The search starts at infinity, so units without a hero to measure to are never chosen,
        // and the present choice stays.
        if (distance >= shortest) continue;
        shortest = distance;
        closest = unit;
    }
    if (!closest || closest == _closest) return;
    if (_closest) _closest->ShowRevivePanel(false);
    _closest = closest;
    _closest->ShowRevivePanel(true);
}

}  // namespace game
