#pragma once

#include "game/core/Ticks.h"

namespace game {

/// A place as seen from the hero, whichever way she looks.
struct SlotOffset {
    float Angle = 0;  // degrees from north, clockwise
    float Radius = 0;
    DECLARE_REFLECTION(SlotOffset)
};

/// Keeps the places of the crew around the hero, where one can stand. They come after her one a little later than the
/// other, so that her crew doesn't move like one body.
class SquadPointsPositioner final : public Component {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }

    DECLARE_REFLECTION(SquadPointsPositioner)

private:
    void OnTick(const TickData& tick);
    void PlaceSlots(float seconds);
    void FindTargets();
    Vector3 TargetOf(size_t slot) const;
    void KeepApart();

    std::vector<Ref<Transform>> _slots;
    std::vector<SlotOffset> _formation{{0, 1.2f}, {60, 1.2f}, {120, 1.2f}, {180, 1.2f}, {240, 1.2f}, {300, 1.2f}};
    float _baseLerpSpeed = 12;           // 1/s
    float _lerpSpeedStepPerSlot = 1.5f;  // that each is slower than the one before
    float _navmeshSnapRadius = 1.5f;
    float _minSlotSeparation = 0.6f;

    IMessagingService* _messagingService = nullptr;
    Subscriptions _subscriptions;
    std::vector<Vector3> _targets;
    std::vector<Vector3> _places;
};

}  // namespace game
