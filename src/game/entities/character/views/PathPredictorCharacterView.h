#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

struct CharacterPathPredictor;

/// Looks for walls: close ahead, and on the way to an enemy. The way ahead closes at once, but opens only after a
/// moment, so that the hero doesn't tremble in front of a railing; a sharp turn opens it at once too. Who only clips
/// the end of something is led past it.
class PathPredictorCharacterView final : public CharacterView {
public:
    void OnSubscribeEvents() override;
    /// Whether nothing stands between a character there and that enemy.
    static bool IsInSight(const CharacterPathPredictor& config, Vector3 from, Vector3 enemy);
    /// Whether a river or a hedge lies between the two: one could shoot across, but not step.
    static bool AreDivided(const CharacterPathPredictor& config, Vector3 one, Vector3 other);

    DECLARE_REFLECTION(PathPredictorCharacterView)

private:
    bool IsPathFree();
    bool IsPathToEnemyFree(Vector3 closestEnemy);
    bool IsNothingAhead() const;
    Vector3 WayPast(Vector3 wanted);
    /// From that far to her right, if she looked that way.
    bool IsBlocked(Vector3 direction, float aside) const;

    bool _lastPathFreeState = true;
    float _lastStateChangeTime = 0;
    Vector3 _lastForwardDirection;
    float _passingSide = 0;  // 1: right, -1: left, 0: she isn't passing anything
};

}  // namespace game
