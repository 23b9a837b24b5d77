#pragma once

namespace game {

/// A way through a scene on which enemies come. The last point is where it begins, the first one the nearest to the
/// target. Each walker goes beside the points, on the side from which it comes, so that a crowd takes the whole width.
class EnemyPath final {
public:
    struct Step {
        Vector3 Place;
        int Index = 0;
    };

    std::vector<Ref<Transform>> Points;

    /// Turns the points along the way.
    void Initialize(const Ref<Transform>& target);
    /// Infinity for a path without points.
    float GetNearestPointDistance(Vector3 position) const;
    /// The next point for whoever stands there. None, with an error line, for a path without points.
    std::optional<Step> GetStartPoint(Vector3 position) const;
    /// None at the end of the path, and with an error line where a point is missing.
    std::optional<Step> GetNextPathPoint(int previousIndex, Vector3 position) const;

    DECLARE_REFLECTION(EnemyPath)

private:
    /// Of the two nearest points the one farther along; -1 if there is none.
    int GetNearestPoint(Vector3 position) const;
    Vector3 GetSpreadPosition(const Transform& point, Vector3 position) const;
};

}  // namespace game
