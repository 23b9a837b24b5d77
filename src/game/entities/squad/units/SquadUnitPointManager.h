#pragma once

namespace game {

/// The places around the hero for her crew, one each. SquadPointsPositioner keeps them beside her.
class SquadUnitPointManager {
public:
    /// Where a unit stands while the hero talks.
    const Ref<Transform>& GetDialoguePoint() const { return _dialoguePoint; }

    /// A free one; none if all are taken.
    Ref<Transform> GetClosestSquadUnitPoint(Vector3 from) const;

    void ReserveSquadPoint(const Ref<Transform>& point);
    void ReleaseSquadPoint(const Ref<Transform>& point);

private:
    bool IsFree(const Ref<Transform>& point) const;

    std::vector<Ref<Transform>> _squadPoints;
    Ref<Transform> _dialoguePoint;
    std::vector<Ref<Transform>> _occupiedPoints;

    DECLARE_REFLECTION(SquadUnitPointManager)
};

}  // namespace game
