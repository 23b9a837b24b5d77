#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "engine/scene/LayerMask.h"

namespace engine {

class Collider;

namespace detail {
class ColliderWorld;
class JointSolver;
class Simulation;
}  // namespace detail

/// Whether a query finds triggers. Rays that look for walls or ground ignore them, or every zone would stop them.
enum class Triggers { Include, Ignore };

struct RayHit {
    Ref<Collider> Target;
    Vector3 Point;
    float Distance = 0;
};

/// Bodies fall and push, triggers tell who comes in and goes, and everybody may ask what is where.
///
/// Queries see the world as it is at the call, with all that was placed, resized, activated or switched off before it,
/// also in a pause. Their mask alone chooses layers. Results come nearest first, equal distances by instance id; what
/// exceeds the caller's buffer is cut, and no query allocates. A ray without length or direction finds nothing, nor
/// does a negative radius.
class Physics final : public Object {
public:
    Physics();
    ~Physics() override;
    /// The running application's, null in programs without one.
    static Physics* Current();

    static constexpr Vector3 Gravity() { return {0, -9.81f, 0}; }
    /// Whether colliders of two layers touch and trigger. Changes last until somebody changes them back.
    bool LayersCollide(int a, int b) const;
    void SetLayersCollide(int a, int b, bool collide);

    /// The direction needn't have length 1. A ray doesn't hit what it starts in.
    std::optional<RayHit> Raycast(Vector3 origin, Vector3 direction, float length, LayerMask layers,
                                  Triggers triggers = Triggers::Include);
    /// How many hits were written; the other slots aren't touched.
    int RaycastAll(Vector3 origin, Vector3 direction, float length, LayerMask layers, std::span<RayHit> hits,
                   Triggers triggers = Triggers::Include);
    /// Those whose bounds are nearest to the centre come first.
    int OverlapSphere(Vector3 center, float radius, LayerMask layers, std::span<Ref<Collider>> found,
                      Triggers triggers = Triggers::Include);
    /// Clears the list first and has no limit.
    void OverlapSphere(Vector3 center, float radius, LayerMask layers, std::vector<Ref<Collider>>& found,
                       Triggers triggers = Triggers::Include);

    // For the frame loop. A step moves the bodies, then tells triggers. Between steps the transforms of interpolated
    // bodies show a pose between the last two.
    void Step();
    void BeginStep();
    void ShowBetweenSteps(float fraction);

    // For colliders, bodies and joints.
    detail::ColliderWorld& Colliders();
    detail::Simulation& Simulation();
    detail::JointSolver& Joints();

private:
    struct Found;
    struct State;

    void FindAlong(Vector3 origin, Vector3 direction, float length, LayerMask layers, Triggers triggers);
    void FindAround(Vector3 center, float radius, LayerMask layers, Triggers triggers);
    /// The nearest ones to the front, in order.
    std::span<const Found> Nearest(size_t count);

    std::unique_ptr<State> _state;
};

}  // namespace engine
