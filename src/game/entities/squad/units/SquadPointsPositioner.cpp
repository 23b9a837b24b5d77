/*
 * Computes where each slot of the crew should be around the hero and lets the slot's transform
 * glide there on every tick. FindTargets first picks a walkable spot for each slot, then KeepApart
 * pushes apart those that came out too close. PlaceSlots moves the stored _places towards these
 * targets, so the transforms never feed back into the reckoning.
 */
#include "game/entities/squad/units/SquadPointsPositioner.h"

#include "engine/navigation/Navigation.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/views/PathPredictorCharacterView.h"
#include "game/entities/squad/SquadsConfig.h"

namespace game {

DEFINE_REFLECTION(SlotOffset, NoBase, Angle, Radius)
DEFINE_REFLECTION(SquadPointsPositioner, NoBase, _slots, _formation, _baseLerpSpeed, _lerpSpeedStepPerSlot,
                  _navmeshSnapRadius, _minSlotSeparation)
REGISTER_TYPE(SquadPointsPositioner);

void SquadPointsPositioner::OnEnable() {
    _places.resize(_slots.size());
    // A whole second makes every slot's Lerp factor at least 1, meant as a full step, so that the
    // slots start at their targets instead of gliding in from old places.
    PlaceSlots(1);
    _subscriptions.Hear<TickData>(*_messagingService, Bind<&SquadPointsPositioner::OnTick>(this));
}

void SquadPointsPositioner::OnTick(const TickData& tick) { PlaceSlots(tick.Delta); }

void SquadPointsPositioner::PlaceSlots(float seconds) {
    FindTargets();
    for (size_t slot = 0; slot < _slots.size(); ++slot) {
        // By default slot 0 gets 12, slot 1 gets 10.5 and slot 5 gets 4.5. From slot 8 on the
        // difference is zero or less, and without the lower bound such a slot would stand still or
        // move away.
        const float speed = std::max(1.f, _baseLerpSpeed - _lerpSpeedStepPerSlot * static_cast<float>(slot));
        _places[slot] = Lerp(_places[slot], _targets[slot], speed * seconds);
        if (_slots[slot]) _slots[slot]->SetPosition(_places[slot]);
    }
}

void SquadPointsPositioner::FindTargets() {
    _targets.resize(_slots.size());
    for (size_t slot = 0; slot < _slots.size(); ++slot) _targets[slot] = TargetOf(slot);
    KeepApart();
}

Vector3 SquadPointsPositioner::TargetOf(size_t slot) const {
    const Vector3 hero = Owner().Transform().Position();
    // Slots beyond the formation gather at the hero and are spread by KeepApart.
    if (slot >= _formation.size()) return hero;
    constexpr float Turns[] = {0, 30, -30, 90, -90, 150, -150};  // then between the places of others
    const float room = GameConfig::Instance->SquadsConfig->General.HeroRoom;
    const Navigation* navigation = Navigation::Current();
    // The first turn that fits wins: a slot at 60 degrees tries 60, 90, 30, 150, -30, 210 and -90.
    for (const float turn : Turns) {
        const Vector3 way = RotateAboutUp(Vector3::Forward, _formation[slot].Angle + turn);
        const Vector3 place = hero + way * _formation[slot].Radius;
        if (!navigation || !navigation->IsActive()) return place;
        const std::optional<Vector3> walkable = navigation->NearestWalkable(place, Closeness::FromAbove);
        // The walkable point must lie near the wished place, leave the hero her room and not be
        // divided from her.
        if (walkable && Distance(*walkable, place) <= _navmeshSnapRadius &&
            HorizontalDistance(*walkable, hero) >= room &&
            !PathPredictorCharacterView::AreDivided(GameConfig::Instance->Character->PathPredictor, hero, *walkable)) {
            return *walkable;
        }
    }
    return hero;
}

void SquadPointsPositioner::KeepApart() {
    constexpr float SameSpot = 0.001f;
    for (size_t first = 0; first < _targets.size(); ++first) {
        for (size_t second = first + 1; second < _targets.size(); ++second) {
            const Vector3 way = ProjectOnPlane(_targets[second] - _targets[first], Vector3::Up);
            const float distance = way.Length();
            if (distance >= _minSlotSeparation) continue;
            // Points in one spot give no direction, so they line up to the right: three at the
            // hero's place end 0, 0.6 and 1.2 away from it.
            const Vector3 direction = distance > SameSpot ? way / distance : Vector3::Right;
            // Only the later slot of a pair moves, by what is missing: 0.2 apart with 0.6 wanted
            // shifts it by 0.4.
            _targets[second] += direction * (_minSlotSeparation - distance);
            _targets[second].Y = _targets[first].Y;
        }
    }
}

}  // namespace game
